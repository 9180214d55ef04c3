/*
 * Holds the current stage of the match and announces changes to listening modules, awaiting each
 * before the next. Modules can also ask for the stage through IMatchStateProvider.
 */
using Scene;

namespace Client.Core.Controllers;

/// <summary>The stages of a match as the client's modules see it.</summary>
public enum MatchState
{
    None = 0,
    MatchInit = 1,
    MatchStart = 2,
    MatchEnd = 9,
    MatchCutscene = 10,
    MatchCompleted = 11,
}

public interface IMatchStateController
{
    Task OnMatchStateChanged(MatchState state);
}

public interface IMatchStateProvider
{
    bool IsInState(MatchState state);
}

[RegisteredAs<IMatchStateController>]
[RegisteredAs<IMatchStateProvider>]
public sealed class MatchStateController(BaseClient client)
    : BaseGenericEventsController<IMatchStateController>(client.Modules), IMatchStateController, IMatchStateProvider
{
    private readonly FailureLog _failures = client.Failures;
    private MatchState _currentState;

    public bool IsInState(MatchState state) => state == _currentState;

    /// <summary>One listener after another; none of them can keep the match from going on.</summary>
    public async Task OnMatchStateChanged(MatchState state)
    {
        // A repeated state is not announced again. The field starts as None, so a first call with
        // None does nothing either.
        if (state == _currentState)
        {
            return;
        }

        // Set before the loop, so that a listener asking IsInState while being told already gets
        // the new state.
        _currentState = state;
        foreach (var listener in Listeners)
        {
            try
            {
                // Awaited inside the try, so that a failure after the listener's first wait is
                // caught too.
                await listener.OnMatchStateChanged(state);
            }
            catch (Exception failure)
            {
                _failures.Report($"{listener.GetType().Name} in {state}", failure);
            }
        }
    }
}
