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
        _moduleData.Locks.Clear();
        if (isLocked)
        {
            _moduleData.Locks.Add(this);
        }

        Tell();
    }

    public async Task<T> During<T>(Func<Task<T>> work)
    {
        _moduleData.Locks.Add(work);
        Tell();
        try
        {
            return await work();
        }
        finally
        {
            _moduleData.Locks.Remove(work);
            Tell();
        }
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        var view = await _assetService.InstantiateAsset<GBInputLockModule>(InputLockData.InputLockRoot);
        _uiCamera.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
        Tell();
    }

    private void Tell() => Broadcaster.Broadcast(new SetMetaInputLockEvent(IsLocked));
}
