using Client.Core.Logging;
using Client.Platform;
using Scene;

namespace Client.Core.Controllers;

/// <summary>The client is about to start anew: listeners release what they hold outside its root.</summary>
public interface IReloadStateController
{
    void Reload();
}

/// <summary>Reaches services too. After a failure, the others are still called.</summary>
[RegisteredAs<IReloadStateController>]
public sealed class ReloadStateController(BaseClient client)
    : BaseGenericEventsController<IReloadStateController>(client.Modules), IReloadStateController
{
    private readonly InterfaceDictionary<BaseService> _services = client.Services;
    private readonly FailureLog _failures = client.Failures;

    public void Reload()
    {
        foreach (var listener in Listeners.Concat(_services.Distinct.OfType<IReloadStateController>()))
        {
            try
            {
                listener.Reload();
            }
            catch (Exception failure)
            {
                LogService.LogError($"Reload Error {failure}");
                _failures.Report($"{listener.GetType().Name}.{nameof(Reload)}", failure);

                // The old client has ended: its crash reporter does not listen any more.
                _services.Get<IFirebaseCrashlyticsService>().ReportException($"Reload Error {failure}");
            }
        }
    }
}
