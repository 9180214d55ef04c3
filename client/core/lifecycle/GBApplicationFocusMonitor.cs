using Client.Platform;

namespace Client.Core.Lifecycle;

/// <summary>Hears from the window that it gained or lost the focus.</summary>
public sealed class GBApplicationFocusMonitor : BaseSceneBehaviour<IApplicationFocusMonitorModuleInternal>
{
    private GameHost _host = null!;

    protected override void ManagedAwake()
    {
        _host = BaseClient.Instance!.Settings.Host;
        _host.FocusChanged += _module.SignalApplicationFocus;
    }

    protected override void ManagedCleanup() => _host.FocusChanged -= _module.SignalApplicationFocus;
}
