/*
 * Measures from the athlete to a point that each subclass supplies through FindPoint: the ball,
 * the athlete's place in the formation, or the target of its match-up. The base CheckCondition
 * does the measuring and comparing, so a further distance condition needs only its point.
 */
using Engine.Bots.Contexts;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

/// <summary>Compares a distance in whole tiles.</summary>
public abstract class BTreeDistanceCondition<TData>(BTreeConditionPayload payload) : BTreeCondition<TData>(payload)
    where TData : DistanceConditionData
{
    /// <summary>
    /// The cast cuts the fraction off and both comparisons include equality: at Distance 5, a real
    /// 5.9 becomes 5 and passes either way, while 4.9 becomes 4 and fails HigherThan.
    /// </summary>
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        FindPoint(blackboard, contexts) is { } point && CompareDistance((int)point.DistanceTo(blackboard.Self.Cords));

    protected override string PayloadToString() => $"{Data.Compare} {Data.Distance}";

    /// <summary>The point from which the athlete's distance is measured; without one the condition fails.</summary>
    protected abstract Vector2? FindPoint(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts);

    private bool CompareDistance(int distance) =>
        Data.Compare == RankCompareType.HigherThan ? distance >= Data.Distance : distance <= Data.Distance;
}

public sealed class DistanceToBallCondition(BTreeConditionPayload payload) : BTreeDistanceCondition<DistanceToBallConditionData>(payload)
{
    protected override Vector2? FindPoint(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.Board.Ball.Cords;
}

public sealed class DistanceToFormationCondition(BTreeConditionPayload payload)
    : BTreeDistanceCondition<DistanceToFormationConditionData>(payload)
{
    /// <summary>
    /// A lookup that is not Ok gives null, which fails the condition before its Value is used.
    /// </summary>
    protected override Vector2? FindPoint(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetFormationCords() is { Ok: true, Value: var place } ? place : null;
}

public sealed class DistanceToMatchUpCondition(BTreeConditionPayload payload)
    : BTreeDistanceCondition<DistanceToMatchUpConditionData>(payload)
{
    /// <summary>
    /// Null when no MatchUpContext is found, so the condition fails where GetContext would throw.
    /// </summary>
    protected override Vector2? FindPoint(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        contexts.LastOf<MatchUpContext>()?.Target.Cords;
}
