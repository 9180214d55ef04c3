using Client.Core;
using Client.Core.Controllers;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Menu;
using Newtonsoft.Json;

namespace Client.Match.Presentation.Overlay;

public enum OverlayPage
{
    None = 0,
    Offense = 1,
    Defense = 2,
}

public sealed record ShowOverlayPageEvent(OverlayPage Page);

public sealed record CloseOverlayEvent;

public sealed class OverlayData : BaseDataRecord
{
    public const string MatchOverlayAssetName = "Match Overlay";

    /// <summary>In seconds.</summary>
    [JsonProperty("help_blink_duration")]
    public float HelpBlinkDuration { get; private set; }

    /// <summary>Whether the player has asked for help in this match.</summary>
    public bool HasBeenShown { get; set; }

    public override string GetJSONName() => "overlay";
}

/// <summary>Turns the pages of the help. When it is closed for the first time, it shows the button that opens it again.</summary>
[RegisteredAs<IOverlayModule>]
public sealed class OverlayModule(BaseClient client)
    : BaseModule<OverlayData>(client), IOverlayModule, IOverlayModuleInternal, IMatchUIVisibilityController, IMatchStateController
{
    private IUICameraModule _cameras = null!;
    private IMatchSettingsModule _menu = null!;
    private OverlayPage _page;
    private bool _isHelpButtonKnown;

    public override void OnInit()
    {
        _cameras = _client.Modules.Get<IUICameraModule>();
        _menu = _client.Modules.Get<IMatchSettingsModule>();
    }

    public async Task CreateOverlay()
    {
        var view = await _assetService.InstantiateAsset<GBMatchOverlay>(OverlayData.MatchOverlayAssetName);
        _cameras.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
        (_isHelpButtonKnown, _moduleData.HasBeenShown) = (false, false);
        ShowPage(OverlayPage.None);
    }

    public void ShowOverlay()
    {
        _moduleData.HasBeenShown = true;
        UpdateOverlay();
    }

    public void UpdateOverlay()
    {
        var next = _page == OverlayPage.Defense ? OverlayPage.None : _page + 1;
        ShowPage(next);
        if (next == OverlayPage.None)
        {
            PointToHelpButton();
        }
    }

    public void ShowPage(OverlayPage page)
    {
        _page = page;
        Broadcaster.Broadcast(new ShowOverlayPageEvent(page));
    }

    public void OnShowMatchUI()
    {
        if (_moduleData.HasBeenShown)
        {
            _menu.SetHelpVisibility(true);
        }
    }

    public void OnHideMatchUI() => _menu.SetHelpVisibility(false);

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchEnd)
        {
            Broadcaster.Broadcast(new CloseOverlayEvent());
        }

        return Task.CompletedTask;
    }

    private void PointToHelpButton()
    {
        if (!_isHelpButtonKnown)
        {
            _isHelpButtonKnown = true;
            _menu.SetHelpVisibility(true);
            _menu.ShowHintOnHelp(_moduleData.HelpBlinkDuration);
        }
    }
}
