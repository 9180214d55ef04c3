/*
 * Holds the tallies of a match as nested dictionaries, keyed by action type, then by state,
 * outcome or side as each needs. Values are floats so that the same types can carry whole counts
 * and shares between 0 and 1. The Add methods create missing levels through GetOrAdd, and the
 * Clone methods rebuild them through CopyTo. The property names also serve the JSON round trip by
 * which MatchStatsFactory copies the counts.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Engine.Actions.Stats;

/// <summary>What a match looked like: every count, and the same as shares between 0 and 1.</summary>
public sealed class MatchStats
{
    [JsonProperty("actions-count")]
    public MatchActionStats ActionsCount { get; } = new();

    /// <summary>
    /// Empty until PercentageTranslate replaces it as a whole; ActionsCount is instead filled in
    /// place.
    /// </summary>
    [JsonProperty("actions-stats")]
    public MatchActionStats ActionsStats { get; internal set; } = new();

    [JsonProperty("possession")]
    public MatchSideCompare Possession { get; } = [];
}

public sealed class MatchActionStats
{
    [JsonProperty("challenges")]
    public MatchStatsChallenges Challenges { get; private init; } = [];

    [JsonProperty("collisions")]
    public MatchStatsCollisions Collision { get; private init; } = [];

    [JsonProperty("outcome")]
    public MatchStatsActionsOutcomes Outcomes { get; private init; } = [];

    /// <summary>
    /// Collisions and outcomes become independent, but the side counts within challenges stay
    /// shared. Turning a clone's challenges into shares would therefore change the source as well.
    /// </summary>
    public MatchActionStats Clone() =>
        new() { Challenges = Challenges.Clone(), Collision = Collision.Clone(), Outcomes = Outcomes.Clone() };
}

/// <summary>Both sides are always listed, so that a missing one reads as nothing done.</summary>
public sealed class MatchSideCompare : Dictionary<AthleteTeamSide, float>
{
    /// <summary>
    /// The zeros are also what makes [side]++ work: it reads before it writes, and a missing key
    /// would throw.
    /// </summary>
    public MatchSideCompare()
    {
        this[AthleteTeamSide.Home] = 0;
        this[AthleteTeamSide.Away] = 0;
    }

    public MatchSideCompare Clone() => this.CopyTo(new MatchSideCompare(), count => count);
}

public sealed class MatchOutcomeCompare : Dictionary<BoardActionOutcomeType, float>
{
    /// <summary>
    /// A first outcome starts from the default 0 and becomes 1.
    /// </summary>
    public void AddOutcome(BoardActionOutcomeType outcome) => this[outcome] = this.GetValueOrDefault(outcome) + 1;

    public MatchOutcomeCompare Clone() => this.CopyTo(new MatchOutcomeCompare(), count => count);
}

public sealed class MatchOutcomeSideCompare : Dictionary<BoardActionOutcomeType, MatchSideCompare>
{
    /// <summary>
    /// A new entry starts with both sides at 0, so a first outcome for Home leaves Home 1 and Away
    /// 0.
    /// </summary>
    public void AddOutcome(BoardActionOutcomeType outcome, AthleteTeamSide side) => this.GetOrAdd(outcome)[side]++;

    /// <summary>Shares the counts of each outcome with the original: what is added to one of them stands in both.</summary>
    public MatchOutcomeSideCompare Clone() => this.CopyTo(new MatchOutcomeSideCompare(), sides => sides);
}

public sealed class MatchStatsActionsOutcomes : Dictionary<AthleteActionType, MatchOutcomeCompare>
{
    public void AddOutcome(AthleteActionType type, BoardActionOutcomeType outcome) => this.GetOrAdd(type).AddOutcome(outcome);

    public MatchStatsActionsOutcomes Clone() => this.CopyTo(new MatchStatsActionsOutcomes(), outcomes => outcomes.Clone());
}

/// <summary>
/// Read a count by action type, then state, then outcome, then side.
/// </summary>
public sealed class MatchStatsChallenges : Dictionary<AthleteActionType, Dictionary<ChallengedEventState, MatchOutcomeSideCompare>>
{
    public void AddChallenge(
        AthleteActionType type, ChallengedEventState state, BoardActionOutcomeType outcome, AthleteTeamSide side) =>
        this.GetOrAdd(type).GetOrAdd(state).AddOutcome(outcome, side);

    public MatchStatsChallenges Clone() => this.CopyTo(
        new MatchStatsChallenges(),
        states => states.CopyTo(new Dictionary<ChallengedEventState, MatchOutcomeSideCompare>(), outcomes => outcomes.Clone()));
}

public sealed class MatchStatsCollisions : Dictionary<AthleteActionType, Dictionary<ChallengedEventState, MatchSideCompare>>
{
    public void AddCollision(AthleteActionType type, ChallengedEventState state, AthleteTeamSide side) =>
        this.GetOrAdd(type).GetOrAdd(state)[side]++;

    /// <summary>
    /// Copies down to the side counts, so later additions to either copy leave the other alone.
    /// </summary>
    public MatchStatsCollisions Clone() => this.CopyTo(
        new MatchStatsCollisions(),
        states => states.CopyTo(new Dictionary<ChallengedEventState, MatchSideCompare>(), sides => sides.Clone()));
}

internal static class MatchStatsExtensions
{
    /// <summary>Fills an empty container with copies of these counts, in the same order.</summary>
    public static TCounts CopyTo<TCounts, TKey, TValue>(this Dictionary<TKey, TValue> counts, TCounts copy, Func<TValue, TValue> clone)
        where TCounts : Dictionary<TKey, TValue>
        where TKey : notnull
    {
        // Assigns by key instead of adding, because a new MatchSideCompare already contains both
        // sides and Add would throw.
        foreach (var (key, value) in counts)
        {
            copy[key] = clone(value);
        }

        return copy;
    }

    /// <summary>
    /// The new value is stored before it is returned, so callers can change it directly. That holds
    /// for classes, as used here; a struct would come back as a copy.
    /// </summary>
    public static TValue GetOrAdd<TKey, TValue>(this Dictionary<TKey, TValue> counts, TKey key)
        where TKey : notnull
        where TValue : new()
    {
        if (!counts.TryGetValue(key, out var value))
        {
            value = new TValue();
            counts[key] = value;
        }

        return value;
    }
}
