using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Scene.Animation;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>A pass as those see it who wait for it.</summary>
public interface IExternalPassState : IExternalState
{
    /// <summary>Whether the ball has left the foot.</summary>
    bool BallMoveInitiated { get; }

    PassTrajectory DesiredTrajectory { get; }

    /// <summary>Where the passer stood when the pass began.</summary>
    Vector3 StartingPosition { get; }

    /// <summary>The receiver cannot take the ball as it was meant, and asks for another flight.</summary>
    void OverrideTrajectory(PassTrajectory trajectory);

    /// <summary>The receiver has given up. If the ball is still at the foot, it stays there.</summary>
    void Reset();
}

/// <summary>
/// Plays the ball to a teammate, or into space without a receiver. A standing athlete turns first and swings then; a running one does both
/// on the way. For the rules the ball is gone from the start; for the eye it leaves when foot and ball meet.
/// </summary>
public sealed class PassState : BaseAthleteState, IExternalPassState
{
    private const int Points = 4;
    private const int SkillPoints = 6;
    private const string DefaultSkillTrigger = "Pass";
    private const string JumpTrigger = "Jump";
    private const string PassMode = "PassMode";
    private const float FacingTolerance = 1f;

    /// <summary>With which share of its speed a ball comes to rest that nobody takes.</summary>
    private const float LooseBallPace = 0.12f;

    // To turn further than that, a running athlete stops.
    private const float LargestRunningTurn = 135f;

    private PassStateParameters _passStateParameters = new();
    private StateActionData _currentData = null!;
    private IPassReceiveExternalState? _receiveExternalState;
    private IGKSaveExternalState? _goalieState;
    private BallMovementData _desiredBallMovementData = new();
    private double _startAnimationTime;
    private bool _isPassInitiated;
    private bool _animationFinished = true;
    private bool _passInProgress;
    private bool _movementCancelled;

    public override ActionState State => ActionState.Pass;

    public bool BallMoveInitiated { get; private set; }

    public PassTrajectory DesiredTrajectory { get; private set; }

    public Vector3 StartingPosition { get; private set; }

    private bool FromMoveState => Context.PreviousStateData?.State == ActionState.Move;

    private bool IsBallContactDelayComplete => HasCome(_startAnimationTime + _passStateParameters.BallContactDelay);

    public override int EnterPoints() =>
        HasBall && Pending is { State: ActionState.Pass } action ? action.GPEAction.IsSkill() ? SkillPoints : Points : 0;

    public override bool CanExit() => _canExit && _animationFinished;

    public void OverrideTrajectory(PassTrajectory trajectory) => DesiredTrajectory = trajectory;

    public void Reset() => BallMoveInitiated = _passInProgress = false;

    protected override void OnEnterInternal()
    {
        _canExit = _animationFinished = _isPassInitiated = BallMoveInitiated = _movementCancelled = false;
        _passInProgress = true;
        _currentData = _cachedStateActionData!;
        _passStateParameters = (PassStateParameters)_currentData.Parameters;
        _passStateParameters.Calculated = false;
        _athlete.SetAnimatorTrigger(JumpTrigger);
        _ball.AllowCheckForGoals(_module.IsGoalAllowed(_athlete.ID));
        ExecuteAction(_currentData);
        DesiredTrajectory = _passStateParameters.DesiredTrajectory;
        StartingPosition = _athlete.Transform.Position;
        FindReceiver();
    }

    protected override void UpdateInternal()
    {
        if (_passInProgress && !BallMoveInitiated && !_ball.IsAttachedTo(_athlete.SceneObject))
        {
            // Play was stopped.
            _animationFinished = true;
            CompleteAction();
            return;
        }

        if (ShouldRotateAthlete(out var direction))
        {
            RotateAthlete(direction);
            if (!FromMoveState)
            {
                return;
            }
        }

        if (!_isPassInitiated)
        {
            InitiatePass();
            if (!FromMoveState)
            {
                return;
            }
        }

        if (!_movementCancelled && Context.PreviousStateData is { State: ActionState.Move, Parameters: MoveStateParameters run })
        {
            _athlete.MoveToDirection(_athlete.Transform.Forward, run.AthleteSpeedWithBall);
        }

        if (!IsBallContactDelayComplete)
        {
            return;
        }

        if (_passInProgress && !BallMoveInitiated)
        {
            InitiateBallMove();
        }
        else if (_animationFinished)
        {
            CompleteAction();
        }
    }

    protected override void OnExitInternal()
    {
        _animationFinished = true;
        _passStateParameters.Calculated = false;

        // The receiver of the next pass asks before that one has begun, and must not take this one for it.
        BallMoveInitiated = false;
    }

    private void FindReceiver()
    {
        var receiver = _module.GetBallReceiver();
        _receiveExternalState = receiver is null ? null : _states.GetState<IPassReceiveExternalState>(receiver);
        _goalieState = receiver is not null && _module.GetAthleteData(receiver)?.Role == AthleteRole.Goalkeeper
            ? _states.GetState<IGKSaveExternalState>(receiver)
            : null;
        if (receiver is null && DesiredTrajectory == PassTrajectory.AerialHigh)
        {
            // A high ball into space would only be late.
            DesiredTrajectory = PassTrajectory.AerialLow;
        }
    }

    private bool ShouldRotateAthlete(out Vector3 direction)
    {
        direction = _athlete.GetDirectionTo(_currentData.TargetPosition);
        var angle = Math.Abs(_athlete.AngleTo(direction));
        _movementCancelled |= angle > LargestRunningTurn;
        return angle > FacingTolerance;
    }

    private void RotateAthlete(Vector3 direction) => _athlete.Rotate(Turn.Towards(direction), _passStateParameters.AthleteRotationSpeed);

    /// <summary>The swing begins: the flight of the ball is known now, and a goalkeeper who waits for it gets ready.</summary>
    private void InitiatePass()
    {
        _desiredBallMovementData = GetMoveData();
        _passStateParameters.Calculated = true;
        _athlete.Animator.SetFloat(PassMode, _passStateParameters.IsHigh ? 1f : 0f);
        StartRoutine(WaitForAnimation(_athlete.SetSkillTrigger(_passStateParameters.SkillTrigger, State, DefaultSkillTrigger)));
        _goalieState?.Init(_athlete.ID, _desiredBallMovementData);
        _isPassInitiated = true;
        _startAnimationTime = Now;
    }

    private IEnumerator<Wait> WaitForAnimation(string animation)
    {
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(animation));
        _animationFinished = true;
    }

    /// <summary>Foot and ball meet.</summary>
    private void InitiateBallMove()
    {
        _ball.DetachBallFromAthlete();
        if (_receiveExternalState is not null)
        {
            // On the run, the athlete has come closer.
            _desiredBallMovementData = FromMoveState ? GetMoveData() : _desiredBallMovementData;
            _receiveExternalState.Init(_desiredBallMovementData);
        }

        var flight = GetMoveData();
        if (_receiveExternalState is null)
        {
            // Nobody takes it out of the air or stops it: it comes down and rolls out at its target.
            flight = new BallMovementData(flight)
            {
                HeightCurve = WithEnd(flight.HeightCurve, 0f),
                SpeedCurve = WithEnd(flight.SpeedCurve, LooseBallPace),
            };
        }

        _ball.MoveBallToPosition(flight, reportLoose: _module.GetBallReceiver() is null);
        _passStateParameters.Calculated = true;
        BallMoveInitiated = true;
    }

    private static Curve WithEnd(Curve curve, float value) =>
        curve.With(curve.Keys.Count - 1, curve.Keys[^1] with { Time = 1f, Value = value });

    private BallMovementData GetMoveData()
    {
        var movements = DesiredTrajectory == PassTrajectory.AerialHigh
            ? _passStateParameters.AerialHighBallMovements
            : _passStateParameters.BallMovements;
        var movement = movements.BallMovementDataFor(_currentData.DistanceFromMax(_athlete.Transform.Position))!;
        var flight = new BallMovementData(movement);
        flight.SetStartPosition(_ball.Transform.Position);
        flight.SetTargetPosition(_currentData.TargetPosition with { Y = movement.HeightCurve.Evaluate(1f) });
        return flight;
    }
}
