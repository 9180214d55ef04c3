using Client.Core;
using Client.Match.Input;

namespace Client.Match.Actors;

/// <summary>Gives another athlete into the user's hands.</summary>
internal sealed class SelectionHandover(BaseClient client, AthleteActions actions, AthleteRelay relay, Broadcaster broadcaster)
{
    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    private readonly IPlayerActionModule _playerActionModule = client.Modules.Get<IPlayerActionModule>();

    /// <param name="athleteId">Who is selected from now on.</param>
    /// <param name="delay">Seconds during which the user steers nobody.</param>
    public void SelectTeammate(string athleteId, float delay)
    {
        // One that still waits would later mark somebody who is not selected any more.
        Cancel();
        if (delay > 0f)
        {
            _moduleData.SelectTaskTokenSource = new CancellationTokenSource();
            _moduleData.SelectTask = SelectLater(athleteId, delay, _moduleData.SelectTaskTokenSource.Token);
            _moduleData.SelectTask.Forget();
        }
        else
        {
            SelectNow(athleteId);
        }
    }

    public void Cancel()
    {
        if (_moduleData.SelectTask is { IsCompleted: false })
        {
            _moduleData.SelectTaskTokenSource.Cancel();
        }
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
        var pending = actions.GetCurrentAction(athleteId);
        if (pending?.State is null or ActionState.None or ActionState.Idle or ActionState.Move)
        {
            if (relay.IsUsers(athleteId))
            {
                relay.CompleteAction(athleteId, pending?.GPEAction?.Id);
            }

            broadcaster.Broadcast(new ActorSelectedEvent(athleteId));
        }

        Allow(true);
    }

    private void Allow(bool isAllowed)
    {
        _playerActionModule.SetMoveAllowed(isAllowed);
        _playerActionModule.SetInputAllowed(isAllowed);
    }
}
