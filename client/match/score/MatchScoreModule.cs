using Client.Core;
using Client.Core.Controllers;
using Client.Match.Bridge;
using Client.Match.Presentation.Cameras;
using Client.Match.Teams;

namespace Client.Match.Score;

/// <summary>Shows the engine's score over the pitch. It keeps no score of its own.</summary>
[RegisteredAs<IMatchScoreModule>]
public sealed class MatchScoreModule(BaseClient client)
    : BaseModule<MatchScoreData>(client), IMatchScoreModule, IMatchScoreModuleInternal, IMatchStateController, IMatchUIVisibilityController
{
    private readonly MatchTeamsData _teams = client.GetRecord<MatchTeamsData>();
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IMatchModule _match = null!;

    public async Task Setup()
    {
        var view = await _uiCamera.CreateScreen<GBMatchScore>(MatchScoreData.MatchScoreAssetName, this);
        view.ShowColors(
            _teams.GetTeamColorForCurrentId(TeamSide.Home).UIPrimaryColor,
            _teams.GetTeamColorForCurrentId(TeamSide.Away).UIPrimaryColor);
        Show(isVisible: false);
    }

    public void UpdateScore() => Broadcaster.Broadcast(new MatchScoreChangedEvent($"{_match.HomeScore} - {_match.AwayScore}"));

    public void SetVisible(bool isVisible)
    {
        Show(isVisible);
        if (isVisible)
        {
            UpdateScore();
        }
    }

    public void AllowToShow(bool isAllowed) => _moduleData.AllowedToShow = isAllowed;

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchCutscene)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
        }

        return Task.CompletedTask;
    }

    public void OnShowMatchUI()
    {
        if (_moduleData.AllowedToShow)
        {
            Show(isVisible: true);
        }
    }

    public void OnHideMatchUI() => Show(isVisible: false);

    private void Show(bool isVisible) => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(isVisible));
}
