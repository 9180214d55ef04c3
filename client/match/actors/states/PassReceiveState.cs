using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Newtonsoft.Json;

namespace Client.Match.Actors.States;

/// <summary>What a passer tells whoever takes the ball.</summary>
public interface IPassReceiveExternalState : IExternalState
{
    /// <summary>Whether the athlete can wait for the ball where the flight ends.</summary>
    bool IsThereBefore(BallMovementData flight);

    /// <summary>The ball is on its way.</summary>
    void Init(BallMovementData flight);
}

public sealed class PassReceiveParameters : StateParameters
{
    /// <summary>The usual pace, in units a second.</summary>
    [JsonProperty("athleteSpeed")]
    public float Speed { get; private set; } = 5f;

    /// <summary>The pace to a ball that would otherwise be there first.</summary>
    [JsonProperty("maxSpeed")]
    public float MaxSpeed { get; private set; } = 6.5f;

    /// <summary>How many times the missing angle an athlete turns in a second.</summary>
    [JsonProperty("rotationSpeed")]
    public float RotationSpeed { get; private set; } = 15f;

    /// <summary>Seconds before the touch at which the leg goes out.</summary>
    [JsonProperty("legDuration")]
    public float LegDuration { get; private set; } = 0.12f;

    /// <summary>Seconds before the touch at which the chest comes up.</summary>
    [JsonProperty("chestDuration")]
    public float ChestDuration { get; private set; } = 0.15f;

    [JsonProperty("deflection")]
    public BallDeflection Deflection { get; private set; } = new();
}

/// <summary>Runs to where a pass will arrive and takes it. It ends with the first touch, so that the athlete can go on at once.</summary>
public sealed class PassReceiveState : BaseAthleteState, IPassReceiveExternalState
{
    private const int Points = 4;
    private const string ReceiveTrigger = "ReceivePass";
    private const string ReceiveMode = "ReceivePassMode";

    // The ball lies that far in front of an athlete who has it.
    private const float BallDistance = 0.45f;
    private const float Reach = 0.75f;
    private const float ChestHeight = 0.8f;

    /// <summary>Whatever happens to the pass: nobody waits for it longer.</summary>
    private const float LongestWait = 3f;

    private PassReceiveParameters _parameters = new();
    private BallMovementData? _flight;
    private string? _passOwnerId;
    private double _startTime;
    private double _arrivalTime;
    private bool _didStartReceiveAnimation;
    private string? _shownRun;

    public override ActionState State => ActionState.ReceivePass;

    private float SecondsLeft => (float)(_arrivalTime - Now);

    public override int EnterPoints() => Pending?.State == ActionState.ReceivePass ? Points : 0;

    public override bool CanForceExit() => false;

    public bool IsThereBefore(BallMovementData flight) =>
        _athlete.DistanceTo(GetPlaceFor(flight)) / _parameters.MaxSpeed <= GetSeconds(flight) - _parameters.ChestDuration;

    public void Init(BallMovementData flight)
    {
        _flight = flight;
        _arrivalTime = Now + GetSeconds(flight);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _parameters = _cachedStateActionData!.Parameters as PassReceiveParameters ?? _parameters;
        _flight = null;
        _shownRun = null;
        _didStartReceiveAnimation = false;
        _startTime = Now;
        _passOwnerId = _module.GetAthleteWithBall();
        if (IsSelected)
        {
            _module.AllowPlayerMove(false);
        }
    }

    protected override void UpdateInternal()
    {
        if (IsPassLost() || HasCome(_startTime + LongestWait))
        {
            CompleteAction();
            return;
        }

        if (_flight is not { } flight)
        {
            RunTo(_cachedStateActionData!.TargetPosition, _parameters.Speed, _athlete.DirectionTo(_ball.Transform.Position));
            return;
        }

        if (HasArrived())
        {
            Receive();
            return;
        }

        var place = _ball.IsMoving() ? GetPlaceFor(flight) : _ball.Transform.Position;
        var speed = SecondsLeft > 0f ? _athlete.DistanceTo(place) / SecondsLeft : _parameters.MaxSpeed;
        RunTo(place, Math.Clamp(speed, _parameters.Speed, _parameters.MaxSpeed), -flight.Forward);
        ShowTouch(flight);
    }

    protected override void OnExitInternal()
    {
        _flight = null;
        if (IsSelected)
        {
            _module.AllowPlayerMove(true);
        }
    }

    private static Vector3 GetPlaceFor(BallMovementData flight) => flight.TargetPosition + (flight.Forward * BallDistance);

    private static float GetSeconds(BallMovementData flight) =>
        Vector3.Distance(flight.StartPosition.FlattenY(), flight.TargetPosition.FlattenY()) / flight.Speed;

    /// <summary>The passer has given up, somebody else has the ball, or play has stopped.</summary>
    private bool IsPassLost()
    {
        if (_flight == null)
        {
            return _passOwnerId == null || _module.GetCurrentState(_passOwnerId) != ActionState.Pass;
        }

        return !_module.IsFreePlay || _module.IsBallLoose || _module.GetAthleteWithBall() != null;
    }

    private bool HasArrived() =>
        _athlete.DistanceTo(_ball.Transform.Position) <= Reach && (!_ball.IsMoving() || SecondsLeft <= 0f);

    private void RunTo(Vector3 place, float speed, Vector3 lookDirection)
    {
        if (_athlete.DistanceTo(place) < AthleteMotion.ArrivalDistance)
        {
            _athlete.TurnTo(lookDirection, _parameters.RotationSpeed);
            Show("Ready");
            return;
        }

        _athlete.RunTo(place, speed);
        _athlete.TurnTo(_athlete.DirectionTo(place), _parameters.RotationSpeed);
        Show(RunAnimations.Run);
    }

    private void Show(string trigger)
    {
        if (!_didStartReceiveAnimation && _shownRun != trigger)
        {
            _shownRun = trigger;
            _athlete.SetAnimatorTrigger(trigger);
        }
    }

    private void ShowTouch(BallMovementData flight)
    {
        var isHigh = flight.HeightCurve.Evaluate(1f) > ChestHeight;
        if (_didStartReceiveAnimation || SecondsLeft > (isHigh ? _parameters.ChestDuration : _parameters.LegDuration))
        {
            return;
        }

        _didStartReceiveAnimation = true;
        _athlete.Animator.SetFloat(ReceiveMode, isHigh ? 1f : 0f);
        _athlete.SetAnimatorTrigger(ReceiveTrigger);
    }

    private void Receive()
    {
        ExecuteAction(_cachedStateActionData!);
        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }
        else if (ActionOutcome == ExecuteActionOutcome.Deflected)
        {
            _parameters.Deflection.Play(_ball, _module, _athlete.Transform.Forward);
        }
        else
        {
            // The engine thinks otherwise: then it is anybody's.
            _module.ReportBallLoose();
        }

        CompleteAction();
    }
}
