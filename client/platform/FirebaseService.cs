using Client.Core;
using Client.Core.Controllers;

namespace Client.Platform;

/// <summary>Readies what analytics, crash reports and push messages stand on.</summary>
public interface IFirebaseService
{
    event Action? OnFirebaseInitialised;

    bool IsFirebaseInitialised { get; }

    Task Setup();
}

/// <summary>On a desktop all three are files in the player's folder, so there is nothing to wait for.</summary>
[RegisteredAs<IFirebaseService>]
public sealed class FirebaseService(InterfaceDictionary<BaseService> services)
    : BaseService(services), IFirebaseService, IReloadStateController
{
    public event Action? OnFirebaseInitialised;

    public bool IsFirebaseInitialised { get; private set; }

    public Task Setup()
    {
        IsFirebaseInitialised = true;
        OnFirebaseInitialised?.Invoke();
        return Task.CompletedTask;
    }

    public void Reload() => IsFirebaseInitialised = false;
}
