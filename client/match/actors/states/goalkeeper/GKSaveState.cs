using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>
/// A save. The engine has decided what comes of it; the keeper is at the right place at the right moment with the right clip. One that is
/// beaten dives as well, and too short.
/// </summary>
public sealed class GKSaveState : BaseAthleteState, IGKSaveExternalState
{
    private const int Points = 5;
    private const float LongestWait = 2f;
    private const float ArmLength = 0.6f;
    private const float GroundHeight = 0.6f;
    private const float MissDistance = 1.5f;

    // A beaten keeper's hands end that far from the ball.
    private const float MissGap = 0.5f;

    private GKSaveParameters _parameters = new();
    private GKActionConfig? _save;
    private BallMovementData? _flight;
    private string? _kicker;
    private Vector3 _meetingPoint;
    private Vector3 _place;
    private double _startTime;
    private double _contactTime;
    private bool _isDiving;
    private bool _hasMet;

    public override ActionState State => ActionState.GKSave;

    public ExecuteActionOutcome DesiredOutcome => _cachedStateActionData?.OutcomeType ?? ExecuteActionOutcome.None;

    private bool IsSave => DesiredOutcome is ExecuteActionOutcome.Catch or ExecuteActionOutcome.Deflected or ExecuteActionOutcome.Block;

    public override int EnterPoints() =>
        Pending?.State == ActionState.GKSave && _module.GetAthleteData(_athlete.ID)?.Role == AthleteRole.Goalkeeper ? Points : 0;

    public override bool CanForceExit() => false;

    public void Init(BallMovementData flight, float secondsToKick)
    {
        var meeting = _module.GetInterceptionPointAndTime(flight.StartPosition, _athlete.Transform.Position, flight);
        _meetingPoint = meeting.IsFound ? meeting.Point : flight.TargetPosition;
        var seconds = Vector3.Distance(flight.StartPosition.FlattenY(), _meetingPoint.FlattenY()) / flight.Speed;
        _flight = flight;
        _contactTime = Now + secondsToKick + seconds;
        _save = _parameters.Actions.Find(action => action.Outcome == (IsSave ? DesiredOutcome : ExecuteActionOutcome.Miss));

        // The hands are an arm's length from the body. Who is beaten by a ball that comes right at him has gone to the wrong side.
        var distance = _athlete.DistanceTo(_meetingPoint) - ArmLength;
        _place = _athlete.Transform.Position
            + (_athlete.DirectionTo(_meetingPoint) * (IsSave ? Math.Max(distance, 0f) : Math.Min(distance - MissGap, MissDistance)));
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = _isDiving = _hasMet = false;
        _save = null;
        _startTime = Now;
        _kicker = _module.GetAthleteWithBall();
        _parameters = _cachedStateActionData!.Parameters as GKSaveParameters ?? _parameters;
        _athlete.ShowReady(GkAnimationState.GetReady);
    }

    protected override void UpdateInternal()
    {
        if (_save is not { } save)
        {
            WaitForShot();
        }
        else if (!_hasMet)
        {
            GoToBall(save);
        }
        else if (HasCome(_contactTime + save.Recovery))
        {
            _athlete.ReleaseBall();
            CompleteAction();
        }
    }

    protected override void OnExitInternal()
    {
        _athlete.ReleaseBall();
        _flight = null;
    }

    private void WaitForShot()
    {
        FaceBall();
        var isShotOff = _kicker == null || _module.GetCurrentState(_kicker) != ActionState.Kick;
        if (isShotOff || HasCome(_startTime + LongestWait))
        {
            CompleteAction();
        }
    }

    private void GoToBall(GKActionConfig save)
    {
        var secondsLeft = (float)(_contactTime - Now);
        if (_athlete.DistanceTo(_place) > 0f && secondsLeft > 0f)
        {
            _athlete.RunTo(_place, _athlete.DistanceTo(_place) / secondsLeft);
        }

        if (!_isDiving)
        {
            FaceBall();
            _athlete.ShowStep(_place);
            if (HasCome(_contactTime - save.ImpactTime))
            {
                Dive(save);
            }
        }

        if (HasCome(_contactTime))
        {
            _hasMet = true;
            Meet();
        }
    }

    private void FaceBall() => _athlete.TurnTo(_athlete.DirectionTo(_ball.Transform.Position), _parameters.AthleteRotationSpeed);

    private void Dive(GKActionConfig save)
    {
        _isDiving = true;
        var isRight = _athlete.AngleTo(_athlete.DirectionTo(IsSave ? _meetingPoint : _place)) > 0f;
        _athlete.Animator.SetFloat(GkAnimator.SaveClip, (float)FindClip(save.AnimationName, isRight, _meetingPoint.Y < GroundHeight));
        _athlete.SetAnimatorTrigger(GkAnimator.Save);
    }

    private static GkAnimationState FindClip(string name, bool isRight, bool isLow)
    {
        // A high ball is blocked with the chest, whatever the side.
        var side = isRight ? "Right" : "Left";
        return Enum.TryParse<GkAnimationState>($"{name}{side}{(isLow ? "Ground" : string.Empty)}", out var clip)
            ? clip
            : Enum.Parse<GkAnimationState>(name);
    }

    private void Meet()
    {
        // A defender may have been there before, or play may have stopped.
        if (!IsSave || !_ball.IsMoving() || _ball.BallMovementData != _flight || !_module.IsFreePlay)
        {
            return;
        }

        _athlete.ShowImpact();
        if (DesiredOutcome == ExecuteActionOutcome.Catch)
        {
            _athlete.CatchBall();
            ExecuteAction(_cachedStateActionData!);
            _module.SetGoalieSave(_module.GetAthleteData(_athlete.ID)!.Side);
        }
        else
        {
            ExecuteAction(_cachedStateActionData!);
            _parameters.Deflection.Play(_ball, _module, _athlete.Transform.Forward);
        }
    }
}
