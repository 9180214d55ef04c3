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

    [JsonProperty("actions-stats")]
    public MatchActionStats ActionsStats { get; internal set; } = new();

    [JsonProperty("possession")]
    public MatchSideCompare Possession { get; } = [];
}

public sealed class MatchActionStats
{
    [JsonProperty("challenges")]
    public MatchStatsChallenges Challenges { get; } = [];

    [JsonProperty("collisions")]
    public MatchStatsCollisions Collision { get; } = [];

    [JsonProperty("outcome")]
    public MatchStatsActionsOutcomes Outcomes { get; } = [];
}

/// <summary>Both sides are always listed, so that a missing one reads as nothing done.</summary>
public sealed class MatchSideCompare : Dictionary<AthleteTeamSide, float>
{
    public MatchSideCompare()
    {
        this[AthleteTeamSide.Home] = 0;
        this[AthleteTeamSide.Away] = 0;
    }
}

public sealed class MatchOutcomeCompare : Dictionary<BoardActionOutcomeType, float>
{
    public void AddOutcome(BoardActionOutcomeType outcome) => this[outcome] = this.GetValueOrDefault(outcome) + 1;
}

public sealed class MatchOutcomeSideCompare : Dictionary<BoardActionOutcomeType, MatchSideCompare>
{
    public void AddOutcome(BoardActionOutcomeType outcome, AthleteTeamSide side) => this.GetOrAdd(outcome)[side]++;
}

public sealed class MatchStatsActionsOutcomes : Dictionary<AthleteActionType, MatchOutcomeCompare>
{
    public void AddOutcome(AthleteActionType type, BoardActionOutcomeType outcome) => this.GetOrAdd(type).AddOutcome(outcome);
}

public sealed class MatchStatsChallenges : Dictionary<AthleteActionType, Dictionary<ChallengedEventState, MatchOutcomeSideCompare>>
{
    public void AddChallenge(
        AthleteActionType type, ChallengedEventState state, BoardActionOutcomeType outcome, AthleteTeamSide side) =>
        this.GetOrAdd(type).GetOrAdd(state).AddOutcome(outcome, side);
}

public sealed class MatchStatsCollisions : Dictionary<AthleteActionType, Dictionary<ChallengedEventState, MatchSideCompare>>
{
    public void AddCollision(AthleteActionType type, ChallengedEventState state, AthleteTeamSide side) =>
        this.GetOrAdd(type).GetOrAdd(state)[side]++;
}

internal static class MatchStatsExtensions
{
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
