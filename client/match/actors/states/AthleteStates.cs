using Client.Match.Actors.States.Challenges;
using Client.Match.Actors.States.Goalkeeper;
using Scene;

namespace Client.Match.Actors.States;

/// <summary>The states of one athlete, of which exactly one runs.</summary>
internal sealed class AthleteStates(FailureLog failures, string owner)
{
    private BaseAthleteState[] _availableStates = [];
    private IExternalState[] _externalStates = [];
    private bool _isUpdating;
    private bool _isUpdateDue;

    public BaseAthleteState? CurrentState { get; private set; }

    public void InitStates(
        IMatchActorsModuleInternal module,
        IAthleteStateProvider athlete,
        IMatchActorRoutinesHandler routines,
        IExternalStateProvider others)
    {
        // Who is asked first wins when two want to run equally.
        _availableStates =
        [
            new SlidingTackleState(),
            new DefendBallState(),
            new StealState(),
            new TackleState(),
            new PickUpBallState(),
            new PassReceiveState(),
            new PassState(),
            new MoveState(),
            new MatchEndState(),
            new KickState(),
            new InterceptState(),
            new IdleState(),
            new GKGetReadyState(),
            new GKSaveState(),
        ];
        _externalStates = [.. _availableStates.OfType<IExternalState>()];
        foreach (var state in _availableStates)
        {
            state.InitStateData(module, athlete, routines, others);
        }
    }

    /// <summary>The state of that kind, unless the athlete is doing something else.</summary>
    public T? GetState<T>()
        where T : class, IExternalState => CurrentState is null ? _externalStates.OfType<T>().FirstOrDefault() : CurrentState as T;

    /// <summary>Ends the current state if it can be broken off. The next update picks the successor.</summary>
    public void ForceExit()
    {
        if (CurrentState?.CanForceExit() == true)
        {
            CurrentState.ForceExit();
        }
    }

    /// <summary>
    /// Lets the keenest state run. A failing one is given up: its athlete must not stand there for the rest of the match.
    /// </summary>
    public void UpdateState()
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
            failures.Report($"{owner} in {CurrentState?.State}", failure);
            CurrentState?.Abandon();
        }
        finally
        {
            _isUpdating = false;
            _isUpdateDue = false;
        }
    }

    private void UpdateOnce()
    {
        if (CurrentState is null || CurrentState.IsGivenUp || CurrentState.CanExit())
        {
            var best = GetBestState();
            if (best != CurrentState || best?.IsOver == true)
            {
                Enter(best);
            }
        }

        CurrentState?.Tick();
    }

    private BaseAthleteState? GetBestState()
    {
        var best = CurrentState;
        var mostPoints = CurrentState?.EnterPoints() ?? -1;
        foreach (var state in _availableStates)
        {
            if (state != CurrentState && state.EnterPoints() is var points && points > mostPoints)
            {
                (best, mostPoints) = (state, points);
            }
        }

        return best;
    }

    private void Enter(BaseAthleteState? next)
    {
        var last = CurrentState;
        last?.OnExit();
        CurrentState = next;
        next?.OnEnter();
        if (last is not null && next is not null)
        {
            next.Context = new StateContext(last.Context);
        }
    }
}
