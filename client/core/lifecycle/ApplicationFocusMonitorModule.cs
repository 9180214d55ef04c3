/*
 * Passes changes of the window's focus on to the focus controller. Once the game has loaded, the
 * module creates an object in the world and attaches a GBApplicationFocusMonitor to it. That
 * component subscribes SignalApplicationFocus to the host's FocusChanged event, and the module
 * forwards each signal to the controller.
 */
using Client.Core.Controllers;
using Client.Core.Records;

namespace Client.Core.Lifecycle;

public interface IApplicationFocusMonitorModule;

public interface IApplicationFocusMonitorModuleInternal
{
    void SignalApplicationFocus(bool hasFocus);
}

public sealed class ApplicationFocusMonitorData : BaseDataRecord
{
    public const string JsonName = "application_focus_monitor";
    public const string ApplicationFocusMonitorAssetName = "GBApplicationFocusMonitor";

    public override string GetJSONName() => JsonName;
}

/// <summary>Tells all modules when the window gains or loses the player's attention.</summary>
[RegisteredAs<IApplicationFocusMonitorModule>]
public sealed class ApplicationFocusMonitorModule(BaseClient client)
    : BaseModule<ApplicationFocusMonitorData>(client), IApplicationFocusMonitorModule, IApplicationFocusMonitorModuleInternal
{
    /// <summary>
    /// No constructor sets this, and null! only quiets the compiler; it has to be filled before the
    /// first signal arrives.
    /// </summary>
    [Neighbour] private readonly IApplicationFocusController _applicationFocusController = null!;

    public void SignalApplicationFocus(bool hasFocus) => _applicationFocusController.OnApplicationFocus(hasFocus);

    protected override Task OnGameLoadedAndInitialised()
    {
        var monitor = _client.World.Create(ApplicationFocusMonitorData.ApplicationFocusMonitorAssetName);
        // The component calls back through the internal interface, so it needs this module before
        // it can subscribe.
        monitor.AddComponent<GBApplicationFocusMonitor>().Initialize(this);
        return Task.CompletedTask;
    }
}
