using Client.Core;
using Scene;

namespace Client.Match.Actors.States;

/// <summary>The states of one athlete, of which exactly one runs.</summary>
internal sealed class AthleteStates(FailureLog failures, string owner)
{
    // Who is asked first wins when two want to run equally.
    private static readonly ActionState[] Order =
    [
        ActionState.SlidingTackle,
        ActionState.DefendBall,
        ActionState.Steal,
        ActionState.Tackle,
        ActionState.PickUpBall,
        ActionState.ReceivePass,
        ActionState.Pass,
        ActionState.Move,
        ActionState.MatchEnd,
        ActionState.Kick,
        ActionState.Intercept,
        ActionState.Idle,
        ActionState.GKGetReady,
        ActionState.GKSave,
    ];

    private readonly Dictionary<Type, IExternalState> _externalStates = [];
    private BaseAthleteState[] _availableStates = [];
    private bool _isUpdating;
    private bool _isUpdateDue;

    public BaseAthleteState? Current { get; private set; }

    public void Init(
        IMatchActorsModuleInternal module,
        IAthleteStateProvider athlete,
        IMatchActorRoutinesHandler routines,
        IExternalStateProvider others)
    {
        var states = ClientTypes.Concrete<BaseAthleteState>().Select(type => (BaseAthleteState)Activator.CreateInstance(type)!);
        _availableStates = [.. states.OrderBy(state => Array.IndexOf(Order, state.State))];
        foreach (var state in _availableStates)
        {
            foreach (var face in state.GetType().GetInterfaces())
            {
                if (face != typeof(IExternalState) && face.IsAssignableTo(typeof(IExternalState)))
                {
                    _externalStates.Add(face, (IExternalState)state);
                }
            }

            state.InitStateData(module, athlete, routines, others);
        }
    }

    /// <summary>The state of that kind, unless the athlete is doing something else.</summary>
    public T? Get<T>()
        where T : class, IExternalState =>
        _externalStates.GetValueOrDefault(typeof(T)) is T state && (Current == null || ReferenceEquals(Current, state)) ? state : null;

    /// <summary>Ends the current state if it can be broken off. The next update picks the successor.</summary>
    public void ForceExit()
    {
        if (Current?.CanForceExit() == true)
        {
            Current.ForceExit();
        }
    }

    /// <summary>
    /// Lets the keenest state run. A failing one is given up: its athlete must not stand there for the rest of the match.
    /// </summary>
    public void Update()
    {
        // What one athlete begins may come back to it through the others' answers. It then takes up its next state when it is done.
        if (_isUpdating)
        {
            _isUpdateDue = true;
            return;
        }

        _isUpdating = true;
        try
        {
            UpdateOnce();
            if (_isUpdateDue)
            {
                _isUpdateDue = false;
                UpdateOnce();
            }
        }
        catch (Exception failure)
        {
            failures.Report($"{owner} in {Current?.State}", failure);
            Current?.Abandon();
        }
        finally
        {
            _isUpdating = false;
            _isUpdateDue = false;
        }
    }

    private void UpdateOnce()
    {
        if (Current == null || Current.CanExit())
        {
            var best = GetBestState();
            if (best != Current || best?.IsOver == true)
            {
                Enter(best);
            }
        }

        Current?.Tick();
    }

    private BaseAthleteState? GetBestState()
    {
        var best = Current;
        var mostPoints = Current?.EnterPoints() ?? -1;
        foreach (var state in _availableStates)
        {
            if (state != Current && state.EnterPoints() is var points && points > mostPoints)
            {
                (best, mostPoints) = (state, points);
            }
        }

        return best;
    }

    private void Enter(BaseAthleteState? next)
    {
        var last = Current;
        last?.OnExit();
        Current = next;
        next?.OnEnter();
        if (last != null && next != null)
        {
            next.Context = new StateContext(last.Context);
        }
    }
}
