using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>
/// Runs to where the athlete decided to go or the stick points. A new direction holds from the next step on, and everything else that the
/// athlete is to do breaks the run off at once.
/// </summary>
public sealed class MoveState : BaseAthleteState
{
    private const int Points = 2;
    private const int SkillPoints = 6;

    /// <summary>Seconds from letting go of the stick to standing.</summary>
    private const float StopDuration = 0.15f;

    private const string StopTrigger = "Stop";
    private const float QuarterTurn = 90f;

    // More than half a quarter, so that feet do not change their mind on the border.
    private const float SideTolerance = 55f;

    private StateActionData? _currentData;
    private MoveStateParameters? _parameters;
    private Guid _lastIntent;
    private string? _shownRun;
    private Vector3 _direction;
    private float _speed;
    private float _side;
    private float? _stopSeconds;

    public override ActionState State => ActionState.Move;

    private bool IsSprinting => _parameters?.MovementType == TypeOfMovement.Sprint;

    // One action follows the other without a break.
    public override bool IsOver => false;

    public override int EnterPoints()
    {
        if (Pending is not { State: ActionState.Move } action || (_module.IsKickOffState && !action.OverrideConditions))
        {
            return 0;
        }

        return action.GPEAction.IsSkill() ? SkillPoints : Points;
    }

    public override bool CanExit() => true;

    // A skill that is steered into another direction remains the same skill.
    protected override bool HasIntent() => Pending?.Guid != _lastIntent;

    // The pitch is the athlete's, whatever the engine thinks of the way.
    protected override bool AllowedToFail() => true;

    protected override void OnEnterInternal()
    {
        _speed = 0f;
        _shownRun = null;
        if (HasBall)
        {
            _ball.AllowCheckForGoals(_module.IsGoalAllowed(_athlete.ID));
        }

        if (_cachedStateActionData is { State: ActionState.Move } action)
        {
            Follow(action);
        }
    }

    protected override void UpdateInternal()
    {
        if (Pending is not { State: ActionState.Move } action)
        {
            return;
        }

        if (!ReferenceEquals(action, _currentData))
        {
            if (HasIntent())
            {
                ActionOutcome = _module.ExecuteIntent(action, State);
            }

            Follow(action);
        }

        if (_stopSeconds is { } seconds)
        {
            SlowDown(seconds + DeltaTime);
        }
        else if (_athlete.DistanceTo(action.TargetPosition) < AthleteMotion.ArrivalDistance || _parameters == null)
        {
            CompleteAction();
        }
        else
        {
            Run(action.TargetPosition, _parameters);
        }
    }

    protected override void OnExitInternal()
    {
        if (IsSprinting)
        {
            _athlete.SetTrailEnabled(false);
        }

        _currentData = null;
        _parameters = null;
        _stopSeconds = null;
    }

    /// <summary>What is completed in the end is the last action, not the one with which the run began.</summary>
    private void Follow(StateActionData action)
    {
        _currentData = _cachedStateActionData = action;
        _lastIntent = action.Guid;
        if (action.GPEAction?.ActionId == MatchActorsData.StopActionId)
        {
            _stopSeconds ??= 0f;
            return;
        }

        var wasSprinting = IsSprinting;
        _parameters = action.Parameters as MoveStateParameters;
        _stopSeconds = null;
        if (wasSprinting != IsSprinting)
        {
            _athlete.SetTrailEnabled(IsSprinting);
        }
    }

    private void Run(Vector3 target, MoveStateParameters parameters)
    {
        var hasBall = HasBall;
        _direction = _athlete.DirectionTo(target);
        _speed = hasBall ? parameters.AthleteSpeedWithBall : parameters.AthleteSpeedWithoutBall;
        _athlete.MoveToDirection(_direction, _speed);

        var watchesBall = !hasBall && WatchesBall(parameters);
        _athlete.TurnTo(watchesBall ? _athlete.DirectionTo(_ball.Transform.Position) : _direction, parameters.AthleteRotationSpeed);
        ShowSide(watchesBall ? _athlete.AngleTo(_direction) : 0f);
        Show(RunAnimations.Of(parameters.MovementType, hasBall));
    }

    // Whoever the user steers looks where the stick points.
    private bool WatchesBall(MoveStateParameters parameters) =>
        parameters.LookType == MoveLookType.AtBall
        && !IsSelected
        && _athlete.DistanceTo(_ball.Transform.Position) <= parameters.MaxTiles * _module.GetDistanceBetweenTiles();

    private void ShowSide(float angle)
    {
        if (Math.Abs(angle - _side) > SideTolerance && Math.Abs(angle - _side) < 360f - SideTolerance)
        {
            _side = MathF.Round(angle / QuarterTurn) * QuarterTurn;
            _athlete.SetDirectionAngle(_side);
        }
    }

    private void Show(string run)
    {
        if (_shownRun != run)
        {
            _shownRun = run;
            _athlete.SetAnimatorTrigger(run);
        }
    }

    private void SlowDown(float seconds)
    {
        _stopSeconds = seconds;
        if (_speed == 0f || seconds >= StopDuration)
        {
            CompleteAction();
            return;
        }

        _athlete.MoveToDirection(_direction, _speed * (1f - (seconds / StopDuration)));
        if (!HasBall)
        {
            Show(StopTrigger);
        }
    }
}
