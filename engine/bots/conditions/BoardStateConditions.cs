/*
 * Guards branches of the behaviour tree by the state of the match: phase, ball, clock, areas,
 * roles and the athlete's move zone. Tick in the base class calls CheckCondition; on true it ticks
 * the child, on false it returns a failure and leaves the child alone. The conditions compare the
 * blackboard with the Data of their definition, except two that need no setting, and keep no state
 * of their own between ticks. PayloadToString only feeds the trace, and the base class stores that
 * text after its first use, so it must depend on the definition or on constants, not on the
 * blackboard.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

public sealed class MatchStateCondition(BTreeConditionPayload payload) : BTreeCondition<MatchStateConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.Board.State == Data.State;

    protected override string PayloadToString() => Data.State.ToString();
}

/// <summary>Play stands still until the first pass.</summary>
public sealed class MatchStateRequirePassCondition(BTreeConditionPayload payload)
    : BTreeCondition<MatchStateRequirePassConditionData>(payload)
{
    /// <summary>
    /// Both the check and the trace text read this list, so a state added here changes the two
    /// together.
    /// </summary>
    public static readonly IReadOnlyList<MatchState> PassRequiredStates =
        [MatchState.Goal, MatchState.KickOff, MatchState.Out, MatchState.Corner];

    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        PassRequiredStates.Contains(blackboard.Board.State);

    protected override string PayloadToString() => string.Join(", ", PassRequiredStates);
}

public sealed class BallPossessionStateCondition(BTreeConditionPayload payload)
    : BTreeCondition<BallPossessionStateConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetBallPossessionState() == Data.TargetState;

    protected override string PayloadToString() => Data.TargetState.ToString();
}

public sealed class BallStateCondition(BTreeConditionPayload payload) : BTreeCondition<BallStateConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetBallState() == Data.TargetState;

    protected override string PayloadToString() => Data.TargetState.ToString();
}

public sealed class TimeLeftCondition(BTreeConditionPayload payload) : BTreeCondition<TimeLeftConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var secondsLeft = blackboard.Board.Time.SecondsLeft;
        // HigherThan is strict and any other Compare value means "at most", so exactly one of the
        // two holds: with TimeLeft 30, 30 seconds left fails HigherThan and passes the other.
        return Data.Compare == RankCompareType.HigherThan ? secondsLeft > Data.TimeLeft : secondsLeft <= Data.TimeLeft;
    }

    /// <summary>
    /// Invariant formatting writes a fraction with the same decimal point whatever the machine's
    /// culture.
    /// </summary>
    protected override string PayloadToString() =>
        FormattableString.Invariant($"Check seconds left {Data.Compare} than {Data.TimeLeft}");
}

/// <summary>Areas are those of the athlete's side: "box" is always its own.</summary>
public sealed class IsInAreaCondition(BTreeConditionPayload payload) : BTreeCondition<IsInAreaConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        IsInAny(Data.Areas, blackboard.Self.Cords, blackboard);

    protected override string PayloadToString() => string.Join(", ", Data.Areas);

    /// <summary>
    /// One area that contains the point is enough, and an empty list never holds.
    /// IsBallInAreaCondition calls this with the ball's place.
    /// </summary>
    internal static bool IsInAny(List<BoardAreas> areas, Vector2 cords, AthleteBlackboard blackboard) =>
        areas.Exists(area => blackboard.GetSelfPresetArea(area).IsInside(cords));
}

public sealed class IsBallInAreaCondition(BTreeConditionPayload payload) : BTreeCondition<IsBallInAreaConditionData>(payload)
{
    /// <summary>
    /// The areas are those of the asking athlete's side, whoever has the ball, so the same ball can
    /// pass for one team and fail for the other.
    /// </summary>
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        IsInAreaCondition.IsInAny(Data.Areas, blackboard.Board.Ball.Cords, blackboard);

    protected override string PayloadToString() => string.Join(", ", Data.Areas);
}

public sealed class IsRoleCondition(BTreeConditionPayload payload) : BTreeCondition<IsRoleConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        Data.Roles.Contains(blackboard.Self.Role);

    protected override string PayloadToString() => string.Join(", ", Data.Roles);
}

public sealed class IsHolderRoleCondition(BTreeConditionPayload payload) : BTreeCondition<IsHolderRoleConditionData>(payload)
{
    /// <summary>
    /// Fails while nobody holds the ball. The holder's side is not checked, so an opponent with a
    /// listed role passes too.
    /// </summary>
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        blackboard.GetBallHolder() is { } holder && Data.Roles.Contains(holder.Role);

    protected override string PayloadToString() => string.Join(", ", Data.Roles);
}

/// <summary>An athlete outside its zone may move on the whole board, so this holds only beyond the board's edge.</summary>
public sealed class IsOutOfMoveZoneCondition(BTreeConditionPayload payload) : BTreeCondition<IsOutOfMoveZoneConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        !blackboard.MoveZone.IsInside(blackboard.Self.Cords);

    /// <summary>
    /// The definition has no setting to show, so the trace names the condition by its type alone.
    /// </summary>
    protected override string PayloadToString() => string.Empty;
}
