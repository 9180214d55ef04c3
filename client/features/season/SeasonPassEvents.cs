namespace Client.Features.Season;

/// <summary>What the screen shows, whenever the server has told something new.</summary>
/// <param name="Season">The road.</param>
/// <param name="Bonus">What waits at its end, if anything does.</param>
/// <param name="SuperPassPrice">None when the store does not sell it.</param>
public sealed record PopulateSeasonPassEvent(SeasonData Season, Bonus? Bonus, string? SuperPassPrice);

/// <summary>The super pass has not been bought; it is still there.</summary>
public sealed record SuperPassErrorEvent;
