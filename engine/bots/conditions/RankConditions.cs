using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

/// <summary>Whether the athlete is among the first, or the last, of an order. Places count from 1.</summary>
public abstract class BTreeRankCondition<TData>(BTreeConditionPayload payload) : BTreeCondition<TData>(payload)
    where TData : RankConditionData
{
    protected override string PayloadToString() => $"{Data.Compare} {Data.Rank}";

    /// <summary>The nearest first; of equally near ones the earlier of the list.</summary>
    protected static List<AthleteData> RankAthleteDistanceTo(List<AthleteData> athletes, Vector2 target) =>
        [.. athletes.OrderBy(athlete => athlete.Cords.DistanceTo(target))];

    protected bool IsAthleteRanked(string athleteId, List<AthleteData> sortedAthletes) =>
        CompareIndex(sortedAthletes.FindIndex(athlete => athlete.Id == athleteId));

    protected bool IsAthleteRanked(string athleteId, List<string> sortedAthletes) => CompareIndex(sortedAthletes.IndexOf(athleteId));

    protected List<AthleteData> GetCompareGroup(AthleteBlackboard blackboard) => Data.Group switch
    {
        RankGroupType.Teammates => blackboard.GetSelfTeam(),
        RankGroupType.Opponents => blackboard.GetOpponents(),
        _ => [.. blackboard.Board.Athletes.Values],
    };

    private bool CompareIndex(int index) => index >= 0 && CompareRank(index + 1);

    private bool CompareRank(int rank) => Data.Compare == RankCompareType.HigherThan ? rank <= Data.Rank : rank >= Data.Rank;
}

public sealed class BallProximityRankCondition(BTreeConditionPayload payload) : BTreeRankCondition<BallProximityRankConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        IsAthleteRanked(blackboard.SelfId, RankAthleteDistanceTo(GetCompareGroup(blackboard), blackboard.Board.Ball.Cords));
}

/// <summary>Who of the team is nearest to the way of the ball holder.</summary>
public sealed class BlockProximityRankCondition(BTreeConditionPayload payload)
    : BTreeRankCondition<BlockProximityRankConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetBallHolder() is not null
        && IsAthleteRanked(blackboard.SelfId, RankAthleteDistanceTo(blackboard.GetSelfTeam(), blackboard.GetBallHolderBlockCords()));
}

/// <summary>Who of the team is nearest to where the pass will come down.</summary>
public sealed class ReceivePassProximityRankCondition(BTreeConditionPayload payload)
    : BTreeRankCondition<ReceivePassProximityRankConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetPassEvent() is { } pass
        && IsAthleteRanked(blackboard.SelfId, RankAthleteDistanceTo(blackboard.GetSelfTeam(), pass.ActionTo));
}

/// <summary>Who of the team suits the ball holder best.</summary>
public sealed class HasHolderMatchUpCondition(BTreeConditionPayload payload) : BTreeRankCondition<HasHolderMatchUpConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        IsAthleteRanked(blackboard.SelfId, blackboard.GetHolderMatchUps());

    protected override string PayloadToString() => "HolderMatchUp";
}
