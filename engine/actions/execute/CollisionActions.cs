/*
 * Binds each collision action to the base that runs it (invoke, attempt or resolve) and to the
 * intent that it completes. The classes have no logic of their own.
 */
using Engine.Board;

namespace Engine.Actions.Execute;

/// <summary>
/// The caller supplies the intent type, so one class can complete more than one kind of pass
/// intent.
/// </summary>
public sealed class PassExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ChallengeInvokeCollisionExecute(manager, props, intentType);

public sealed class ShotExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ChallengeInvokeCollisionExecute(manager, props, intentType);

/// <summary>
/// Fixed to one intent, so the caller has no type to choose.
/// </summary>
public sealed class DefendBallExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeInvokeCollisionExecute(manager, props, AthleteActionType.DefendBallIntent);

/// <summary>Completes a tackle, a slide tackle or a press.</summary>
public sealed class TackleExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ChallengeAttemptCollisionExecute(manager, props, intentType);

public sealed class InterceptExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ChallengeAttemptCollisionExecute(manager, props, intentType);

public sealed class GoalieInterceptExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ChallengeAttemptCollisionExecute(manager, props, intentType);

/// <summary>
/// The only resolver here: it completes a contest for the receiver, where the attempts above try to
/// win the ball.
/// </summary>
public sealed class ReceivePassExecute(ActionExecutionManager manager, ExecuteProps props)
    : ChallengeResolveCollisionExecute(manager, props, AthleteActionType.ReceivePassIntent);
