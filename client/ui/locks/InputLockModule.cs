using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;
using Scene.Animation;

namespace Client.Ui.Locks;

public sealed class InputLockData : BaseDataRecord
{
    public const string InputLockRoot = "InputLockRoot";

    public override string GetJSONName() => "inputLocker";
}

[RegisteredAs<IInputLockModule>]
public sealed class InputLockModule(BaseClient client) : BaseModule<InputLockData>(client), IInputLockModule, IInputLockModuleInternal
{
    // Of those who have locked and not unlocked.
    private readonly List<object> _locks = [];
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public bool IsLocked => _locks.Count > 0;

    public void SetLock(bool isLocked)
    {
        _locks.Clear();
        if (isLocked)
        {
            _locks.Add(this);
        }

        Tell();
    }

    public async Task<T> During<T>(Func<Task<T>> work)
    {
        _locks.Add(work);
        Tell();
        try
        {
            return await work();
        }
        finally
        {
            _locks.Remove(work);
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

/// <summary>Lies over every screen and catches what is pressed.</summary>
public sealed class GBInputLockModule : BaseSceneBehaviour<IInputLockModuleInternal>
{
    protected override void ManagedAwake() => SubscribeToEvent<SetMetaInputLockEvent>(e =>
    {
        var isNew = e.Enabled && !SceneObject.IsActive;
        SceneObject.SetActive(e.Enabled);
        if (isNew)
        {
            // From its beginning: what takes long shows itself.
            SceneObject.GetComponent<Animator>()?.Play("Show");
        }
    });
}
