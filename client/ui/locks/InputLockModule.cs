using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;

namespace Client.Ui.Locks;

/// <summary>Keeps the player from pressing anything while the server works on what was pressed last.</summary>
public interface IInputLockModule
{
    bool IsLocked { get; }

    /// <summary>Locks are not counted: the last word holds. <see cref="InputLockExtensions.During"/> never forgets to unlock.</summary>
    void SetLock(bool isLocked);
}

/// <summary>The view only listens.</summary>
public interface IInputLockModuleInternal;

public sealed class InputLockData : BaseDataRecord
{
    public const string InputLockRoot = "InputLockRoot";

    public bool IsLocked { get; set; }

    public override string GetJSONName() => "inputLocker";
}

public sealed record SetMetaInputLockEvent(bool Enabled);

[RegisteredAs<IInputLockModule>]
public sealed class InputLockModule(BaseClient client) : BaseModule<InputLockData>(client), IInputLockModule, IInputLockModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public bool IsLocked => _moduleData.IsLocked;

    public void SetLock(bool isLocked)
    {
        _moduleData.IsLocked = isLocked;
        Broadcaster.Broadcast(new SetMetaInputLockEvent(isLocked));
    }

    protected override async Task OnGameLoadedAndInitialised()
    {
        var view = await _assetService.InstantiateAsset<GBInputLockModule>(InputLockData.InputLockRoot);
        _uiCamera.SetOnUICamera(view.SceneObject);
        view.Initialize(this);
        SetLock(isLocked: false);
    }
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
            // At once: a second key may have come down in this very step.
            World.Layout.Run();
        }
    });
}

public static class InputLockExtensions
{
    /// <summary>Does something while nothing can be pressed. The lock goes whatever happens.</summary>
    public static async Task<T> During<T>(this IInputLockModule inputLock, Func<Task<T>> work)
    {
        inputLock.SetLock(true);
        try
        {
            return await work();
        }
        finally
        {
            inputLock.SetLock(false);
        }
    }

    /// <inheritdoc cref="During{T}"/>
    public static Task During(this IInputLockModule inputLock, Func<Task> work) => inputLock.During(async () =>
    {
        await work();
        return true;
    });
}
