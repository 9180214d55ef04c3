using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Scene.Objects;
using Scene.Time;

namespace Client.Match.Actors.States;

/// <summary>
/// One thing that an athlete can do. The athlete asks all of its states how much they want to run and lets the keenest one, as soon as
/// the current one may end. A state begins its action's intent when it is entered, and its action at the moment of contact.
/// </summary>
public abstract class BaseAthleteState
{
    protected IMatchActorsModuleInternal _module = null!;
    protected IExternalStateProvider _states = null!;
    protected IAthleteStateProvider _athlete = null!;
    protected GBMatchBallActor _ball = null!;
    protected StateActionData? _cachedStateActionData;
    protected bool _canExit;
    private bool _isCompleted;
    private readonly List<Routine> _routines = [];
    private IMatchActorRoutinesHandler _routinesHandler = null!;
    private bool _hasBegun;

    public abstract ActionState State { get; }

    /// <summary>Whether the state is the athlete's current one.</summary>
    public bool StateActive { get; private set; }

    /// <summary>What came of the last intent. A state may also decide it by itself.</summary>
    public ExecuteActionOutcome ActionIntentOutcome { get; protected set; }

    public ExecuteActionOutcome ActionOutcome { get; protected set; }

    /// <summary>While a state is being entered, it still holds the context of the last time.</summary>
    public StateContext Context { get; set; } = new();

    /// <summary>
    /// Whether the state has done what it was entered for. When it is the keenest once more, it begins anew: after the decision for a
    /// second tackle in a row, or after a refusal, the athlete would otherwise stand there for good.
    /// </summary>
    public bool IsOver => _isCompleted && (CanTransitionToSelf || IsGivenUp);

    /// <summary>Whether its action was refused, or something in it has failed: nothing holds the athlete in it.</summary>
    public bool IsGivenUp => !_hasBegun;

    /// <summary>Not where one action follows the other without a break.</summary>
    protected virtual bool CanTransitionToSelf => true;

    /// <summary>For people who look at a running match.</summary>
    public string GpeActionId => StateActionData?.GPEAction?.Id ?? "N/A";

    /// <summary>What the athlete is to do, as this state sees it at this moment.</summary>
    protected virtual StateActionData? StateActionData => _module.GetActionStateData(_athlete.ID, State);

    /// <summary>What the athlete is to do next or is doing, whichever state it is meant for; nothing before a decision.</summary>
    protected StateActionData? Pending => _module.GetActionStateData(_athlete.ID, ActionState.None);

    protected bool HasBall => _module.GetAthleteWithBall() == _athlete.ID;

    /// <summary>Whether the athlete wins the ball, as the engine has decided before.</summary>
    protected bool IsWon => ActionIntentOutcome is ExecuteActionOutcome.Catch or ExecuteActionOutcome.Deflected;

    /// <summary>Whether the user steers this athlete.</summary>
    protected bool IsSelected => _module.GetSelectedAthlete() == _athlete.ID;

    /// <summary>Game time in seconds.</summary>
    protected double Now => _athlete.SceneObject.World.Time.Elapsed;

    protected float DeltaTime => _athlete.SceneObject.World.Time.DeltaTime;

    /// <summary>How much the state wants to run: 0 not at all.</summary>
    public abstract int EnterPoints();

    public virtual bool CanExit() => _canExit;

    /// <summary>Whether the state can be broken off before it has finished.</summary>
    public virtual bool CanForceExit() => true;

    public void InitStateData(
        IMatchActorsModuleInternal module,
        IAthleteStateProvider athlete,
        IMatchActorRoutinesHandler routinesHandler,
        IExternalStateProvider stateProvider)
    {
        _module = module;
        _athlete = athlete;
        _routinesHandler = routinesHandler;
        _states = stateProvider;
        _ball = athlete.Ball;
        OnStateInit();
    }

    public void OnEnter()
    {
        StateActive = true;
        _isCompleted = false;
        _hasBegun = false;
        _cachedStateActionData = StateActionData;
        ActionIntentOutcome = HasIntent() && StateActionData is { } action ? _module.ExecuteIntent(action, State) : ExecuteActionOutcome.None;

        if (ActionIntentOutcome == ExecuteActionOutcome.Failed && !AllowedToFail())
        {
            CompleteAction();
            return;
        }

        _hasBegun = true;
        OnEnterInternal();
    }

    /// <summary>Once a step while the state is the current one. A state whose intent was refused has nothing to go on with.</summary>
    public void Tick()
    {
        if (_routines.Exists(routine => routine.HasFailed))
        {
            Abandon();
        }

        if (_hasBegun)
        {
            UpdateInternal();
        }
    }

    public void OnExit()
    {
        StateActive = false;
        Context.PreviousStateData = _cachedStateActionData;
        StopRoutines();
        _athlete.ResetAnimatorTriggers();

        // The next action may be called like this one, when both are to stand still. It must not go with it.
        var isReplaced = Pending is { GPEAction.Id.Length: > 0 } next && !ReferenceEquals(next, _cachedStateActionData);
        if (!_isCompleted && !isReplaced && _cachedStateActionData?.State == State)
        {
            _module.RemoveAction(_athlete.ID, _cachedStateActionData.GPEAction?.Id);
        }

        OnExitInternal();
    }

    /// <summary>Opens the way out. The next update of the athlete picks the successor.</summary>
    public void ForceExit() => _canExit = true;

    /// <summary>The action that this one answers has just been carried out.</summary>
    public void SourceExecuted() => OnSourceExecuted();

    /// <summary>Ends a state that failed: whatever went wrong, its athlete must play on.</summary>
    public void Abandon()
    {
        _hasBegun = false;
        _canExit = true;
        if (!_isCompleted)
        {
            CompleteAction();
        }
    }

    protected virtual void OnStateInit()
    {
    }

    protected virtual bool HasIntent() => true;

    /// <summary>Whether the state plays on when its intent was refused.</summary>
    protected virtual bool AllowedToFail() => false;

    protected abstract void OnEnterInternal();

    protected virtual void UpdateInternal()
    {
    }

    protected virtual void OnExitInternal()
    {
    }

    protected virtual void OnSourceExecuted()
    {
    }

    protected void ExecuteAction()
    {
        if (StateActionData is { } action)
        {
            ExecuteAction(action);
        }
    }

    protected void ExecuteAction(StateActionData action) => ActionOutcome = _module.ExecuteAction(action, State);

    /// <summary>The state has finished. The athlete may have its next action when this returns.</summary>
    protected void CompleteAction()
    {
        _canExit = true;
        _isCompleted = true;
        _module.CompleteAction(_athlete.ID, _cachedStateActionData?.GPEAction?.Id);
    }

    /// <summary>
    /// What went wrong does not stop the athlete, but stands in the failure log. An action that comes too late is no failure.
    /// </summary>
    protected void ReportFailure(Exception failure)
    {
        if (failure is not GPEExecuteActionException)
        {
            _athlete.SceneObject.World.Failures.Report($"{_athlete.ID} in {State}", failure);
        }
    }

    /// <summary>While the athlete is busy, the user's stick does not move it.</summary>
    protected void AllowSteering(bool isAllowed)
    {
        if (IsSelected)
        {
            _module.AllowPlayerMove(isAllowed);
        }
    }

    protected bool HasCome(double time) => Now + GameTime.Tolerance >= time;

    /// <summary>Starts work that ends with the state.</summary>
    protected void StartRoutine(IEnumerator<Wait> steps) => _routines.Add(_routinesHandler.StartRoutine(steps));

    protected void StopRoutines()
    {
        _routines.ForEach(_routinesHandler.StopRoutine);
        _routines.Clear();
    }
}
