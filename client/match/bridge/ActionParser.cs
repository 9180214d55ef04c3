using Engine.Board;
using Engine.Board.Configs;

namespace Client.Match.Bridge;

/// <summary>What the engine's words mean for a figure on the pitch.</summary>
public static class ActionParser
{
    private const string GetReady = "goalie-get-ready";

    public static ActionState ParseState(AthleteAction action) =>
        action.Id.Contains(GetReady, StringComparison.Ordinal) ? ActionState.GKGetReady : ParseState(action.Type);

    public static ActionState ParseState(AthleteActionType actionType) => actionType switch
    {
        AthleteActionType.Hold => ActionState.Idle,
        AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint or AthleteActionType.Nitro => ActionState.Move,
        AthleteActionType.Pass or AthleteActionType.PassGroundedIntent or AthleteActionType.PassGrounded
            or AthleteActionType.PassLoftedIntent or AthleteActionType.PassLofted => ActionState.Pass,
        AthleteActionType.PickupBall => ActionState.None,
        AthleteActionType.InterceptPassIntent or AthleteActionType.InterceptShotIntent or AthleteActionType.InterceptPass
            or AthleteActionType.InterceptShot or AthleteActionType.GoalieInterceptPassIntent or AthleteActionType.GoalieInterceptPass =>
            ActionState.Intercept,
        AthleteActionType.ReceivePassIntent or AthleteActionType.ReceivePass => ActionState.ReceivePass,
        AthleteActionType.GoalieInterceptShotIntent or AthleteActionType.GoalieInterceptShot => ActionState.GKSave,
        AthleteActionType.Shot or AthleteActionType.TapShot or AthleteActionType.TapShotLofted
            or AthleteActionType.ShotGroundedIntent or AthleteActionType.ShotGrounded
            or AthleteActionType.ShotLoftedIntent or AthleteActionType.ShotLofted => ActionState.Kick,
        AthleteActionType.TackleIntent or AthleteActionType.Tackle or AthleteActionType.TackleOutOfRange => ActionState.Tackle,
        AthleteActionType.SlideTackleIntent or AthleteActionType.SlideTackle or AthleteActionType.SlideTackleOutOfRange =>
            ActionState.SlidingTackle,
        AthleteActionType.DefendBallIntent or AthleteActionType.DefendBall => ActionState.DefendBall,
        AthleteActionType.Press or AthleteActionType.PressIntent => ActionState.Steal,
        _ => throw new ArgumentOutOfRangeException(nameof(actionType), actionType, $"No figure plays {actionType}."),
    };

    public static ExecuteActionOutcome ParseOutcome(BoardActionOutcomeType? outcome) => outcome switch
    {
        null => ExecuteActionOutcome.None,
        BoardActionOutcomeType.Move or BoardActionOutcomeType.Hold or BoardActionOutcomeType.Possessed
            or BoardActionOutcomeType.Pass or BoardActionOutcomeType.Intercept or BoardActionOutcomeType.Shot =>
            ExecuteActionOutcome.Success,
        BoardActionOutcomeType.Catch => ExecuteActionOutcome.Catch,
        BoardActionOutcomeType.Deflect => ExecuteActionOutcome.Deflected,
        BoardActionOutcomeType.Crossbar => ExecuteActionOutcome.Crossbar,
        BoardActionOutcomeType.Block => ExecuteActionOutcome.Block,
        BoardActionOutcomeType.KeepBall => ExecuteActionOutcome.KeepBall,
        BoardActionOutcomeType.Missed => ExecuteActionOutcome.Miss,
        BoardActionOutcomeType.OutOfRange => ExecuteActionOutcome.OutOfReach,
        _ => throw new ArgumentOutOfRangeException(nameof(outcome), outcome, nameof(BoardActionOutcomeType)),
    };
}
