using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby.Identity;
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
    [Neighbour] private readonly IPlayerIdentityModule _identity = null!;

    public async Task Setup()
    {
        var view = await _assetService.InstantiateAsset<GBMatchScore>(MatchScoreData.MatchScoreAssetName);
        view.Initialize(this);
        await GiveFlagToRivals();
        view.ShowTeams(
            Sign(TeamSide.Home, _identity.PlayerName, _identity.HomeFlagSprite),
            Sign(TeamSide.Away, _teams.Away?.TeamName, _identity.AwayFlagSprite));
        _uiCamera.SetOnUICamera(view.SceneObject);
        Show(isVisible: false);

        TeamSign Sign(TeamSide side, string? name, string flag) =>
            new(name ?? "Visitors", flag, _teams.GetTeamColorForCurrentId(side));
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

    /// <summary>Those who come without one get any, and keep it on every screen of this match.</summary>
    private async Task GiveFlagToRivals()
    {
        if (_teams.Away is { } rivals)
        {
            rivals.FlagSignature = await _identity.GetAwayFlagSprite(rivals.FlagSignature ?? string.Empty) ?? _identity.AwayFlagSprite;
        }
    }

    private void Show(bool isVisible) => Broadcaster.Broadcast(new SetMatchUIVisibilityEvent(isVisible));
}
