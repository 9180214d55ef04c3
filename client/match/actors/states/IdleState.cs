using System.Numerics;

namespace Client.Match.Actors.States;

/// <summary>
/// Stands and watches the ball whenever there is nothing better to do. By completing whatever is pending again and again it keeps asking
/// for the athlete's next action.
/// </summary>
public sealed class IdleState : BaseAthleteState
{
    private const float MinimumIdleDuration = 0.2f;
    private const string IdleTrigger = "Idle";
    private const string IdleWithBallTrigger = "IdleWithBall";
    private const string IdleRotationTrigger = "IdleRotation";
    private const string IdleBreakerTrigger = "IdleBreaker";

    /// <summary>1 turns to the right, -1 to the left.</summary>
    private const string RotationSide = "RotationSide";

    // The clips that the animator shows as long as an athlete brings none of its own.
    private const string OriginalIdleBreaker = "LookAround";
    private const string OriginalIdleBreakerWithBall = "Juggle";

    // Feet stay where they are for small turns.
    private const float RotationStartAngle = 30f;
    private const float RotationEndAngle = 2f;

    private static readonly IdleStateParameters DefaultParameters = new();

    private IdleStateParameters _parameters = DefaultParameters;
    private double _idleStartTime;
    private double? _nextBreak;
    private bool _isRotating;

    public override ActionState State => ActionState.Idle;

    private bool HoldsBall => HasBall && _ball.IsAttachedTo(_athlete.SceneObject);

    // One action follows the other without a break.
    public override bool IsOver => false;

    public override int EnterPoints() => 1;

    public override bool CanExit() => true;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _parameters = _cachedStateActionData?.Parameters as IdleStateParameters ?? _parameters;
        _idleStartTime = Now;
        _isRotating = false;
        _nextBreak = _module.IsKickOffState ? Now + GetPause() : null;

        // Nobody has taken up what is pending, or nothing is: either way the athlete needs something new.
        if (Pending?.State != ActionState.Idle)
        {
            Complete();
        }
    }

    protected override void UpdateInternal()
    {
        Show();
        Turn();
        TakeBreak();
        if (Now > _idleStartTime + MinimumIdleDuration)
        {
            _idleStartTime = Now;
            Complete();
        }
    }

    protected override void OnExitInternal()
    {
    }

    private void Complete()
    {
        _cachedStateActionData = Pending;
        CompleteAction();
    }

    private void Show()
    {
        // The end of a pass or a tackle is still to be seen; the animator leads on from there by itself.
        var idle = HoldsBall ? IdleWithBallTrigger : IdleTrigger;
        if (_athlete.Animator.IsLooping && !_athlete.Animator.IsIn(idle))
        {
            _athlete.SetAnimatorTrigger(idle);
        }
    }

    private void Turn()
    {
        var angle = _athlete.AngleTo(GetLookDirection());
        if (!_isRotating)
        {
            if (Math.Abs(angle) < RotationStartAngle)
            {
                return;
            }

            _isRotating = true;
            _athlete.Animator.SetFloat(RotationSide, Math.Sign(angle));
            _athlete.SetAnimatorTrigger(IdleRotationTrigger);
        }

        _athlete.Rotate(angle, _parameters.AthleteRotationSpeed);
        _isRotating = Math.Abs(angle) > RotationEndAngle;
    }

    /// <summary>With the ball an athlete looks where it is to be played, without it at the ball.</summary>
    private Vector3 GetLookDirection()
    {
        if (!HasBall)
        {
            return _athlete.DirectionTo(_ball.Transform.Position);
        }

        return Pending is { State: ActionState.Idle } action && action.TargetPosition != Vector3.Zero
            && _athlete.DistanceTo(action.TargetPosition) > _module.GetDistanceBetweenTiles()
                ? _athlete.DirectionTo(action.TargetPosition)
                : Vector3.Zero;
    }

    private void TakeBreak()
    {
        if (Now < (_nextBreak ?? double.MaxValue) || _isRotating)
        {
            return;
        }

        _nextBreak = Now + GetPause();
        var hasBall = HoldsBall;
        if (_athlete.Animator.IsLooping && _module.GetIdleBreakClip(_athlete.ID, hasBall) is { } clip)
        {
            _athlete.OverrideAnimation(clip, hasBall ? OriginalIdleBreakerWithBall : OriginalIdleBreaker);
            _athlete.SetAnimatorTrigger(IdleBreakerTrigger);
        }
    }

    private float GetPause() => float.Lerp(_parameters.IdleBreakerMinPause, _parameters.IdleBreakerMaxPause, _module.Chance.NextSingle());
}
