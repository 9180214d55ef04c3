using Client.Core;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Screens.Back;

[RegisteredAs<ILobbyBackButtonModule>]
public sealed class LobbyBackButtonModule(BaseClient client)
    : BaseModule<LobbyBackButtonData>(client), ILobbyBackButtonModule, ILobbyBackButtonModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    private Task<GBLobbyBackButtonModule>? _button;

    public void HideButton() => Broadcaster.Broadcast(new BackButtonVisibilityEvent(IsVisible: false));

    public void ShowButton() => Show().Forget();

    public void SetBackButton(Action onBackAction) => _moduleData.OnBackAction = onBackAction;

    public void SetButtonLocation(BackButtonCorner corner) => Broadcaster.Broadcast(new SetButtonLocationEvent(corner));

    public void UserPressedBackButton() => _moduleData.OnBackAction?.Invoke();

    protected override Task OnGameLoadedAndInitialised() => NeedButton();

    private async Task Show()
    {
        await NeedButton();
        Broadcaster.Broadcast(new BackButtonVisibilityEvent(IsVisible: true));
    }

    /// <summary>Makes it once. One that could not be made is tried again.</summary>
    private Task NeedButton() => _button = _button is null or { IsFaulted: true } ? CreateButton() : _button;

    private async Task<GBLobbyBackButtonModule> CreateButton()
    {
        var button = await _assetService.InstantiateAsset<GBLobbyBackButtonModule>(LobbyBackButtonData.BackButtonAssetName);
        button.Initialize(this);
        _uiCamera.SetOnUICamera(button.Canvas, button.SceneObject);
        HideButton();
        return button;
    }
}
