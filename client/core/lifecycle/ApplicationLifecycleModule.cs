/*
 * Passes the host's pause and resume signals on to the lifecycle controller. After loading, the
 * module creates a world object with a GBApplicationLifecycleModule, which subscribes
 * OnApplicationPause to the host's PauseChanged event and unsubscribes in its cleanup. The module
 * keeps no pause state of its own.
 */
using Client.Core.Controllers;
using Client.Core.Records;

namespace Client.Core.Lifecycle;

public interface IApplicationLifecycleModule;

public interface IApplicationLifecycleModuleInternal
{
    void OnApplicationPause(bool pauseStatus);
}

public sealed class ApplicationLifecycleData : BaseDataRecord
{
    public const string ApplicationQuitMonitorAssetName = "GBApplicationLifecycleMonitorModule";

    public override string GetJSONName() => "application_lifecycle_monitor";
}

/// <summary>Tells all modules when the game is set aside and taken up again.</summary>
[RegisteredAs<IApplicationLifecycleModule>]
public sealed class ApplicationLifecycleModule(BaseClient client)
    : BaseModule<ApplicationLifecycleData>(client), IApplicationLifecycleModule, IApplicationLifecycleModuleInternal
{
    [Neighbour] private readonly IApplicationLifecycleController _applicationLifecycleController = null!;

    /// <summary>
    /// The flag goes through unchanged, and the controller is called directly within the host's
    /// event.
    /// </summary>
    public void OnApplicationPause(bool pauseStatus) => _applicationLifecycleController.OnApplicationPause(pauseStatus);

    protected override Task OnGameLoadedAndInitialised()
    {
        var monitor = _client.World.Create(ApplicationLifecycleData.ApplicationQuitMonitorAssetName);
        // Handing over this module gives the component the target of its subscription, so no
        // signal arrives from the host before this step.
        monitor.AddComponent<GBApplicationLifecycleModule>().Initialize(this);
        return Task.CompletedTask;
    }
}
