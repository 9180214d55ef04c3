using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>Whoever takes a pass, as the passer sees it.</summary>
public interface IPassReceiveExternalState : IExternalState
{
    /// <summary>The ball is about to leave the foot: the last chance to ask for a simpler one.</summary>
    /// <param name="flight">How it would fly.</param>
    void Init(BallMovementData flight);
}

/// <summary>
/// Runs to where a pass will arrive and takes it, high balls with the chest and all others with the leg. It ends with the first touch, so
/// that the athlete can go on at once.
/// </summary>
public sealed class PassReceiveState : BaseAthleteState, IPassReceiveExternalState
{
    private const int Points = 4;
    private const string ReceiveAnimationName = "ReceivePass";
    private const string ReceivePassMode = "ReceivePassMode";
    private const string ChestSound = "chest";

    // From the body to the ball at the first touch.
    private const float LegDistance = 0.45f;
    private const float ChestDistance = 0.2f;

    // That much farther the ball may still be: it comes by itself.
    private const float Tolerance = 0.3f;

    /// <summary>Whatever happens to the pass: nobody waits for it longer.</summary>
    private const float LongestWait = 3f;

    private PassReceiveParameters _parameters = new();
    private IExternalPassState? _pass;
    private BallMovementData? _flight;
    private bool _passExecuted;
    private bool _passInitiated;
    private string? _passOwnerId;
    private double _startTime;
    private double _arrivalTime;
    private bool _isHigh;
    private bool _didStartReceiveAnimation;

    public override ActionState State => ActionState.ReceivePass;

    private float ReceiveDuration => (float)(_arrivalTime - Now);

    private float Reach => (_isHigh ? ChestDistance : LegDistance) + Tolerance;

    public override int EnterPoints() => Pending?.State == ActionState.ReceivePass ? Points : 0;

    public override bool CanForceExit() => false;

    public void Init(BallMovementData flight)
    {
        _passInitiated = true;
        if (_pass is { DesiredTrajectory: PassTrajectory.AerialHigh } pass && !IsHighTrajectoryPossible(flight))
        {
            pass.OverrideTrajectory(PassTrajectory.AerialLow);
        }
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _passExecuted = false;
        _passInitiated = false;
        _parameters = _cachedStateActionData!.Parameters as PassReceiveParameters ?? _parameters;
        _flight = null;
        _didStartReceiveAnimation = false;
        _startTime = Now;
        _passOwnerId = _module.GetAthleteWithBall();
        _pass = _passOwnerId == null ? null : _states.GetState<IExternalPassState>(_passOwnerId);
        if (IsSelected)
        {
            _module.AllowPlayerMove(false);
        }
    }

    protected override void UpdateInternal()
    {
        // First of all: whoever has played the ball may be doing something else already.
        if (_flight == null)
        {
            CheckPassInitiate();
        }

        if (CompleteIfBallWasIntercepted())
        {
            return;
        }

        if (_flight is not { } flight)
        {
            var place = _cachedStateActionData!.TargetPosition;
            RunTo(place, GetUnhurriedSpeed(_athlete.DistanceTo(place)), _athlete.GetDirectionTo(_ball.Transform.Position));
        }
        else if (HasArrived())
        {
            ResolveReceive(flight);
        }
        else if (_isHigh)
        {
            UpdateChestReceive(flight);
        }
        else
        {
            UpdateLegReceive(flight);
        }
    }

    /// <summary>For the rules, the ball is on its way.</summary>
    protected override void OnSourceExecuted() => _passExecuted = true;

    protected override void OnExitInternal()
    {
        _flight = null;
        _pass = null;
        if (IsSelected)
        {
            _module.AllowPlayerMove(true);
        }
    }

    private static Vector3 GetPlaceFor(BallMovementData flight, float distance) => flight.TargetPosition + (flight.Forward * distance);

    private static float GetBallFlightDuration(BallMovementData flight) =>
        flight.StartPosition.GroundDistanceTo(flight.TargetPosition) / flight.Speed;

    /// <summary>Whether the athlete stands ready where a high pass comes down before the ball does.</summary>
    private bool IsHighTrajectoryPossible(BallMovementData flight) =>
        GetChestRunDuration(flight) + _parameters.ChestMoveDelay <= GetBallFlightDuration(flight);

    private void CheckPassInitiate()
    {
        if (_pass != null && _passExecuted && (_passInitiated || _pass.BallMoveInitiated))
        {
            _flight = _ball.BallMovementData!;
            _isHigh = _pass.DesiredTrajectory == PassTrajectory.AerialHigh;
            _arrivalTime = Now + (_ball.Transform.Position.GroundDistanceTo(_flight.TargetPosition) / _flight.Speed);
        }
    }

    /// <summary>Who has time slows down over the last step.</summary>
    private float GetUnhurriedSpeed(float distance)
    {
        const float Braking = 8f;

        return Math.Min(_parameters.Speed, distance * Braking);
    }

    private float GetChestRunDuration(BallMovementData flight) =>
        _athlete.DistanceTo(GetPlaceFor(flight, ChestDistance)) / _parameters.MaxSpeed;

    /// <summary>Gives up when the passer has, when somebody else has the ball, and when play has stopped.</summary>
    private bool CompleteIfBallWasIntercepted()
    {
        var isLost = _flight == null
            ? _passOwnerId == null || _module.GetCurrentState(_passOwnerId) != ActionState.Pass
            : !_module.IsFreePlay || _module.IsBallLoose || _module.GetAthleteWithBall() != null;
        if (!isLost && !HasCome(_startTime + LongestWait))
        {
            return false;
        }

        CompleteAction();
        return true;
    }

    private bool HasArrived() =>
        _athlete.DistanceTo(_ball.Transform.Position) <= Reach && (!_ball.IsMoving() || ReceiveDuration <= 0f);

    /// <summary>A high ball is awaited with the eyes on whoever has played it.</summary>
    private void UpdateChestReceive(BallMovementData flight) =>
        GoToBall(GetPlaceFor(flight, ChestDistance), _athlete.GetDirectionTo(_pass!.StartingPosition));

    private void UpdateLegReceive(BallMovementData flight) => GoToBall(GetPlaceFor(flight, LegDistance), look: -flight.Forward);

    private void GoToBall(Vector3 meeting, Vector3 look)
    {
        var place = _ball.IsMoving() ? meeting : _ball.Transform.Position;
        var distance = _athlete.DistanceTo(place);
        var speed = ReceiveDuration > 0f
            ? Math.Clamp(distance / ReceiveDuration, GetUnhurriedSpeed(distance), _parameters.MaxSpeed)
            : _parameters.MaxSpeed;
        RunTo(place, speed, look);

        // Who comes late to the ball does not put out the leg before it is there.
        var secondsLeft = Math.Max(ReceiveDuration, (Math.Min(distance, _athlete.DistanceTo(_ball.Transform.Position)) - Reach) / speed);
        if (!_didStartReceiveAnimation && secondsLeft <= GetDelayBeforeReceiveAnimation())
        {
            _didStartReceiveAnimation = true;
            _athlete.Animator.SetFloat(ReceivePassMode, _isHigh ? 1f : 0f);
            _athlete.SetAnimatorTrigger(ReceiveAnimationName);
        }
    }

    private float GetDelayBeforeReceiveAnimation() => _isHigh ? _parameters.ChestDuration : _parameters.GroundPassOnTheMoveDuration;

    private void RunTo(Vector3 place, float speed, Vector3 lookDirection)
    {
        var shown = _athlete.WaitAt(place, speed, lookDirection, _parameters.RotationSpeed);
        if (!_athlete.Animator.IsIn(ReceiveAnimationName))
        {
            _athlete.Show(shown);
        }
    }

    private void ResolveReceive(BallMovementData flight)
    {
        ExecuteAction(_cachedStateActionData!);
        if (ActionOutcome == ExecuteActionOutcome.Failed)
        {
            // For the engine there is no such pass any more. Whoever is at the ball takes it all the same.
            ActionOutcome = _module.ExecuteAction(
                new StateActionData(Vector3.Zero, _parameters, _athlete.ID), ActionState.PickUpBall);
        }

        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }
        else if (ActionOutcome == ExecuteActionOutcome.Deflected)
        {
            TriggerDeflect(flight);
        }
        else
        {
            // The engine thinks otherwise: then it is anybody's.
            _module.ReportBallLoose();
        }

        CompleteAction();
    }

    private void TriggerDeflect(BallMovementData flight)
    {
        BallDeflection.Send(_ball, _module, GetDeflectDestination(flight), GetDeflectData());
        _module.PlaySound(ChestSound);
    }

    private Vector3 GetDeflectDestination(BallMovementData flight)
    {
        var distance = _module.Chance.Next(_parameters.MinDeflectDistance, _parameters.MaxDeflectDistance);
        return _ball.Transform.Position + (GetDeflectDirection(flight) * distance);
    }

    private BallMovementData GetDeflectData() => _isHigh ? _parameters.ChestDeflectData : _parameters.LegDeflectData;

    /// <summary>Back to where the athlete looks; what came from the side goes on to the side.</summary>
    private Vector3 GetDeflectDirection(BallMovementData flight) => Vector3.Reflect(flight.Forward, _athlete.Transform.Forward);
}
