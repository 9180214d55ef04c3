using Client.Platform;

namespace Client.Core.Lifecycle;

/// <summary>Hears from the window that the game was put away or is back.</summary>
public sealed class GBApplicationLifecycleModule : BaseSceneBehaviour<IApplicationLifecycleModuleInternal>
{
    private GameHost _host = null!;

    protected override void ManagedAwake()
    {
        _host = BaseClient.Instance!.Settings.Host;
        _host.PauseChanged += _module.OnApplicationPause;
    }

    protected override void ManagedCleanup() => _host.PauseChanged -= _module.OnApplicationPause;
}
