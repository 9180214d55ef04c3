using Client.Core;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Screens.Locks;

[RegisteredAs<IInputLockModule>]
public sealed class InputLockModule(BaseClient client) : BaseModule<InputLockData>(client), IInputLockModule, IInputLockModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public bool IsLocked => _moduleData.IsLocked;

    public void SetLock(bool isLocked)
    {
        Broadcaster.Broadcast(new SetMetaInputLockEvent(isLocked));
        _moduleData.IsLocked = isLocked;
    }

    public async Task<T> During<T>(Func<Task<T>> work)
    {
        if (IsLocked)
        {
            // Whoever has locked frees the player.
            return await work();
        }

        SetLock(isLocked: true);
        try
        {
            return await work();
        }
        finally
        {
            SetLock(isLocked: false);
        }
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        var view = await _assetService.InstantiateAsset<GBInputLockModule>(InputLockData.InputLockRoot);
        _uiCamera.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
        SetLock(isLocked: false);
    }
}
