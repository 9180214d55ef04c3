namespace Client.Features.Season.Tournament;

/// <summary>Everything that the screen shows.</summary>
/// <param name="CurrentMode">The kind of cup, as the server calls it.</param>
/// <param name="MilestoneData">The steps on the way up.</param>
/// <param name="EndsIn">When it ends; none when the server does not say.</param>
/// <param name="PaytableData">What brings points.</param>
/// <param name="LeaderboardData">The table.</param>
/// <param name="Title">What it takes to get in.</param>
/// <param name="Subtitle">What that is good for.</param>
/// <param name="Source">Ends when all of it is on the screen.</param>
public sealed record InitTournamentRootUIEvent(
    string CurrentMode,
    Payload? MilestoneData,
    string? EndsIn,
    Payload PaytableData,
    Payload? LeaderboardData,
    string Title,
    string Subtitle,
    TaskCompletionSource Source);

/// <summary>Whether the player's points count already. Who is not in yet only sees how to get in.</summary>
public sealed record PlayerTournamentEligibilityEvent(bool IsEligible);
