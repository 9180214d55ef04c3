namespace Client.Core;

/// <summary>Infrastructure: records, assets, storage, transport. In its constructor it may ask for the services above it.</summary>
public abstract class BaseService(InterfaceDictionary<BaseService> services)
{
    protected readonly InterfaceDictionary<BaseService> _services = services;
}
