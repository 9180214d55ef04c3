using Client.Core;
using Client.Match.Input;

namespace Client.Match.Actors;

/// <summary>Gives another athlete into the user's hands.</summary>
internal sealed class SelectionHandover(BaseClient client, AthleteActions actions, AthleteRelay relay, Broadcaster broadcaster)
{
    private readonly IPlayerActionModule _playerActions = client.Modules.Get<IPlayerActionModule>();
    private CancellationTokenSource? _selectTaskTokenSource;

    /// <param name="athleteId">Who is selected from now on.</param>
    /// <param name="delay">Seconds during which the user steers nobody.</param>
    public void Select(string athleteId, float delay)
    {
        // One that still waits would later mark somebody who is not selected any more.
        Cancel();
        if (delay > 0f)
        {
            _selectTaskTokenSource = new CancellationTokenSource();
            SelectLater(athleteId, delay, _selectTaskTokenSource.Token).Forget();
        }
        else
        {
            SelectNow(athleteId);
        }
    }

    public void Cancel()
    {
        _selectTaskTokenSource?.Cancel();
        _selectTaskTokenSource = null;
    }

    private async Task SelectLater(string athleteId, float delay, CancellationToken cancellation)
    {
        Allow(false);
        await Task.Delay(TimeSpan.FromSeconds(delay), client.Time, cancellation);
        SelectNow(athleteId);
    }

    private void SelectNow(string athleteId)
    {
        // Somebody who has begun a pass or a tackle finishes it first; a run or a rest ends for the user at once.
        var pending = actions.Get(athleteId);
        if (pending?.State is null or ActionState.None or ActionState.Idle or ActionState.Move)
        {
            if (relay.IsUsers(athleteId))
            {
                relay.Complete(athleteId, pending?.GPEAction?.Id);
            }

            broadcaster.Broadcast(new ActorSelectedEvent(athleteId));
        }

        Allow(true);
    }

    private void Allow(bool isAllowed)
    {
        _playerActions.SetMoveAllowed(isAllowed);
        _playerActions.SetInputAllowed(isAllowed);
    }
}
