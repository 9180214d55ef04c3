using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>
/// Stands whenever there is nothing better to do, and watches the ball if that is what the athlete decided. By completing what is pending
/// again and again it keeps asking for the athlete's next action.
/// </summary>
public sealed class IdleState : BaseAthleteState
{
    private const float MinimumIdleDuration = 0.2f;
    private const float IdleRotationAnimLength = 0.6f;
    private const float RotationToleranceWithBall = 2f;
    private const float RotationToleranceWithoutBall = 0.2f;
    private const string IdleTrigger = "Idle";
    private const string IdleWithBallTrigger = "IdleWithBall";
    private const string IdleRotationTrigger = "IdleRotation";
    private const string IdleBreakerTrigger = "IdleBreaker";
    private const string IdleBreakerStateName = "Idle Break";
    private const string IdleBreakerWithBallStateName = "Idle Break With Ball";

    /// <summary>1 turns to the right, -1 to the left.</summary>
    private const string RotationSide = "RotationSide";

    // The clips that the animator shows as long as an athlete brings none of its own.
    private const string OriginalIdleBreakerName = "Idle Breaker";
    private const string OriginalIdleBreakerWithBallName = "Idle Breaker With Ball";

    private static readonly IdleStateParameters DefaultParameters = new();

    private IdleStateParameters? _idleStateParameters;
    private Behavior _currentBehavior;
    private double _idleStartTime;
    private double _idleRotationStartTime;
    private bool _triggeredIdleAnimation;
    private bool _isRotating;

    private enum Behavior
    {
        WithoutBall = 0,
        WithBall = 1,
    }

    public override ActionState State => ActionState.Idle;

    protected override bool CanTransitionToSelf => false;

    private bool ShouldTriggerIdleWithBall => HasBall && _ball.IsAttachedTo(_athlete.SceneObject);

    private bool ShouldSwitchToBallIdle => _currentBehavior == Behavior.WithoutBall && ShouldTriggerIdleWithBall;

    // A turn on the spot or a pastime is seen to its end: the animator leads on from there by itself.
    private bool HasComeToRestElsewhere => _athlete.Animator is { IsInTransition: false, IsLooping: true } animator
        && !animator.IsIn(IdleTrigger) && !animator.IsIn(IdleWithBallTrigger);

    private IdleStateParameters Parameters => (_idleStateParameters ??= StateActionData?.Parameters as IdleStateParameters) ?? DefaultParameters;

    public override int EnterPoints() => 1;

    public override bool CanExit() => true;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _triggeredIdleAnimation = _isRotating = false;
        _idleStartTime = Now;
        _currentBehavior = Behavior.WithoutBall;
        if (_module.IsKickOffState)
        {
            StartRoutine(IdleBreakRoutine());
        }

        // No state has taken up the pending action, or there is none: either way the athlete needs a new one.
        if (Pending?.State != ActionState.Idle)
        {
            CompleteAction();
        }
    }

    protected override void UpdateInternal()
    {
        if (Pending?.State != ActionState.Move && (!_triggeredIdleAnimation || ShouldSwitchToBallIdle || HasComeToRestElsewhere))
        {
            TriggerIdleAnimation();
        }

        _isRotating = Pending is { State: ActionState.Idle } hold && (HasBall ? RotateActorWithBall(hold.TargetPosition) : RotateActorWithoutBall());
        HandleActionCompletion();
    }

    private void TriggerIdleAnimation()
    {
        _triggeredIdleAnimation = true;
        _currentBehavior = ShouldTriggerIdleWithBall ? Behavior.WithBall : Behavior.WithoutBall;
        _athlete.SetAnimatorTrigger(_currentBehavior == Behavior.WithBall ? IdleWithBallTrigger : IdleTrigger);
    }

    private void HandleActionCompletion()
    {
        // Before a kick-off a short press on the stick already turns the holder all the way.
        var isAiming = _isRotating && HasBall && _module.IsKickOffState;
        if (Now > _idleStartTime + MinimumIdleDuration && !isAiming)
        {
            _idleStartTime = Now;
            CompleteAction();
        }
    }

    /// <summary>To where the athlete means to play the ball, if anywhere. False when there is no way left to turn.</summary>
    private bool RotateActorWithBall(Vector3 target)
    {
        const float NoTarget = 0.1f;

        if (target.Length() < NoTarget || _module.GetClosestTileTo(target) == _module.GetClosestTileTo(_athlete.Transform.Position))
        {
            return false;
        }

        var angle = _athlete.AngleTo(_athlete.GetDirectionTo(target));
        if (!ShouldRotate(angle, RotationToleranceWithBall))
        {
            return false;
        }

        _athlete.Rotate(angle, Parameters.AthleteRotationSpeed);
        if (Now > _idleRotationStartTime + IdleRotationAnimLength)
        {
            _idleRotationStartTime = Now;
            _athlete.Animator.SetFloat(RotationSide, Math.Sign(angle));
            _athlete.SetAnimatorTrigger(IdleRotationTrigger);
        }

        return true;
    }

    private bool RotateActorWithoutBall()
    {
        var angle = _athlete.AngleTo(_athlete.GetDirectionTo(_ball.Transform.Position));
        if (!ShouldRotate(angle, RotationToleranceWithoutBall))
        {
            return false;
        }

        _athlete.Rotate(angle, Parameters.AthleteRotationSpeed);
        return true;
    }

    private static bool ShouldRotate(float angle, float tolerance) => Math.Abs(angle) > tolerance;

    /// <summary>Who waits for a kick-off shows it now and then, each in an own way.</summary>
    private IEnumerator<Wait> IdleBreakRoutine()
    {
        while (true)
        {
            // The match's own chance, like that of the clip: a ball starts where the foot is at that moment.
            yield return Wait.Seconds(_module.Chance.Between(Parameters.IdleBreakerMinPause, Parameters.IdleBreakerMaxPause));

            var hasBall = _currentBehavior == Behavior.WithBall;
            if (!_isRotating && _athlete.Animator.IsLooping && _module.GetIdleBreakClip(_athlete.ID, hasBall) is { } clip)
            {
                _athlete.OverrideAnimation(clip, hasBall ? OriginalIdleBreakerWithBallName : OriginalIdleBreakerName);
                _athlete.SetAnimatorTrigger(IdleBreakerTrigger);
                yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(hasBall ? IdleBreakerWithBallStateName : IdleBreakerStateName));
            }
        }
    }
}
