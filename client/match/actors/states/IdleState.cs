using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>
/// Stands and watches the ball whenever there is nothing better to do. By completing whatever is pending again and again it keeps asking
/// for the athlete's next action.
/// </summary>
public sealed class IdleState : BaseAthleteState
{
    private const float MinimumIdleDuration = 0.2f;
    private const string IdleTrigger = "Idle";
    private const string StopTrigger = "Stop";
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

    // Feet stay where they are for small turns.
    private const float RotationStartAngle = 30f;
    private const float RotationEndAngle = 2f;

    private static readonly IdleStateParameters DefaultParameters = new();

    private IdleStateParameters _idleStateParameters = DefaultParameters;
    private Vector3 _runDirection;
    private float? _runSpeed;
    private double _idleStartTime;
    private bool _isRotating;

    public override ActionState State => ActionState.Idle;

    // One action follows the other without a break.
    public override bool IsOver => false;

    private bool ShouldTriggerIdleWithBall => HasBall && _ball.IsAttachedTo(_athlete.SceneObject);

    public override int EnterPoints() => 1;

    public override bool CanExit() => true;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _idleStateParameters = _cachedStateActionData?.Parameters as IdleStateParameters ?? _idleStateParameters;
        _idleStartTime = Now;
        _isRotating = false;
        _runSpeed = null;
        if (_module.IsKickOffState)
        {
            StartRoutine(IdleBreakRoutine());
        }

        // Nobody has taken up what is pending, or nothing is: either way the athlete needs something new.
        if (Pending?.State != ActionState.Idle)
        {
            CompletePending();
        }
    }

    protected override void UpdateInternal()
    {
        _runSpeed ??= BeginToStop();
        if (_runSpeed > 0f)
        {
            _runSpeed = _athlete.RunOut(_runDirection, _runSpeed.Value);
        }
        else
        {
            TriggerIdleAnimation();
            RotateActor();
        }

        HandleActionCompletion();
    }

    /// <summary>How fast the athlete still is that comes out of a run. Who was told to stop has slowed down already.</summary>
    private float BeginToStop()
    {
        if (!_module.IsFreePlay
            || Context.PreviousStateData is not { State: ActionState.Move, Parameters: MoveStateParameters run } last
            || last.GPEAction?.ActionId == MatchActorsData.StopActionId)
        {
            return 0f;
        }

        _runDirection = _athlete.GetHeading();
        if (!HasBall)
        {
            _athlete.SetAnimatorTrigger(StopTrigger);
        }

        return run.GetMoveSpeed(HasBall);
    }

    private void HandleActionCompletion()
    {
        if (Now > _idleStartTime + MinimumIdleDuration)
        {
            _idleStartTime = Now;
            CompletePending();
        }
    }

    private void CompletePending()
    {
        _cachedStateActionData = Pending;
        CompleteAction();
    }

    private void TriggerIdleAnimation()
    {
        // The end of a pass or a tackle is still to be seen; the animator leads on from there by itself.
        var idle = ShouldTriggerIdleWithBall ? IdleWithBallTrigger : IdleTrigger;
        if (_athlete.Animator.IsLooping && !_athlete.Animator.IsIn(idle))
        {
            _athlete.SetAnimatorTrigger(idle);
        }
    }

    private void RotateActor()
    {
        if (HasBall)
        {
            RotateActorWithBall();
        }
        else
        {
            RotateActorWithoutBall();
        }
    }

    private void RotateActorWithoutBall() => RotateTo(_athlete.GetDirectionTo(_ball.Transform.Position));

    /// <summary>To where the athlete means to play the ball, if anywhere.</summary>
    private void RotateActorWithBall() => RotateTo(
        Pending is { State: ActionState.Idle } action && action.TargetPosition != Vector3.Zero
        && _athlete.DistanceTo(action.TargetPosition) > _module.GetDistanceBetweenTiles()
            ? _athlete.GetDirectionTo(action.TargetPosition)
            : Vector3.Zero);

    private static bool ShouldRotate(float angle, float tolerance) => Math.Abs(angle) > tolerance;

    private void RotateTo(Vector3 direction)
    {
        var angle = _athlete.AngleTo(direction);
        if (!_isRotating)
        {
            if (!ShouldRotate(angle, RotationStartAngle))
            {
                return;
            }

            _isRotating = true;
            _athlete.Animator.SetFloat(RotationSide, Math.Sign(angle));
            _athlete.SetAnimatorTrigger(IdleRotationTrigger);
        }

        _athlete.Rotate(angle, _idleStateParameters.AthleteRotationSpeed);
        _isRotating = ShouldRotate(angle, RotationEndAngle);
    }

    /// <summary>Who waits for a kick-off shows it now and then, each in an own way.</summary>
    private IEnumerator<Wait> IdleBreakRoutine()
    {
        while (true)
        {
            // The match's own chance, like that of the clip: a ball starts where the foot is at that moment.
            yield return Wait.Seconds(
                _module.Chance.Between(_idleStateParameters.IdleBreakerMinPause, _idleStateParameters.IdleBreakerMaxPause));

            var hasBall = ShouldTriggerIdleWithBall;
            if (!_isRotating && _athlete.Animator.IsLooping && _module.GetIdleBreakClip(_athlete.ID, hasBall) is { } clip)
            {
                _athlete.OverrideAnimation(clip, hasBall ? OriginalIdleBreakerWithBallName : OriginalIdleBreakerName);
                _athlete.SetAnimatorTrigger(IdleBreakerTrigger);
                yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(hasBall ? IdleBreakerWithBallStateName : IdleBreakerStateName));
            }
        }
    }
}
