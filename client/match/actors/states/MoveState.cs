using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Bridge;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>
/// Runs to where the athlete decided to go or the stick points. A pass or a shot breaks a run off at once; everything else waits until the
/// athlete has arrived or something new is to be done.
/// </summary>
public sealed class MoveState : BaseAthleteState
{
    private const int Points = 2;
    private const int SkillPoints = 6;
    private const float PickUpDistance = 1f;
    private const float StopDuration = 0.25f;
    private const string ForwardAnimation = "Forward";

    private PickupBallCondition _shouldPickupBall = null!;
    private MoveDirections _directions = null!;
    private MoveDecision _decision = null!;
    private MoveTurns _turns = null!;
    private MoveStateParameters? _moveStateParameters;
    private StateActionData? _currentData;
    private TypeOfMovement _currentTypeOfMovement = TypeOfMovement.None;
    private Behavior _currentBehavior;
    private Guid _toldAction;

    /// <summary>Where the feet run, as the body looks.</summary>
    internal enum MoveDirection
    {
        Forward = 0,
        Back = 1,
        Left = 2,
        Right = 3,
        Undecided = 4,
    }

    internal enum Behavior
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

    /// <summary>The parts of a turn in the middle of a run.</summary>
    internal enum ForwardToForwardState
    {
        Move = 0,
        RotateAndMove = 1,
        Rotate = 3,
    }

    public override ActionState State => ActionState.Move;

    protected override bool CanTransitionToSelf => false;

    private StateActionData? PendingMove => Pending is { State: ActionState.Move } action ? action : null;

    private bool CanChangeBehavior =>
        _currentBehavior is not (Behavior.ForwardToForward or Behavior.BackToForward) && PendingMove is not null;

    public override int EnterPoints()
    {
        if (PendingMove is not { } action || (_module.IsKickOffState && !action.OverrideConditions))
        {
            return 0;
        }

        if (_currentData is not null
            && Vector3.Distance(_athlete.Transform.Position, _currentData.TargetPosition) < AthleteMotion.ArrivalDistance)
        {
            CompleteAction();
            return 0;
        }

        // A ball that lies there is worth more than the rest of a skill.
        return action.GPEAction.IsSkill() && !_shouldPickupBall.IsTrue() ? SkillPoints : Points;
    }

    public override bool CanExit() => _canExit || Pending?.State is ActionState.Kick or ActionState.Pass;

    // The engine hears of each action once, also when it is led elsewhere or goes on after a break: it would refuse a skill the second time.
    protected override bool HasIntent() => Pending?.Guid != _toldAction;

    protected override void OnStateInit()
    {
        _shouldPickupBall = new PickupBallCondition(_athlete, _ball, _module, PickUpDistance);
        _directions = new MoveDirections(_athlete);
        _decision = new MoveDecision(_athlete, _module, _directions);
        _turns = new MoveTurns(_athlete, _module, _directions);
    }

    protected override void OnEnterInternal()
    {
        // The way out stays open once a first run has been finished: a loose ball or an opponent close by may draw the athlete out of it.
        _toldAction = _cachedStateActionData!.Guid;
        _moveStateParameters = Pending?.Parameters as MoveStateParameters;
        if (HasBall)
        {
            _ball.AllowCheckForGoals(_module.IsGoalAllowed(_athlete.ID));
        }

        if (PendingMove is { } action)
        {
            StartBehavior(DecideBehavior(action, action));
        }
    }

    protected override void UpdateInternal()
    {
        if (PendingMove is not { } action || _shouldPickupBall.IsTrue())
        {
            _canExit = true;
            return;
        }

        if (_moveStateParameters is null)
        {
            ForceExit();
            return;
        }

        if (CanChangeBehavior && (_currentBehavior == Behavior.Undecided || DestinationChangeRequested(action) || MoveTypeChangeRequested(action)))
        {
            StartBehavior(DecideBehavior(action, _currentData));
        }
        else if (!ReferenceEquals(action, _currentData) && !DestinationChangeRequested(action) && !IsStopRequested(action))
        {
            SetCurrentData(action);
        }

        UpdateBehavior();
    }

    protected override void OnExitInternal()
    {
        _athlete.SetTrailEnabled(false);
        _moveStateParameters = null;

        // One run leads into the other: who plays the ball out of them goes on as fast as he ran last.
        Context.PreviousStateData = _currentData ?? Context.PreviousStateData;
        _currentData = null;
        _currentBehavior = Behavior.Undecided;
        _directions.Forget();
        _currentTypeOfMovement = TypeOfMovement.None;
        AllowSteering(true);
    }

    private static bool IsStopRequested(StateActionData requested) =>
        requested.GPEAction?.Id.Contains("stop", StringComparison.Ordinal) == true;

    private bool DestinationChangeRequested(StateActionData requested) => requested.To != _currentData?.To;

    private bool MoveTypeChangeRequested(StateActionData requested) =>
        (requested.Parameters as MoveStateParameters)?.MovementType != _moveStateParameters!.MovementType;

    private Behavior DecideBehavior(StateActionData requested, StateActionData? current)
    {
        var behavior = _decision.DecideBehavior(requested, current, _moveStateParameters);
        if (behavior == Behavior.Stop)
        {
            // What is completed in the end is the stop, not the run before it.
            _cachedStateActionData = requested;
        }

        return behavior;
    }

    private void StartBehavior(Behavior behavior)
    {
        if (!CanChangeBehavior)
        {
            return;
        }

        if (_currentBehavior == Behavior.Undecided && behavior is Behavior.MoveForward or Behavior.Move4Directions)
        {
            ShowMovement();
        }

        switch (behavior)
        {
            case Behavior.MoveForward:
                StartMoveForward();
                break;
            case Behavior.ForwardToForward:
                StartRoutine(WaitForForwardToForward());
                break;
            case Behavior.BackToForward:
                StartRoutine(WaitForBackToForward());
                break;
            case Behavior.Exhausted when HasBall:
                StartMoveForward();
                break;
            default:
                Start4Directions();
                break;
        }

        _currentBehavior = behavior;
        if (behavior == Behavior.Stop)
        {
            StartRoutine(WaitForStop());
        }
    }

    private void Start4Directions()
    {
        SetCurrentData(Pending);
        if (_currentTypeOfMovement != _moveStateParameters?.MovementType)
        {
            ShowMovement();
        }
    }

    private void StartMoveForward()
    {
        Start4Directions();
        _directions.SetDirection(MoveDirection.Forward);
    }

    /// <summary>A movement is shown by the trigger that is called like it, and a skill by its own.</summary>
    private void ShowMovement()
    {
        if (_moveStateParameters is { } parameters)
        {
            _currentTypeOfMovement = parameters.MovementType;
            _athlete.SetSkillTrigger(parameters.SkillTrigger, State, parameters.MovementType.ToString());
        }
    }

    private void SetCurrentData(StateActionData? data)
    {
        if (data is not { State: ActionState.Move })
        {
            return;
        }

        _currentData = data;
        _moveStateParameters = data.Parameters as MoveStateParameters;
        _athlete.SetTrailEnabled(_moveStateParameters?.MovementType == TypeOfMovement.Sprint);
        if (data.Guid != _toldAction)
        {
            _toldAction = data.Guid;
            ActionOutcome = _module.ExecuteIntent(data, State);
        }
    }

    private void UpdateBehavior()
    {
        if (_moveStateParameters is not { } parameters || _currentData is not { } data)
        {
            return;
        }

        switch (_currentBehavior)
        {
            case Behavior.MoveForward:
            case Behavior.Exhausted when HasBall:
                UpdateMoveForward(parameters, data);
                break;
            case Behavior.Move4Directions:
            case Behavior.Exhausted:
                UpdateMove4Directions(parameters, data, isTurning: true);
                break;
            case Behavior.Stop:
                UpdateMove4Directions(parameters, data, isTurning: false);
                break;
            case Behavior.ForwardToForward:
                _turns.UpdateForwardToForward(parameters, data.TargetPosition, HasBall);
                break;
            case Behavior.BackToForward:
                _turns.UpdateBackToForward(parameters, data.TargetPosition, (Pending ?? data).TargetPosition, HasBall);
                break;
            default:
                break;
        }
    }

    private void UpdateMoveForward(MoveStateParameters parameters, StateActionData data)
    {
        if (!CompleteIfArrived(data))
        {
            var direction = _athlete.GetDirectionTo(data.TargetPosition);
            _athlete.MoveToDirection(direction, parameters.GetMoveSpeed(HasBall));
            _athlete.RotateTo(direction, parameters.AthleteRotationSpeed);
        }
    }

    private void UpdateMove4Directions(MoveStateParameters parameters, StateActionData data, bool isTurning)
    {
        var direction = _athlete.GetDirectionTo(data.TargetPosition);
        var feet = _directions.GetDirectionType(direction);
        _athlete.MoveToDirection(direction, parameters.GetMoveSpeed(HasBall));
        if (isTurning)
        {
            _athlete.RotateTowardsBall(parameters.AthleteRotationSpeed);
        }

        _directions.SetDirection(feet);
        CompleteIfArrived(data);
    }

    private bool CompleteIfArrived(StateActionData data)
    {
        if (_athlete.DistanceTo(data.TargetPosition) >= AthleteMotion.ArrivalDistance)
        {
            return false;
        }

        if (PendingMove is not null)
        {
            CompleteAction();
        }

        _canExit = true;
        return true;
    }

    private IEnumerator<Wait> WaitForForwardToForward()
    {
        AllowSteering(false);
        var degrees = _currentData is { } last && PendingMove is { } next ? _decision.GetTurn(last, next) : 0f;
        yield return Wait.For(_turns.ForwardToForward(HasBall, degrees, () => SetCurrentData(Pending)));
        if (PendingMove is not null)
        {
            DecideAnew();
            AllowSteering(true);
        }
    }

    private IEnumerator<Wait> WaitForBackToForward()
    {
        yield return Wait.For(_turns.BackToForward());
        _currentBehavior = Behavior.Undecided;
        _directions.SetDirection(MoveDirection.Forward);
        DecideAnew();
    }

    private IEnumerator<Wait> WaitForStop()
    {
        if (_currentTypeOfMovement != TypeOfMovement.Walk)
        {
            yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(ForwardAnimation));
        }

        yield return Wait.Seconds(StopDuration);
        _directions.Clear();
        CompleteAction();
    }

    private void DecideAnew()
    {
        _currentBehavior = Behavior.Undecided;
        if (PendingMove is { } action)
        {
            StartBehavior(DecideBehavior(action, action));
        }
    }
}
