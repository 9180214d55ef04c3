using Client.Core;
using Client.Core.Controllers;
using Client.Match.Input;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Menu;

namespace Client.Match.Presentation.Overlay;

/// <summary>Turns the pages of the help. When it is closed for the first time, it shows the button that opens it again.</summary>
[RegisteredAs<IOverlayModule>]
public sealed class OverlayModule(BaseClient client)
    : BaseModule<OverlayData>(client),
        IOverlayModule,
        IOverlayModuleInternal,
        IMatchInputController,
        IMatchUIVisibilityController,
        IMatchStateController
{
    [Neighbour] private readonly IMatchInputModule _input = null!;
    [Neighbour] private readonly IUICameraModule _cameras = null!;
    [Neighbour] private readonly IMatchSettingsModule _menu = null!;
    private bool _helpHidden;

    public OverlayState State { get; set; }

    public async Task CreateOverlay()
    {
        var view = await _cameras.CreateScreen<GBMatchOverlay>(OverlayData.MatchOverlayAssetName, this);
        view.Setup();
        (State, _helpHidden) = (OverlayState.Initialized, true);
    }

    public void ShowOverlay()
    {
        _moduleData.ShouldBeDisplayed = true;
        UpdateOverlay();
    }

    public void UpdateOverlay()
    {
        switch (State)
        {
            case OverlayState.Initialized or OverlayState.Hint:
                Show(OverlayViewElement.OffenseMap);
                break;
            case OverlayState.Offense:
                Hide(OverlayViewElement.OffenseMap);
                Show(OverlayViewElement.DefenseMap);
                break;
            case OverlayState.Defense:
                Hide(OverlayViewElement.DefenseMap);
                State = OverlayState.Initialized;
                PointToHelpButton();
                break;
        }
    }

    public void CloseOverlay()
    {
        if (State is OverlayState.Offense or OverlayState.Defense)
        {
            // As if it had been read to its end.
            Hide(OverlayViewElement.OffenseMap);
            State = OverlayState.Defense;
            UpdateOverlay();
        }
    }

    /// <summary>With the first pass the player has found out how it goes.</summary>
    public void OnInput(InputButtonType button)
    {
        Hide(OverlayViewElement.Curtain);
        _input.SetButtonHighlight(InputButtonType.Pass, ButtonHighlightType.None);
    }

    public void OnShowMatchUI()
    {
        if (_moduleData.ShouldBeDisplayed)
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
            _moduleData.ShouldBeDisplayed = false;
        }

        return Task.CompletedTask;
    }

    private void PointToHelpButton()
    {
        if (_helpHidden)
        {
            _helpHidden = false;
            _menu.SetHelpVisibility(true);
            _menu.ShowHintOnHelp(_moduleData.HelpBlinkDuration);
            Show(OverlayViewElement.ButtonHints);
        }
    }

    private void Show(OverlayViewElement element) => Broadcaster.Broadcast(new UpdateOverlayViewEvent(element, Visible: true));

    private void Hide(OverlayViewElement element) => Broadcaster.Broadcast(new UpdateOverlayViewEvent(element, Visible: false));
}
