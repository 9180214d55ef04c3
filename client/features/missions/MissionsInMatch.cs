using Client.Core;
using Client.Core.Assets;
using Client.Core.Controllers;
using Client.Match.Presentation.Cameras;
using Client.Server;
using Client.Ui.Widgets;
using Scene.Views;

namespace Client.Features.Missions;

/// <summary>Tells during a match how it moves missions, each piece of news once.</summary>
internal sealed class MissionsInMatch(BaseClient client, MissionModule module) : ClientPart(client)
{
    private readonly MissionData _data = client.GetRecord<MissionData>();
    [Neighbour] private readonly IAssetService _assetService = null!;
    [Neighbour] private readonly IFlexibleFrameService _frames = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    private GBMissionUIRoot? _root;
    private bool _isOver;

    /// <summary>Once for all matches, so that no kick-off is held up by it.</summary>
    public async Task PrewarmMatchUI()
    {
        _root = await _uiCamera.CreateScreen<GBMissionUIRoot>(MissionData.WidgetRootName, module);
        module.Broadcaster.Broadcast(new InitMissionRootEvent(await _assetService.NeedAsset<ViewTemplate>(MissionData.ProgressWidgetName)));
    }

    /// <summary>What a match begins with is told at the kick-off.</summary>
    public void OnMatchStateChanged(MatchState state)
    {
        _root?.CanBePressed = state == MatchState.MatchStart;
        _isOver = state is MatchState.None or MatchState.MatchCutscene or MatchState.MatchCompleted;
        if (_isOver)
        {
            _data.Widgets.Clear();
        }
        else if (state == MatchState.MatchStart)
        {
            TellProgress();
        }
    }

    /// <summary>What the end of a match has moved stands in its summary. So does what the server hears of only then.</summary>
    public void OnEventCommitted(string type)
    {
        if (_isOver)
        {
            _data.Widgets.Clear();
        }
        else if (type != "match_finished")
        {
            TellProgress();
        }
    }

    private void TellProgress()
    {
        if (_data.Widgets.Count > 0)
        {
            ShowMissionProgress(_data.Widgets);
            _data.Widgets.Clear();
        }
    }

    private void ShowMissionProgress(IReadOnlyList<ServerWidgetData> widgets)
    {
        var news = widgets.Where(widget => widget.Type is "mission_prompt" or "mission_progression");
        module.Broadcaster.Broadcast(new MissionProgressEvent([.. news.Select(_frames.Map).OfType<WidgetData>()]));
    }
}
