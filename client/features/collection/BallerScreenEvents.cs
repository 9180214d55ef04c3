using Client.Features.Athletes;

namespace Client.Features.Collection;

/// <summary>All about the athlete, whenever the server has told something new.</summary>
/// <param name="Data">What the server says.</param>
/// <param name="Athlete">Who it is.</param>
/// <param name="WornSkin">What they wear; none for their own look.</param>
/// <param name="Tagline">What they say about themselves in it.</param>
/// <param name="IsRankReached">Whether the player has come far enough to have them.</param>
/// <param name="HasEnoughGems">Whether the player can pay for them.</param>
/// <param name="CanAssign">Whether they can be put into the team from here.</param>
/// <param name="IsNewcomer">Whether they came after the one whose place they would take.</param>
/// <param name="HasPrevious">Whether somebody comes before them.</param>
/// <param name="HasNext">Whether somebody comes after them.</param>
public sealed record UpdateBallerScreenEvent(
    BallerScreenData Data,
    CatalogAthleteData Athlete,
    AthleteSkinData? WornSkin,
    string Tagline,
    bool IsRankReached,
    bool HasEnoughGems,
    bool CanAssign,
    bool IsNewcomer,
    bool HasPrevious,
    bool HasNext)
{
    /// <summary>For so long nothing but what has become better draws the player's eyes.</summary>
    public const float SecondsToSee = 0.5f;
}

/// <param name="LookId">A skin, or the athlete for the own look.</param>
/// <param name="Tagline">What they say in it.</param>
public sealed record TryOnLookEvent(string LookId, string Tagline);

/// <summary>The player wants something for which the athlete has to come first.</summary>
public sealed record BallerWantedEvent;
