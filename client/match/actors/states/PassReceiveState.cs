using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>The receiver of a pass, as the passer sees it.</summary>
public interface IPassReceiveExternalState : IExternalState
{
    /// <summary>The ball is about to leave the foot: the last chance to ask for a simpler one.</summary>
    /// <param name="flight">How it would fly.</param>
    void Init(BallMovementData flight);
}

/// <summary>
/// Waits until a pass is on its way, runs to where it will arrive and takes it, high balls with the chest and all others with the leg. How
/// long the ball flies is known when it leaves the foot: from then on the time is counted down.
/// </summary>
public sealed class PassReceiveState : BaseAthleteState, IPassReceiveExternalState
{
    private const int Points = 4;
    private const string ReceiveAnimationName = "ReceivePass";
    private const string ReceivePassMode = "ReceivePassMode";
    private const string MeetBallTrigger = "MeetBall";
    private const string ReadyTrigger = "Ready";
    private const string RunTrigger = "Run";
    private const string ForwardBool = "Forward";
    private const float PointDistance = 0.1f;
    private const float LookTolerance = 5f;
    private const float ResolveMaxDuration = 1.5f;

    /// <summary>So long before the touch a pass on the ground bends to the foot, and the foot goes out to it.</summary>
    private const float BendDuration = 0.2f;
    private const float MeetBallDuration = 0.14f;

    /// <summary>Seconds after which the receiver gives up, also when nothing has told that the pass is over.</summary>
    private const float LongestWait = 3f;

    private StateActionData _currentData = null!;
    private PassReceiveParameters _parameters = new();
    private PassReceiveTiming _timing = null!;
    private IExternalPassState? _pass;
    private BallMovementData? _flight;
    private string? _passOwnerId;
    private double _startTime;
    private double _resolveStartTime;
    private bool _didStartReceiveAnimation;
    private bool _didStartMoveAnimation;
    private bool _didStartToMeetBall;
    private bool _readyTriggered;
    private bool _ballWasIntercepted;
    private bool _passInitiated;
    private bool _passExecuted;

    public override ActionState State => ActionState.ReceivePass;

    private bool IsHigh => _pass?.DesiredTrajectory == PassTrajectory.AerialHigh;

    private bool IsAtPoint => _athlete.DistanceTo(_currentData.TargetPosition) <= PointDistance;

    private bool ShouldPlayReadyAnimation => !_readyTriggered && !_didStartToMeetBall && !_didStartReceiveAnimation;

    /// <summary>Nobody has taken the ball or turned it away.</summary>
    private bool IsPassOnItsWay => _ball.IsFree() && _ball.BallMovementData == _flight;

    public override int EnterPoints() => Pending?.State == ActionState.ReceivePass ? Points : 0;

    public override bool CanForceExit() => false;

    public void Init(BallMovementData flight)
    {
        if (IsHigh && !_timing.IsHighTrajectoryPossible(flight, _parameters))
        {
            _pass!.OverrideTrajectory(PassTrajectory.AerialLow);
        }

        _timing.Begin(flight, _currentData.TargetPosition, IsHigh, _parameters);
    }

    protected override void OnStateInit() => _timing = new PassReceiveTiming(_athlete, _module);

    protected override bool HasIntent() => false;

    protected override bool AllowedToFail() => true;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        AllowSteering(false);

        _currentData = _cachedStateActionData!;
        _parameters = _currentData.Parameters as PassReceiveParameters ?? _parameters;
        _didStartReceiveAnimation = _didStartToMeetBall = _didStartMoveAnimation = _readyTriggered = false;
        _ballWasIntercepted = _passInitiated = _passExecuted = false;
        _startTime = Now;
        ActionOutcome = ExecuteActionOutcome.None;
        _passOwnerId = _module.GetAthleteWithBall();
        _pass = _passOwnerId is null ? null : _states.GetState<IExternalPassState>(_passOwnerId);
        _athlete.SetAnimatorTrigger(ReadyTrigger);
    }

    protected override void UpdateInternal()
    {
        CheckPassInitiate();
        if (IsPassOver())
        {
            CompleteAction();
        }
        else if (_passExecuted && _passInitiated && !CompleteIfBallWasIntercepted())
        {
            if (IsHigh)
            {
                UpdateChestReceive();
            }
            else
            {
                UpdateLegReceive();
            }
        }
    }

    /// <summary>For the rules, the ball is on its way.</summary>
    protected override void OnSourceExecuted() => _passExecuted = true;

    protected override void OnExitInternal()
    {
        AllowSteering(true);

        _athlete.SetAnimatorBool(ForwardBool, false);
        if (!_ballWasIntercepted)
        {
            _pass?.Reset();
        }
    }

    private void CheckPassInitiate()
    {
        if (!_passInitiated && _pass?.BallMoveInitiated == true)
        {
            _passInitiated = true;
            _flight = _ball.BallMovementData;
        }
    }

    /// <summary>The passer has given up, play rests, or something went wrong.</summary>
    private bool IsPassOver() =>
        HasCome(_startTime + LongestWait)
        || (_passInitiated ? !_module.IsFreePlay : _pass is null || _module.GetCurrentState(_passOwnerId!) != ActionState.Pass);

    /// <summary>Gives up when another athlete has the ball, when it is loose, and when it was deflected.</summary>
    private bool CompleteIfBallWasIntercepted()
    {
        var holder = _module.GetAthleteWithBall();
        _ballWasIntercepted = _module.IsFreePlay
            && ((holder is not null && holder != _passOwnerId && holder != _athlete.ID)
                || (_module.IsBallLoose && ActionOutcome != ExecuteActionOutcome.Deflected)
                || (ActionOutcome == ExecuteActionOutcome.None && !IsPassOnItsWay));
        if (_ballWasIntercepted)
        {
            CompleteAction();
        }

        return _ballWasIntercepted;
    }

    /// <summary>A high ball is awaited with the eyes on the passer.</summary>
    private void UpdateChestReceive()
    {
        RunToPoint();
        if (_timing.WaitForBall(DeltaTime))
        {
            return;
        }

        TryStartReceiveAnimation(_parameters.ChestDuration, isHigh: true);
        var toPasser = _athlete.GetDirectionTo(_pass!.StartingPosition);
        if (IsAtPoint && Math.Abs(_athlete.AngleTo(toPasser)) > LookTolerance)
        {
            _athlete.RotateTo(toPasser, _parameters.RotationSpeed);
        }

        _timing.Advance(DeltaTime);
    }

    private void UpdateLegReceive()
    {
        RunToPoint();
        MeetBall();
        TryStartReceiveAnimation(_parameters.GroundPassOnTheMoveDurationToConnect, isHigh: false);
        _timing.Advance(DeltaTime);
    }

    /// <summary>For the rules, the ball comes to where the athlete stands. It is seen to come to the foot, and the foot to go out to it.</summary>
    private void MeetBall()
    {
        if (!IsPassOnItsWay)
        {
            return;
        }

        var share = _timing.PassedOfLast(BendDuration);
        var wayToFoot = (_athlete.BallParent.Transform.Position - _flight!.TargetPosition).FlattenY();
        _ball.Lead(wayToFoot * (share * share * (3f - (2f * share))));
        if (!_didStartToMeetBall && _timing.ReceiveDuration <= MeetBallDuration)
        {
            _didStartToMeetBall = true;
            _athlete.SetAnimatorTrigger(MeetBallTrigger);
        }
    }

    private void RunToPoint()
    {
        if (!_didStartMoveAnimation)
        {
            _didStartMoveAnimation = true;
            StartRun();
        }

        if (!IsAtPoint)
        {
            var direction = _athlete.GetDirectionTo(_currentData.TargetPosition);
            _athlete.MoveToDirection(direction, _parameters.Speed);
            _athlete.RotateTo(direction, _parameters.RotationSpeed);
        }
        else if (ShouldPlayReadyAnimation)
        {
            _readyTriggered = true;
            _athlete.SetAnimatorTrigger(ReadyTrigger);
        }
    }

    private void StartRun()
    {
        _athlete.SetAnimatorBool(ForwardBool, true);
        _athlete.SetAnimatorTrigger(RunTrigger);
    }

    private float GetDelayBeforeReceiveAnimation() => IsHigh ? _parameters.ChestDuration : _parameters.GroundPassOnTheMoveDuration;

    private void TryStartReceiveAnimation(float connectDelay, bool isHigh)
    {
        if (!_didStartReceiveAnimation && _timing.ReceiveDuration <= GetDelayBeforeReceiveAnimation())
        {
            _didStartReceiveAnimation = true;
            _athlete.Animator.SetFloat(ReceivePassMode, isHigh ? 1f : 0f);
            _athlete.SetAnimatorTrigger(ReceiveAnimationName);
            StartRoutine(ResolveReceive(connectDelay, isHigh));
        }
    }

    /// <summary>The leg or the chest goes out: for the rules, the athlete has the ball.</summary>
    private IEnumerator<Wait> ResolveReceive(float connectDelay, bool isHigh)
    {
        _resolveStartTime = Now;
        if (isHigh)
        {
            yield return _athlete.Animator.WaitForAnimationStart(ReceiveAnimationName);
        }

        if (CompleteIfBallWasIntercepted())
        {
            yield break;
        }

        ExecuteAction(_currentData);
        var isDeflected = ActionOutcome == ExecuteActionOutcome.Deflected;
        if (isHigh && !isDeflected)
        {
            TakeBall();
        }

        yield return Wait.Seconds(connectDelay);
        if (!_module.IsFreePlay)
        {
            _canExit = true;
            yield break;
        }

        if (isDeflected)
        {
            TriggerDeflect(isHigh);
        }
        else if (!isHigh)
        {
            TakeBall();
        }

        if (ActionOutcome == ExecuteActionOutcome.Failed && _module.GetAthleteWithBall() is null)
        {
            // For the engine there is no such pass any more. The receiver is at the ball and takes it all the same.
            _module.ExecuteAction(new StateActionData(Vector3.Zero, _parameters, _athlete.ID), ActionState.PickUpBall);
        }

        // Without a step in between when it is over: from the touch on, the user waits.
        while (_athlete.Animator.IsIn(ReceiveAnimationName) && _athlete.Animator.NormalizedTime < 1f)
        {
            yield return Wait.NextStep;
        }

        while (isDeflected && !_ball.IsMoving() && !HasCome(_resolveStartTime + ResolveMaxDuration))
        {
            yield return Wait.NextStep;
        }

        CompleteAction();
    }

    private void TakeBall() => _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);

    private void TriggerDeflect(bool isHigh) =>
        BallDeflection.Send(_ball, _module, GetDeflectDestination(), isHigh ? _parameters.ChestDeflectData : _parameters.LegDeflectData);

    private Vector3 GetDeflectDestination()
    {
        var distance = _module.Chance.Next(_parameters.MinDeflectDistance, _parameters.MaxDeflectDistance);
        return _ball.Transform.Position + (GetDeflectDirection() * distance);
    }

    /// <summary>Back to where the athlete looks; what came from the side goes on to the side.</summary>
    private Vector3 GetDeflectDirection() => Vector3.Reflect(_ball.BallMovementData!.Forward, _athlete.Transform.Forward);
}
