using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Bridge;
using Engine.Board;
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
    private const float AheadAngle = 45f;

    private StateActionData? _currentData;
    private MoveStateParameters? _moveStateParameters;
    private Behavior _currentBehavior;
    private Guid _lastIntent;
    private string? _shownRun;
    private Vector3 _heading;
    private float _speed;
    private bool _isWatchingBall;
    private double _stopTime;

    private enum Behavior
    {
        Undecided = 0,
        MoveForward = 1,

        /// <summary>Keeps the ball in view: the feet run forwards, sideways or backwards.</summary>
        Move4Directions = 2,

        /// <summary>Turns round in the middle of a run.</summary>
        ForwardToForward = 3,

        /// <summary>Has run backwards and turns to where it goes.</summary>
        BackToForward = 4,
        Stop = 5,
        Exhausted = 6,
    }

    public override ActionState State => ActionState.Move;

    // One action follows the other without a break.
    public override bool IsOver => false;

    private bool HasTrail => _moveStateParameters?.MovementType == TypeOfMovement.Sprint;

    private bool IsNitro => _moveStateParameters?.MovementType == TypeOfMovement.Nitro;

    private bool HasArrived => _currentBehavior != Behavior.Stop
        && _currentData is { } data
        && ReferenceEquals(data, Pending)
        && (_moveStateParameters == null || _athlete.DistanceTo(data.TargetPosition) < AthleteMotion.ArrivalDistance);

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
            StartBehavior(DecideBehavior(action), action);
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

    private static bool ShouldDoStop(StateActionData action) => action.GPEAction?.ActionId == MatchActorsData.StopActionId;

    // A tired athlete's skill looks like the skill.
    private static bool ShouldDoExhausted(StateActionData action) =>
        action.GPEAction is { } run && run.Gestures.Contains(AthleteGestureType.Exhausted) && !run.IsSkill();

    private void ChangeBehavior(StateActionData action)
    {
        if (HasIntent())
        {
            ActionOutcome = _module.ExecuteIntent(action, State);
        }

        StartBehavior(DecideBehavior(action), action);
    }

    private Behavior DecideBehavior(StateActionData action) =>
        ShouldDoExhausted(action) ? Behavior.Exhausted
        : ShouldDoStop(action) ? Behavior.Stop
        : ShouldDoBackToForward(action) ? Behavior.BackToForward
        : ShouldDoForwardToForward(action) ? Behavior.ForwardToForward
        : Behavior.MoveForward;

    private bool ShouldDoBackToForward(StateActionData action) =>
        _currentBehavior == Behavior.Move4Directions
        && _moveStateParameters?.HasDirectionTransition == true
        && _athlete.Direction == MoveDirection.Back
        && Math.Abs(_athlete.AngleTo(_athlete.GetDirectionTo(action.TargetPosition))) <= AheadAngle;

    private bool ShouldDoForwardToForward(StateActionData action) =>
        _currentBehavior == Behavior.MoveForward
        && _moveStateParameters is { HasDirectionTransition: true } parameters
        && Math.Abs(AthleteMotion.AngleBetween(_heading, _athlete.GetDirectionTo(action.TargetPosition))) >= parameters.ForwardRotationMinAngle;

    private void StartBehavior(Behavior behavior, StateActionData action)
    {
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
            StartForwardToForward();
        }
        else if (behavior == Behavior.BackToForward)
        {
            StartBackToForward();
        }
    }

    private void StartForwardToForward()
    {
        _athlete.Animator.SetFloat(RotateMode, HasBall ? 1f : 0f);
        StartRoutine(WaitForTurn(RotateTrigger, ForwardToForwardAnimation));
    }

    private void StartBackToForward() => StartRoutine(WaitForTurn(BackToForwardTrigger, BackToForwardAnimation));

    /// <summary>What is completed in the end is the last action, not the one with which the run began.</summary>
    private void SetCurrentData(StateActionData? data)
    {
        var (hadTrail, wasNitro) = (HasTrail, IsNitro);
        _currentData = data;
        _moveStateParameters = data?.Parameters as MoveStateParameters;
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

        if (_moveStateParameters is not { } parameters)
        {
            return;
        }

        _heading = _athlete.GetDirectionTo(_currentData!.TargetPosition);
        _speed = parameters.GetMoveSpeed(HasBall);
        if (CanChangeBehavior && _currentBehavior != Behavior.Exhausted)
        {
            // The ball moves, too: whoever has come close to it keeps it in view until it is well away.
            _currentBehavior = ShouldDo4Directions(parameters) ? Behavior.Move4Directions : Behavior.MoveForward;
        }

        switch (_currentBehavior)
        {
            case Behavior.Move4Directions:
                UpdateMove4Directions(parameters);
                break;
            case Behavior.ForwardToForward:
                UpdateForwardToForward(parameters);
                break;
            case Behavior.Exhausted:
                UpdateExhausted(parameters);
                break;
            default:
                UpdateMoveForward(parameters);
                break;
        }
    }

    private void UpdateMoveForward(MoveStateParameters parameters) => Run(parameters, isWatchingBall: false);

    private void UpdateMove4Directions(MoveStateParameters parameters) => Run(parameters, isWatchingBall: true);

    /// <summary>Whoever is tired keeps the ball in view from wherever it is.</summary>
    private void UpdateExhausted(MoveStateParameters parameters) => Run(parameters, isWatchingBall: !HasBall && !IsSelected);

    private void Run(MoveStateParameters parameters, bool isWatchingBall)
    {
        _isWatchingBall = isWatchingBall;
        _athlete.MoveToDirection(_heading, _speed);
        var look = isWatchingBall ? _athlete.GetDirectionTo(_ball.Transform.Position) : _heading;
        _athlete.TurnOnTheRun(_heading, look, parameters.AthleteRotationSpeed);
        if (CanChangeBehavior)
        {
            Show(RunAnimations.GetAnimationTrigger(parameters.MovementType, HasBall), parameters.SkillTrigger);
        }
    }

    /// <summary>With the ball an athlete runs a bend, without it it turns on the spot.</summary>
    private void UpdateForwardToForward(MoveStateParameters parameters)
    {
        _athlete.RotateTo(_heading, parameters.AthleteRotationSpeed);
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
