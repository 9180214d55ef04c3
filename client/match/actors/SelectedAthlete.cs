using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Selection;
using Scene.Objects;

namespace Client.Match.Actors;

/// <summary>Whom the user steers: how another athlete takes his place, and what the marker on the ground below him tells.</summary>
internal sealed class SelectedAthlete(BaseClient client, AthleteActions actions, AthleteRelay relay, Broadcaster broadcaster)
    : ClientPart(client)
{
    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IMatchSelectionModule _selectionModule = null!;
    [Neighbour] private readonly IPlayerActionModule _playerActionModule = null!;

    // When the game plays for the user, the marked athlete is one of many: it decides when all the others do.
    public string? ID => _selectionModule.SelectedActor?.ID is { } selected && relay.IsUsers(selected) ? selected : null;

    /// <param name="athleteId">Who is selected from now on.</param>
    /// <param name="delay">Seconds during which the user controls no athlete.</param>
    public void SelectTeammate(string athleteId, float delay)
    {
        // A selection that still waits would later mark an athlete who is not selected any more.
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

    public void SetDirectionVector(Vector2 direction) =>
        broadcaster.Broadcast(new RotateDirectionVectorEvent(ID, Turn.Towards(direction.ConvertVec2ToXZ())));

    /// <summary>The marker tells a sprint from a run, and one with the ball from one without.</summary>
    public void UpdateDirectionIndicator(ActionViewData action)
    {
        if (action.GPEAction?.ActionId is not { } actionId || action.AthleteID != ID)
        {
            return;
        }

        var type = !actionId.Contains("sprint", StringComparison.Ordinal) ? GBActorDirectionVector.Type.Default
            : _matchModule.GetBallData().HolderID == action.AthleteID ? GBActorDirectionVector.Type.SprintWithBall
            : GBActorDirectionVector.Type.Sprint;
        broadcaster.Broadcast(new SetDirectionVectorEvent(action.AthleteID, type));
    }

    private async Task SelectLater(string athleteId, float delay, CancellationToken cancellation)
    {
        Allow(false);
        await Task.Delay(TimeSpan.FromSeconds(delay), _client.Time, cancellation);
        SelectNow(athleteId);
    }

    private void SelectNow(string athleteId)
    {
        // An athlete who has begun a pass or a tackle finishes it first; a run or a rest ends for the user at once.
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
