/*
 * Concrete intents, each the first half of an action that a collision may complete later. Most
 * only settle constructor arguments and the collision actions whose buffs matter, and leave the
 * work to the challenge bases. Two change the flow: shielding does nothing for an athlete without
 * the ball, and a repeated attempt on the holder becomes a miss before any regular attempt is
 * made.
 */
using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions.Execute;

public sealed class PassIntentExecute(ActionExecutionManager manager, ExecuteProps props, MoveToMode moveMode)
    : ChallengeInvokeIntentExecute(manager, props, moveMode)
{
    /// <summary>
    /// Completes the base's failure message: "Athlete can't pass if he is not the ball holder".
    /// </summary>
    protected override string Verb => "pass";
}

/// <summary>
/// Always Hold, so the action's target never becomes the shooter's destination; his own position is
/// used.
/// </summary>
public sealed class ShotIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeInvokeIntentExecute(manager, props, MoveToMode.Hold)
{
    protected override string Verb => "shot";
}

/// <summary>The holder shields the ball against the tackle that starts now. Other athletes have nothing to defend.</summary>
public sealed class DefendBallIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ActionChallengeExecute<ChallengeInvokerActionData>(manager, props)
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers => [];

    /// <summary>
    /// Without the ball this is a success that creates no event, not a failure, so a caller cannot
    /// tell from Ok alone that the athlete shielded anything.
    /// </summary>
    protected override GPEResult<bool> Apply() =>
        Blackboard.IsHeldBySelf() ? CreateSelfActionEvent(moveTo: null, rival: null) : Passed;
}

/// <summary>
/// An attempt on the holder's ball. Only the first of each kind in one contest is tossed: hammering the key wins nothing.
/// </summary>
public abstract class HolderAttemptIntentExecute(
    ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType, AthleteActionType collisionType)
    : ChallengeAttemptIntentExecute(manager, props)
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers => [collisionType];

    /// <summary>
    /// Tackle, slide tackle and press all look in the same Tackle challenge, but each for its own
    /// intent type. After one TackleIntent a second one is a miss, while a first SlideTackleIntent
    /// still goes to the base. The check passes no athlete, only the type. With no open challenge
    /// the base handles the attempt.
    /// </summary>
    protected override GPEResult<bool> Apply() =>
        TossContext.GetChallenge(ChallengeActionType.Tackle, out var challenge) && challenge.HasEvent(intentType)
            ? CreateSelfMissedAttemptEvent()
            : base.Apply();
}

public sealed class TackleIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : HolderAttemptIntentExecute(manager, props, AthleteActionType.TackleIntent, AthleteActionType.Tackle);

public sealed class SlideTackleIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : HolderAttemptIntentExecute(manager, props, AthleteActionType.SlideTackleIntent, AthleteActionType.SlideTackle);

public sealed class PressIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : HolderAttemptIntentExecute(manager, props, AthleteActionType.PressIntent, AthleteActionType.Press);

/// <summary>
/// Serves passes and shots alike, so it names the collision triggers of both.
/// </summary>
public sealed class InterceptIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeAttemptIntentExecute(manager, props)
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers =>
        [AthleteActionType.InterceptPass, AthleteActionType.InterceptShot];
}

public sealed class GoalieInterceptIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeAttemptIntentExecute(manager, props)
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers =>
        [AthleteActionType.GoalieInterceptPass, AthleteActionType.GoalieInterceptShot];
}

public sealed class ReceivePassIntentExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeResolveIntentExecute<ChallengeResolverActionData>(manager, props)
{
    protected override IReadOnlyList<AthleteActionType> RequiredBuffTriggers => [AthleteActionType.ReceivePass];
}
