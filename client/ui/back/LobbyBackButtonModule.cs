/*
 * Gives screens one shared back button, whose action, visibility and corner they set through the
 * module. The module makes the view once and keeps the task; visibility and corner travel to the
 * view as broadcast events, while the action stays in the module's record. A press on either of
 * the view's two buttons comes back through UserPressedBackButton, which runs that action.
 */
using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Back;

public enum BackButtonCorner
{
    Right = 0,
    Left = 1,
}

public sealed class LobbyBackButtonData : BaseDataRecord
{
    public const string BackButtonAssetName = "LobbyBackButton";

    /// <summary>
    /// Null until SetBackButton is called; a press does nothing then.
    /// </summary>
    public Action? OnBackAction { get; set; }

    public override string GetJSONName() => "lobby_back_button";
}

[RegisteredAs<ILobbyBackButtonModule>]
public sealed class LobbyBackButtonModule(BaseClient client)
    : BaseModule<LobbyBackButtonData>(client), ILobbyBackButtonModule, ILobbyBackButtonModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    /// <summary>
    /// The task is kept, not the button, so that calls that come while it is being made wait for
    /// the same one and do not make a second.
    /// </summary>
    private Task<GBLobbyBackButtonModule>? _button;

    public void HideButton() => Broadcaster.Broadcast(new BackButtonVisibilityEvent(IsVisible: false));

    public void ShowButton() => Show().Forget();

    /// <summary>
    /// Replaces the action before it: a press runs only the one given last.
    /// </summary>
    public void SetBackButton(Action onBackAction, string fromName) => _moduleData.OnBackAction = onBackAction;

    public void SetButtonLocation(BackButtonCorner corner) => Broadcaster.Broadcast(new SetButtonLocationEvent(corner));

    public void UserPressedBackButton() => _moduleData.OnBackAction?.Invoke();

    protected override Task OnGameLoadedAndInitialised() => NeedButton();

    private async Task Show()
    {
        // The button must exist before the broadcast, or no view would be there to hear it.
        // CreateButton also ends by hiding it, so showing has to come after.
        await NeedButton();
        Broadcaster.Broadcast(new BackButtonVisibilityEvent(IsVisible: true));
    }

    /// <summary>Makes it once. One that could not be made is tried again.</summary>
    private Task NeedButton() => _button = _button is null or { IsFaulted: true } ? CreateButton() : _button;

    private async Task<GBLobbyBackButtonModule> CreateButton()
    {
        var button = await _assetService.InstantiateAsset<GBLobbyBackButtonModule>(LobbyBackButtonData.BackButtonAssetName);
        _uiCamera.SetOnUICamera(button.SceneObject);
        button.Initialize(this);
        // A new button starts out hidden, because the game's loading makes it before any screen
        // has asked for it.
        HideButton();
        return button;
    }
}

public sealed class GBLobbyBackButtonModule : BaseSceneBehaviour<ILobbyBackButtonModuleInternal>
{
    [ViewPart] private readonly SceneObject _leftCorner = null!;
    [ViewPart] private readonly SceneObject _rightCorner = null!;
    [ViewPart] private readonly Button _leftButton = null!;
    [ViewPart] private readonly Button _rightButton = null!;

    protected override void ManagedAwake()
    {
        _leftButton.Clicked += _module.UserPressedBackButton;
        _rightButton.Clicked += _module.UserPressedBackButton;
        SubscribeToEvent<BackButtonVisibilityEvent>(e => SceneObject.SetActive(e.IsVisible));
        // A defined corner switches one side on and the other off: Left turns _leftCorner on and
        // _rightCorner off. A value such as 2 is not defined and leaves both as they were.
        SubscribeToEvent<SetButtonLocationEvent>(e =>
        {
            // In no corner there would be no way back.
            if (Enum.IsDefined(e.Corner))
            {
                _leftCorner.SetActive(e.Corner == BackButtonCorner.Left);
                _rightCorner.SetActive(e.Corner == BackButtonCorner.Right);
            }
        });
    }
}
