using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Field;
using Scene.Objects;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>
/// A save. The engine has already decided what comes of it; the keeper only has to be at the right place at the right moment with the right
/// clip. He waits until the one who plays the ball tells him how it will fly.
/// </summary>
public sealed class GKSaveState : BaseAthleteState, IGKSaveExternalState
{
    // A shot that was broken off never flies. Nobody tells.
    private const float LongestWait = 2f;
    private const float ArmLength = 0.6f;

    private GKSaveParameters _parameters = null!;
    private SavePlan? _plan;
    private GKDeflectionHandler? _deflection;
    private string? _kickOwner;
    private double _enteredAt;
    private bool _isDiving;
    private bool _isDone;

    public override ActionState State => ActionState.GKSave;

    public ExecuteActionOutcome DesiredOutcome => StateActionData?.OutcomeType ?? ExecuteActionOutcome.None;

    private double Now => _athlete.SceneObject.World.Time.Elapsed;

    private Vector3 Position => _athlete.Transform.Position;

    public override int EnterPoints() =>
        Pending?.State == ActionState.GKSave && _module.GetAthleteData(_athlete.ID)?.Role == AthleteRole.Goalkeeper ? 5 : 0;

    public override bool CanForceExit() => _module.IsFreePlay;

    public void Init(string? athleteWithBall, BallMovementData ballMovementData)
    {
        if (!StateActive || _isDone)
        {
            return;
        }

        _kickOwner = athleteWithBall;
        var shot = athleteWithBall is null
            ? null
            : _module.GetActionStateData(athleteWithBall, ActionState.None)?.Parameters as IInterceptParameters;
        var (point, seconds, _) = Forecast(ballMovementData);
        seconds += shot?.BallContactDelay ?? 0f;
        var tile = _module.GetDistanceBetweenTiles();
        _plan = shot is null || DesiredOutcome is ExecuteActionOutcome.Miss or ExecuteActionOutcome.Crossbar
            ? SavePlan.ForMiss(_parameters, Position, point, seconds, tile, GetGoalLine())
            : SavePlan.ForSave(_parameters, Position, point, seconds, tile);
        _deflection = new GKDeflectionHandler(_athlete, _module, _parameters, _plan);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = _isDiving = _isDone = false;
        _plan = null;
        _parameters = _cachedStateActionData?.Parameters as GKSaveParameters ?? new GKSaveParameters();
        _enteredAt = Now;
        _athlete.ShowReady(GkAnimationState.GetReady);
    }

    protected override void UpdateInternal()
    {
        if (_isDone)
        {
            return;
        }

        if (_plan is not { } plan)
        {
            _athlete.TurnTo(_athlete.DirectionTo(_ball.Transform.Position), _parameters.AthleteRotationSpeed);
            if (Now - _enteredAt > LongestWait)
            {
                Finish(isBallSaved: false);
            }

            return;
        }

        if (HasSomebodyElseTheBall(plan))
        {
            Finish(isBallSaved: false);
            return;
        }

        if (!_isDiving && _athlete.DistanceTo(plan.StandPosition) > AthleteMotion.ArrivalDistance)
        {
            _athlete.RunTo(plan.StandPosition, _module.GetDistanceBetweenTiles() / _parameters.GkTimePerCellMovement);
            _athlete.ShowReady(GkAnimationState.GkWalk);
        }
        else if (!_isDiving)
        {
            _isDiving = true;
            StartRoutine(Dive(plan));
        }

        if (_module.IsFreePlay && _ball.IsMoving())
        {
            _deflection!.CheckDeflectCondition();
        }
    }

    protected override void OnExitInternal()
    {
        _plan = null;
        _deflection = null;
    }

    private (Vector3 Point, float Seconds, Vector3 Direction) Forecast(BallMovementData flight)
    {
        var meeting = _module.GetInterceptionPointAndTime(_ball.Transform.Position, Position, flight);
        return meeting.IsFound
            ? (meeting.Point, meeting.Time, meeting.Direction)
            : (flight.TargetPosition, Vector3.Distance(_ball.Transform.Position, flight.TargetPosition) / flight.Speed, flight.Forward);
    }

    private float GetGoalLine()
    {
        var isHome = _module.GetAthleteData(_athlete.ID)?.Side == TeamSide.Home;
        return Math.Abs(_module.GetFieldAnchor(isHome ? FieldAnchorType.Left : FieldAnchorType.Right).Position.X);
    }

    /// <summary>Nobody dives for a ball that a defender has won.</summary>
    private bool HasSomebodyElseTheBall(SavePlan plan)
    {
        if (!_module.IsFreePlay || plan.Action.Outcome == ExecuteActionOutcome.Miss)
        {
            return false;
        }

        var holder = _module.GetAthleteWithBall();
        return (!string.IsNullOrEmpty(holder) && holder != _kickOwner && holder != _athlete.ID)
            || (plan.Action.Outcome != ExecuteActionOutcome.Deflected && _module.IsBallLoose);
    }

    private IEnumerator<Wait> Dive(SavePlan plan)
    {
        _athlete.ShowReady(GkAnimationState.GetReady);
        var diveAt = Now + plan.Delay;
        while (Now < diveAt)
        {
            _athlete.TurnTo(_athlete.DirectionTo(_ball.Transform.Position), _parameters.AthleteRotationSpeed);
            yield return Wait.NextStep;
        }

        if (FindClip(plan) is { } clip)
        {
            _athlete.Animator.SetFloat(GkAnimator.SaveClip, (float)clip);
            _athlete.SetAnimatorTrigger(GkAnimator.Save);
        }

        StartRoutine(Fly(plan));
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(GkAnimator.SaveState));
        Finish(plan.Action.Outcome == ExecuteActionOutcome.Catch);
    }

    /// <summary>Carries the body to the ball between the jump and the moment of contact.</summary>
    private IEnumerator<Wait> Fly(SavePlan plan)
    {
        yield return Wait.Seconds(plan.Action.TimeBeforeActorJump);
        var seconds = plan.Action.ImpactTime - plan.Action.TimeBeforeActorJump;

        // The hands are an arm's length from the body.
        var distance = Math.Max(_athlete.DistanceTo(plan.InterceptionPoint) - ArmLength, 0f);
        var direction = _athlete.DirectionTo(plan.InterceptionPoint);
        for (var left = seconds; left > 0f; left -= DeltaTime)
        {
            _athlete.MoveToDirection(direction, distance / seconds);
            yield return Wait.NextStep;
        }
    }

    private GkAnimationState? FindClip(SavePlan plan)
    {
        var isRight = Vector3.Dot((plan.InterceptionPoint - Position).FlattenY(), _athlete.Transform.Right) > 0f;
        var isLow = plan.Action.Outcome != ExecuteActionOutcome.Miss && plan.InterceptionPoint.Y < SavePlan.GroundHeight;
        var isBlock = plan.Action.AnimationName.Contains("Block", StringComparison.Ordinal);

        // A high ball is blocked with the chest.
        var side = isBlock && !isLow ? string.Empty : isRight ? "Right" : "Left";
        return Enum.TryParse<GkAnimationState>($"{plan.Action.AnimationName}{side}{(isLow ? "Ground" : string.Empty)}", out var clip) ? clip : null;
    }

    private void Finish(bool isBallSaved)
    {
        _isDone = true;
        _athlete.ReleaseBall();
        if (isBallSaved && _module.GetAthleteData(_athlete.ID) is { } keeper)
        {
            ExecuteAction();
            _module.SetGoalieSave(keeper.Side);
        }

        CompleteAction();
    }
}
