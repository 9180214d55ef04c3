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
    private const string NitroSound = "nitro";

    private const string ForwardBool = "Forward";
    private const string BackBool = "Back";
    private const string RightBool = "Right";
    private const string LeftBool = "Left";
    private const string RotateTrigger = "Rotate";
    private const string RotateMode = "ForwardToForwardMode";
    private const string ForwardToForwardAnimation = "Forward To Forward";
    private const string BackToForwardTrigger = "BackToForward";
    private const string BackToForwardAnimation = "Back To Forward";
    private const string ForwardAnimation = "Forward";

    private static readonly string[] DirectionBools = [ForwardBool, BackBool, LeftBool, RightBool];

    private PickupBallCondition _shouldPickupBall = null!;
    private MoveStateParameters? _moveStateParameters;
    private StateActionData? _currentData;
    private MoveDirection _currentDirection = MoveDirection.Undecided;
    private TypeOfMovement _currentTypeOfMovement = TypeOfMovement.None;
    private Behavior _currentBehavior;
    private ForwardToForwardState _forwardToForwardState;
    private bool _hasIntent;

    /// <summary>Where the feet run, as the body looks.</summary>
    private enum MoveDirection
    {
        Forward = 0,
        Back = 1,
        Left = 2,
        Right = 3,
        Undecided = 4,
    }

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

    /// <summary>The parts of a turn in the middle of a run.</summary>
    private enum ForwardToForwardState
    {
        Move = 0,
        RotateAndMove = 1,
        Rotate = 3,
    }

    public override ActionState State => ActionState.Move;

    // One action follows the other without a break.
    public override bool IsOver => false;

    private StateActionData? PendingMove => Pending is { State: ActionState.Move } action ? action : null;

    private bool CanChangeBehavior =>
        _currentBehavior is not (Behavior.ForwardToForward or Behavior.BackToForward) && PendingMove != null;

    public override int EnterPoints()
    {
        if (PendingMove is not { } action || (_module.IsKickOffState && !action.OverrideConditions))
        {
            return 0;
        }

        if (_currentData != null
            && Vector3.Distance(_athlete.Transform.Position, _currentData.TargetPosition) < AthleteMotion.ArrivalDistance)
        {
            if (!_isCompleted)
            {
                CompleteAction();
            }

            return 0;
        }

        return action.GPEAction.IsSkill() ? SkillPoints : Points;
    }

    public override bool CanExit() => _canExit || Pending?.State is ActionState.Kick or ActionState.Pass;

    // A skill that goes on after a break remains the same skill.
    protected override bool HasIntent() =>
        !(Context.PreviousStateData?.GPEAction is { } last && last.IsSkill() && last.Id == Pending?.GPEAction?.Id);

    protected override void OnStateInit() => _shouldPickupBall = new PickupBallCondition(_athlete, _ball, _module, PickUpDistance);

    protected override void OnEnterInternal()
    {
        // The way out stays open once a first run has been finished: a loose ball or an opponent close by may draw the athlete out of it.
        _hasIntent = HasIntent();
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

        if (_moveStateParameters == null)
        {
            ForceExit();
            return;
        }

        if (CanChangeBehavior && (_currentBehavior == Behavior.Undecided || DestinationChangeRequested(action) || MoveTypeChangeRequested(action)))
        {
            ChangeBehavior(action);
        }
        else if (!ReferenceEquals(action, _currentData) && !DestinationChangeRequested(action) && !IsStopRequested(action))
        {
            // The same action may be led elsewhere: that is no news for the engine.
            ExecuteMoveIntent(action.Guid == _currentData!.Guid ? null : action);
            SetCurrentData(action);
        }

        UpdateBehavior();
    }

    protected override void OnExitInternal()
    {
        _athlete.SetTrailEnabled(false);
        _moveStateParameters = null;
        _currentData = null;
        _currentBehavior = Behavior.Undecided;
        _currentDirection = MoveDirection.Undecided;
        _currentTypeOfMovement = TypeOfMovement.None;
        AllowSteering(true);
    }

    private static bool ShouldDoExhausted(StateActionData requested) =>
        requested.GPEAction?.Id.Contains("exhausted", StringComparison.Ordinal) == true;

    private static bool IsStopRequested(StateActionData requested) =>
        requested.GPEAction?.Id.Contains("stop", StringComparison.Ordinal) == true;

    private bool DestinationChangeRequested(StateActionData requested) => requested.To != _currentData?.To;

    private bool MoveTypeChangeRequested(StateActionData requested) =>
        (requested.Parameters as MoveStateParameters)?.MovementType != _moveStateParameters!.MovementType;

    private void ChangeBehavior(StateActionData requested)
    {
        ExecuteMoveIntent(requested);
        StartBehavior(DecideBehavior(requested, _currentData));
    }

    private void ExecuteMoveIntent(StateActionData? action)
    {
        if (action != null && !IsStopRequested(action) && _hasIntent)
        {
            ActionOutcome = _module.ExecuteIntent(action, State);
        }
    }

    private Behavior DecideBehavior(StateActionData requested, StateActionData? current) =>
        ShouldDoExhausted(requested) ? Behavior.Exhausted
        : ShouldDoStop(requested) ? Behavior.Stop
        : ShouldDoBackToForward(requested, current) ? Behavior.BackToForward
        : ShouldDo4Directions(requested) ? Behavior.Move4Directions
        : ShouldDoForwardToForward(requested, current) ? Behavior.ForwardToForward
        : ShouldMoveForward(requested) ? Behavior.MoveForward
        : Behavior.Undecided;

    /// <summary>What is completed in the end is the stop, not the run before it.</summary>
    private bool ShouldDoStop(StateActionData requested)
    {
        if (requested.GPEAction?.Id != MatchActorsData.StopActionId)
        {
            return false;
        }

        _cachedStateActionData = requested;
        return true;
    }

    private bool ShouldDoBackToForward(StateActionData requested, StateActionData? current) =>
        ShouldDo4Directions(requested)
        && current?.Parameters is MoveStateParameters { HasDirectionTransition: true }
        && _currentDirection == MoveDirection.Back
        && GetDirectionType(_athlete.GetDirectionTo(requested.TargetPosition)) == MoveDirection.Forward;

    private bool ShouldDo4Directions(StateActionData requested) =>
        !HasBall && _moveStateParameters is { IsLookAtBall: true, MaxTiles: var most } && GetTilesToBall(requested) <= most;

    private bool ShouldDoForwardToForward(StateActionData requested, StateActionData? current) =>
        current?.Parameters is MoveStateParameters { HasDirectionTransition: true, ForwardRotationMinAngle: var smallest }
        && ShouldMoveForward(current)
        && GetTurn(current, requested) >= smallest;

    private bool ShouldMoveForward(StateActionData action) =>
        HasBall || _moveStateParameters is not { IsLookAtBall: true, MaxTiles: var most } || GetTilesToBall(action) >= most;

    private float GetTurn(StateActionData from, StateActionData to) => Math.Abs(AthleteMotion.AngleBetween(
        _athlete.GetDirectionTo(from.TargetPosition), _athlete.GetDirectionTo(to.TargetPosition)));

    private int GetTilesToBall(StateActionData action) =>
        (int)MathF.Round((_module.GetClosestTileTo(_ball.Transform.Position) - action.From).ToVector2().Length());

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
                StartForwardToForward(HasBall);
                break;
            case Behavior.BackToForward:
                StartBackToForward();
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
        SetDirection(MoveDirection.Forward);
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

        var wasNitro = _currentData != null && _moveStateParameters?.MovementType == TypeOfMovement.Nitro;
        _currentData = data;
        _moveStateParameters = data.Parameters as MoveStateParameters;
        _athlete.SetTrailEnabled(_moveStateParameters?.MovementType == TypeOfMovement.Sprint);
        if (!wasNitro && _moveStateParameters?.MovementType == TypeOfMovement.Nitro)
        {
            _module.PlaySound(NitroSound);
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
                UpdateForwardToForward(parameters, data);
                break;
            case Behavior.BackToForward:
                UpdateBackToForward(parameters, data);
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
        var feet = GetDirectionType(direction);
        _athlete.MoveToDirection(direction, parameters.GetMoveSpeed(HasBall));
        if (isTurning)
        {
            _athlete.RotateTowardsBall(parameters.AthleteRotationSpeed);
        }

        SetDirection(feet);
        CompleteIfArrived(data);
    }

    private void UpdateBackToForward(MoveStateParameters parameters, StateActionData data)
    {
        _athlete.MoveToDirection(_athlete.GetDirectionTo(data.TargetPosition), parameters.GetMoveSpeed(HasBall));
        _athlete.RotateTowardsBall(parameters.AthleteRotationSpeed);
        SetDirection(GetDirectionType(_athlete.GetDirectionTo((Pending ?? data).TargetPosition)));
    }

    private void UpdateForwardToForward(MoveStateParameters parameters, StateActionData data)
    {
        var direction = _athlete.GetDirectionTo(data.TargetPosition);
        if (_forwardToForwardState != ForwardToForwardState.Move)
        {
            _athlete.RotateTo(direction, parameters.AthleteRotationSpeed);
        }

        if (_forwardToForwardState != ForwardToForwardState.Rotate)
        {
            _athlete.MoveToDirection(direction, parameters.GetMoveSpeed(HasBall));
        }
    }

    private bool CompleteIfArrived(StateActionData data)
    {
        if (_athlete.DistanceTo(data.TargetPosition) >= AthleteMotion.ArrivalDistance)
        {
            return false;
        }

        if (PendingMove != null)
        {
            CompleteAction();
        }

        _canExit = true;
        return true;
    }

    private MoveDirection GetDirectionType(Vector3 direction)
    {
        const float Quarter = 45f;

        var angle = _athlete.AngleTo(direction);
        return Math.Abs(angle) <= Quarter ? MoveDirection.Forward
            : Math.Abs(angle - 90f) <= Quarter ? MoveDirection.Right
            : Math.Abs(angle + 90f) <= Quarter ? MoveDirection.Left
            : MoveDirection.Back;
    }

    private void SetDirection(MoveDirection direction)
    {
        if (direction == MoveDirection.Forward && _currentBehavior == Behavior.BackToForward)
        {
            ClearAnimatorDirections();
            return;
        }

        _currentDirection = direction;
        if (direction != MoveDirection.Undecided && !_athlete.GetAnimatorBool(DirectionBools[(int)direction]))
        {
            ClearAnimatorDirections();
            _athlete.SetAnimatorBool(DirectionBools[(int)direction], true);
        }
    }

    private void ClearAnimatorDirections() => Array.ForEach(DirectionBools, name => _athlete.SetAnimatorBool(name, false));

    private void StartForwardToForward(bool hasBall)
    {
        const float QuarterTurn = 45f;
        const float HalfTurn = 150f;
        const int FewFrames = 3;
        const int MoreFrames = 5;

        var isQuarter = Pending is { } next && _currentData is { } last && GetTurn(last, next) is >= QuarterTurn and <= HalfTurn;
        _athlete.Animator.SetFloat(RotateMode, hasBall ? 1f : 0f);
        _athlete.SetAnimatorTrigger(RotateTrigger);
        StartRoutine(WaitForForwardToForward(hasBall, hasBall && isQuarter ? MoreFrames : FewFrames));
    }

    private void StartBackToForward()
    {
        _athlete.SetAnimatorTrigger(BackToForwardTrigger);
        StartRoutine(WaitForBackToForward());
    }

    /// <summary>With the ball an athlete runs a bend and draws the ball along, without it it turns on the spot.</summary>
    private IEnumerator<Wait> WaitForForwardToForward(bool hasBall, int turnFrames)
    {
        const int FramesBeforeTurn = 3;

        AllowSteering(false);
        _forwardToForwardState = ForwardToForwardState.Move;
        yield return _athlete.Animator.WaitForAnimationStart(ForwardToForwardAnimation);
        for (var frame = 0; frame < FramesBeforeTurn; frame++)
        {
            yield return Wait.NextStep;
        }

        _forwardToForwardState = hasBall ? ForwardToForwardState.RotateAndMove : ForwardToForwardState.Rotate;
        ExecuteMoveIntent(_currentData);
        SetCurrentData(Pending);
        for (var frame = 0; frame < turnFrames; frame++)
        {
            yield return Wait.NextStep;
        }

        if (PendingMove == null)
        {
            yield break;
        }

        if (hasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }
        else
        {
            _forwardToForwardState = ForwardToForwardState.Move;
        }

        yield return Wait.Until(() => !_athlete.Animator.IsIn(ForwardToForwardAnimation));
        DecideAnew();
        AllowSteering(true);
    }

    private IEnumerator<Wait> WaitForBackToForward()
    {
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(BackToForwardAnimation));
        _currentDirection = MoveDirection.Undecided;
        _currentBehavior = Behavior.Undecided;
        SetDirection(MoveDirection.Forward);
        ExecuteMoveIntent(_currentData);
        DecideAnew();
    }

    private IEnumerator<Wait> WaitForStop()
    {
        var delay = _moveStateParameters?.StopDelay ?? 0f;
        if (_currentTypeOfMovement != TypeOfMovement.Walk)
        {
            yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(ForwardAnimation));
        }

        yield return Wait.Seconds(delay);
        ClearAnimatorDirections();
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

    private void AllowSteering(bool isAllowed)
    {
        if (IsSelected)
        {
            _module.AllowPlayerMove(isAllowed);
        }
    }
}
