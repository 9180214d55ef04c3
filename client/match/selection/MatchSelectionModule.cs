using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Field;

namespace Client.Match.Selection;

[RegisteredAs<IMatchSelectionModule>]
public sealed class MatchSelectionModule(BaseClient client)
    : BaseModule<MatchSelectionData>(client),
        IMatchSelectionModule,
        IMatchSelectionModuleInternal,
        IGPEEventsController,
        IMatchUIVisibilityController,
        IMatchStateController
{
    // Near the ball counts most, near the own goal half as much: the user should get an athlete who can still help.
    private const float HomeGoalWeight = 0.5f;

    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IMatchActorsModule _actors = null!;
    [Neighbour] private readonly IFieldModule _field = null!;
    private TeamSide _currentBallPossession;
    private bool _areMarksShown;
    private bool _isTimeUp;

    public AthleteModel? SelectedActor =>
        _moduleData.SelectedActorId.IsNullOrEmpty() ? null : _match.GetAthleteData(_moduleData.SelectedActorId);

    public bool HasBall => SelectedActor is { } athlete && _match.GetBallData().HolderID == athlete.ID;

    private Vector2Int BallTile => _match.GetBallData().Cords;

    private AthleteModel? BallHolder => _match.GetBallData().HolderID is { } holder ? _match.GetAthleteData(holder) : null;

    /// <summary>The user's athletes without the goalkeeper.</summary>
    private IEnumerable<AthleteModel> Outfielders =>
        _match.GetAthletesData().Where(athlete => athlete is { Side: TeamSide.Home, Role: not AthleteRole.Goalkeeper });

    public void SelectClosestToBall()
    {
        var ball = BallTile.ToVector2();
        var closest = Outfielders.MinBy(athlete => athlete.Cords.ToVector2().SqrDistance(ball))
            ?? _match.GetAthletesData().First(athlete => athlete.Side == TeamSide.Home);
        Select(closest.ID);

        // Play begins anew: who had the ball before does not count any more.
        _currentBallPossession = BallHolder?.Side ?? _currentBallPossession;
    }

    public void Select(string athleteId) => Select(athleteId, delay: 0f);

    public void SetAutoSelectionEnabled(bool isEnabled) => _moduleData.AutoSelectionEnabled = isEnabled;

    public void Setup() =>
        _client.World.Create("MatchSelectionTicker").AddComponent<GBSelectionUpdateTicker>().Initialize(this);

    public void Switch(bool isAutomatic)
    {
        if (_isTimeUp
            || SelectedActor is not { } current
            || GetOptimalPlayerIDToSwitch() is not { } targetId
            || _match.GetAthleteData(targetId) is not { } target)
        {
            return;
        }

        // An automatic switch needs an athlete who is nearer to the ball.
        if (isAutomatic && target.Cords.DistanceAbs(BallTile) >= current.Cords.DistanceAbs(BallTile))
        {
            return;
        }

        Select(targetId, isAutomatic ? _moduleData.SelectDelay : 0f);
        _match.SwitchPlayers(targetId);
    }

    public void OnEventReceived(GPEEventData eventData)
    {
        if (!_moduleData.AutoSelectionEnabled
            || !_match.IsFreePlay
            || eventData.Type != GPEeventType.BallPossessionChanged
            || BallHolder is not { } holder)
        {
            return;
        }

        _currentBallPossession = holder.Side;
        if (holder.Side == TeamSide.Home)
        {
            Select(holder.ID, _moduleData.SelectDelay);
        }
        else
        {
            _actors.DeselectOpponents();
            MarkOpponent();
        }
    }

    public void UpdateNextSwitchTarget()
    {
        var target = !_areMarksShown || _currentBallPossession == TeamSide.Home ? null : GetOptimalPlayerIDToSwitch();
        if (target != _moduleData.NextSwitchTargetActorId)
        {
            _moduleData.NextSwitchTargetActorId = target;
            _actors.ShowNextSelectionTarget(target);
        }
    }

    public void OnShowMatchUI()
    {
        _areMarksShown = true;
        if (SelectedActor is { } selected)
        {
            // Whoever is about to play the ball is not selected anew, but marked.
            _actors.DeselectAll(selected.ID);
            _actors.SelectTeammate(selected.ID, delay: 0f);
        }

        MarkOpponent();
    }

    // A ball may still change hands after the whistle: then no athlete is marked any more.
    public void OnHideMatchUI()
    {
        _areMarksShown = false;
        _actors.DeselectAll();
        UpdateNextSwitchTarget();
    }

    public Task OnMatchStateChanged(MatchState state)
    {
        _isTimeUp = state is MatchState.MatchEnd or MatchState.MatchCutscene;
        if (state == MatchState.MatchCompleted)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }

        return Task.CompletedTask;
    }

    private void Select(string athleteId, float delay)
    {
        if (_isTimeUp)
        {
            // The ball may still change hands: there is no athlete left to steer.
            return;
        }

        _moduleData.SelectedActorId = athleteId;
        _actors.DeselectAll(athleteId);
        MarkOpponent();
        _actors.SelectTeammate(athleteId, delay);
    }

    private void MarkOpponent()
    {
        if (_areMarksShown && BallHolder is { Side: TeamSide.Away } opponent)
        {
            _actors.SelectOpponent(opponent.ID);
        }
    }

    private string? GetOptimalPlayerIDToSwitch()
    {
        var (ball, goal) = (BallTile, _field.GetClosestTileToPosition(_field.GetFieldAnchor(FieldAnchorType.HomeGoal).Position));
        return Outfielders
            .Where(athlete => athlete.ID != _moduleData.SelectedActorId)
            .MinBy(athlete => athlete.Cords.DistanceAbs(ball) + (HomeGoalWeight * athlete.Cords.DistanceAbs(goal)))?.ID;
    }
}
