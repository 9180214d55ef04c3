namespace Client.Features.Upgrades;

/// <summary>How things stand now, and what has just become better.</summary>
/// <param name="DisplayedBallers">All athletes, also those for whom there is nothing to do.</param>
/// <param name="Count">How much can be done with what the player has, all of it together.</param>
/// <param name="ImprovedBaller">The id of an athlete, if one has become better.</param>
/// <param name="ImprovedSkill">Its skill that has; none when it is the athlete's own level.</param>
public sealed record UpdateUpgradeBallerScreenEvent(
    IReadOnlyList<BallerUpgradePayload> DisplayedBallers, int Count, string? ImprovedBaller = null, string? ImprovedSkill = null);
