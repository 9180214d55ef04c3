using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Bridge;
using Scene.Objects;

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

    // So much farther off the ball may be for whoever watches it already: on the border nobody turns to and fro.
    private const int ExtraTiles = 3;

    private const string NitroSound = "nitro";
    private const string StopTrigger = "Stop";
    private const string RotateTrigger = "Rotate";
    private const string RotateMode = "ForwardToForwardMode";
    private const string ForwardToForwardAnimation = "Forward To Forward";
    private const string BackToForwardTrigger = "BackToForward";
    private const string BackToForwardAnimation = "Back To Forward";
    private const float Backwards = 180f;
    private const float AheadAngle = 45f;

    private StateActionData? _currentData;
    private MoveStateParameters? _parameters;
    private Behavior _currentBehavior;
    private Guid _lastIntent;
    private string? _shownRun;
    private Vector3 _heading;
    private float _speed;
    private bool _isWatchingBall;
    private double _stopTime;

    private enum Behavior
    {
        Undecided,
        MoveForward,
        Move4Directions,

        /// <summary>Turns round in the middle of a run.</summary>
        ForwardToForward,

        /// <summary>Has run backwards and turns to where it goes.</summary>
        BackToForward,
        Stop,
    }

    public override ActionState State => ActionState.Move;

    // One action follows the other without a break.
    public override bool IsOver => false;

    private bool HasTrail => _parameters?.MovementType == TypeOfMovement.Sprint;

    private bool IsNitro => _parameters?.MovementType == TypeOfMovement.Nitro;

    private bool HasArrived => _currentBehavior != Behavior.Stop
        && _currentData is { } data
        && ReferenceEquals(data, Pending)
        && (_parameters == null || _athlete.DistanceTo(data.TargetPosition) < AthleteMotion.ArrivalDistance);

    private bool CanChangeBehavior => _currentBehavior is not (Behavior.ForwardToForward or Behavior.BackToForward);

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
        _currentBehavior = Behavior.Undecided;
        if (HasBall)
        {
            _ball.AllowCheckForGoals(_module.IsGoalAllowed(_athlete.ID));
        }

        if (_cachedStateActionData is { State: ActionState.Move } action)
        {
            ChangeBehavior(action);
        }
    }

    protected override void UpdateInternal()
    {
        if (HasArrived)
        {
            // Whatever comes next begins in this step: a run from one place to another does not halt between them.
            CompleteAction();
        }

        if (Pending is not { State: ActionState.Move } action)
        {
            return;
        }

        if (!ReferenceEquals(action, _currentData) && CanChangeBehavior)
        {
            if (HasIntent())
            {
                ActionOutcome = _module.ExecuteIntent(action, State);
            }

            ChangeBehavior(action);
        }

        UpdateBehavior();
    }

    protected override void OnExitInternal()
    {
        SetCurrentData(data: null);
        if (!CanChangeBehavior)
        {
            AllowSteering(true);
        }
    }

    private void ChangeBehavior(StateActionData action)
    {
        var behavior = DecideBehavior(action);
        if (behavior == Behavior.Stop)
        {
            // It slows down as it has run.
            _currentData = _cachedStateActionData = action;
            _stopTime = _currentBehavior == Behavior.Stop ? _stopTime : Now;
        }
        else
        {
            SetCurrentData(action);
        }

        _currentBehavior = behavior;
        if (behavior == Behavior.ForwardToForward)
        {
            _athlete.Animator.SetFloat(RotateMode, HasBall ? 1f : 0f);
            StartRoutine(WaitForTurn(RotateTrigger, ForwardToForwardAnimation));
        }
        else if (behavior == Behavior.BackToForward)
        {
            StartRoutine(WaitForTurn(BackToForwardTrigger, BackToForwardAnimation));
        }
    }

    private Behavior DecideBehavior(StateActionData action)
    {
        if (action.GPEAction?.ActionId == MatchActorsData.StopActionId)
        {
            return Behavior.Stop;
        }

        if (action.Parameters is MoveStateParameters { HasDirectionTransition: true } parameters)
        {
            var direction = _athlete.DirectionTo(action.TargetPosition);
            if (ShouldDoBackToForward(direction))
            {
                return Behavior.BackToForward;
            }

            if (ShouldDoForwardToForward(direction, parameters.ForwardRotationMinAngle))
            {
                return Behavior.ForwardToForward;
            }
        }

        return Behavior.MoveForward;
    }

    private bool ShouldDoBackToForward(Vector3 direction) =>
        _currentBehavior == Behavior.Move4Directions
        && _athlete.RunAngle == Backwards
        && Math.Abs(_athlete.AngleTo(direction)) <= AheadAngle;

    private bool ShouldDoForwardToForward(Vector3 direction, float minAngle) =>
        _currentBehavior == Behavior.MoveForward && Math.Abs(AthleteMotion.AngleBetween(_heading, direction)) >= minAngle;

    /// <summary>What is completed in the end is the last action, not the one with which the run began.</summary>
    private void SetCurrentData(StateActionData? data)
    {
        var (hadTrail, wasNitro) = (HasTrail, IsNitro);
        _currentData = data;
        _parameters = data?.Parameters as MoveStateParameters;
        if (data != null)
        {
            _cachedStateActionData = data;
            _lastIntent = data.Guid;
        }

        if (hadTrail != HasTrail)
        {
            _athlete.SetTrailEnabled(HasTrail);
        }

        if (IsNitro && !wasNitro)
        {
            _module.PlaySound(NitroSound);
        }
    }

    private void UpdateBehavior()
    {
        if (_currentBehavior == Behavior.Stop)
        {
            UpdateStop((float)(Now - _stopTime) + DeltaTime);
            return;
        }

        if (_parameters is not { } parameters)
        {
            return;
        }

        _heading = _athlete.DirectionTo(_currentData!.TargetPosition);
        _speed = parameters.GetSpeed(HasBall);
        if (CanChangeBehavior)
        {
            // The ball moves, too: whoever has come close to it keeps it in view until it is well away.
            _isWatchingBall = ShouldDo4Directions(parameters);
            _currentBehavior = _isWatchingBall ? Behavior.Move4Directions : Behavior.MoveForward;
        }

        if (_currentBehavior == Behavior.ForwardToForward)
        {
            UpdateForwardToForward(parameters);
        }
        else
        {
            UpdateRun(parameters);
        }
    }

    private void UpdateRun(MoveStateParameters parameters)
    {
        _athlete.MoveToDirection(_heading, _speed);
        var look = _currentBehavior == Behavior.Move4Directions ? _athlete.DirectionTo(_ball.Transform.Position) : _heading;
        _athlete.TurnOnTheRun(_heading, look, parameters.AthleteRotationSpeed);
        if (CanChangeBehavior)
        {
            Show(RunAnimations.Of(parameters.MovementType, HasBall), parameters.SkillTrigger);
        }
    }

    /// <summary>With the ball an athlete runs a bend, without it it turns on the spot.</summary>
    private void UpdateForwardToForward(MoveStateParameters parameters)
    {
        _athlete.TurnTo(_heading, parameters.AthleteRotationSpeed);
        if (HasBall)
        {
            _athlete.MoveToDirection(_heading, _speed);
        }
    }

    private void UpdateStop(float seconds)
    {
        if (_speed == 0f || seconds >= StopDuration)
        {
            CompleteAction();
            return;
        }

        _athlete.MoveToDirection(_heading, _speed * (1f - (seconds / StopDuration)));
        if (!HasBall)
        {
            Show(StopTrigger);
        }
    }

    private IEnumerator<Wait> WaitForTurn(string trigger, string animation)
    {
        AllowSteering(false);
        Show(trigger);
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(animation));
        _currentBehavior = Behavior.Undecided;
        AllowSteering(true);
    }

    private void AllowSteering(bool isAllowed)
    {
        if (IsSelected)
        {
            _module.AllowPlayerMove(isAllowed);
        }
    }

    // Whoever the user steers looks where the stick points.
    private bool ShouldDo4Directions(MoveStateParameters parameters) =>
        parameters.IsLookAtBall
        && !HasBall
        && !IsSelected
        && _athlete.DistanceTo(_ball.Transform.Position)
            <= (parameters.MaxTiles + (_isWatchingBall ? ExtraTiles : 0)) * _module.GetDistanceBetweenTiles();

    private void Show(string run, ActionSkillTrigger skill = ActionSkillTrigger.Default)
    {
        if (_shownRun != run)
        {
            _shownRun = run;
            _athlete.SetSkillTrigger(skill, State, run);
        }
    }
}
