using Client.Core;
using Client.Core.Controllers;

namespace Client.Platform;

/// <summary>Readies what analytics and crash reports stand on.</summary>
public interface IFirebaseService
{
    event Action? OnFirebaseInitialised;

    bool IsFirebaseInitialised { get; }

    /// <summary>Never fails: the game can do without.</summary>
    Task Setup();
}

/// <summary>On a desktop that is files in the player's folder, so there is nothing to wait for.</summary>
[RegisteredAs<IFirebaseService>]
public sealed class FirebaseService(BaseClient client) : BaseService(client.Services), IFirebaseService, IReloadStateController
{
    public event Action? OnFirebaseInitialised;

    public bool IsFirebaseInitialised { get; private set; }

    public Task Setup() => client.Attempt(() =>
    {
        IsFirebaseInitialised = true;
        OnFirebaseInitialised?.Invoke();
        return Task.CompletedTask;
    });

    public void Reload() => IsFirebaseInitialised = false;
}
