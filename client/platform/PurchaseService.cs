using Client.Core;
using Client.Server;

namespace Client.Platform;

/// <summary>The client's road to the store.</summary>
public interface IPurchaseService
{
    /// <summary>Given by the root as soon as there is a server module.</summary>
    void SetServerModule(IServerModule serverModule);

    /// <summary>Finishes a purchase that was paid for and never delivered.</summary>
    Task RecoverIfNeeded();
}

/// <summary>The store of this computer: nothing can be bought with money here, so nothing is ever left to recover.</summary>
[RegisteredAs<IPurchaseService>]
public sealed class PurchaseService(InterfaceDictionary<BaseService> services) : BaseService(services), IPurchaseService
{
    public IServerModule? ServerModule { get; private set; }

    public void SetServerModule(IServerModule serverModule) => ServerModule = serverModule;

    public Task RecoverIfNeeded() => Task.CompletedTask;
}
