using Client.Core.Assets;
using Client.Core.Controllers;
using Client.Core.Records;

namespace Client.Core;

/// <summary>What a module shows to its views.</summary>
public interface IModule
{
    Broadcaster Broadcaster { get; }
}

/// <summary>
/// A feature. Its constructor may only keep references: the modules after it do not exist yet. <see cref="OnInit"/> runs for every
/// module, <see cref="OnGameLoadedAndInitialised"/> once there is a session and only when the module is enabled.
/// </summary>
public abstract class BaseModule(BaseClient client) : ClientPart(client), IModule, IAppStateController
{
    protected readonly IAssetService _assetService = client.Services.Get<IAssetService>();

    public Broadcaster Broadcaster { get; } = new(client.Failures);

    public abstract bool IsModuleEnabled { get; }

    public virtual void OnInit()
    {
    }

    public Task GameLoadedAndInitialised() => IsModuleEnabled ? OnGameLoadedAndInitialised() : Task.CompletedTask;

    protected virtual Task OnGameLoadedAndInitialised() => Task.CompletedTask;
}

/// <summary>A module with a record of its own, which may also switch it off.</summary>
public abstract class BaseModule<TData>(BaseClient client) : BaseModule(client)
    where TData : BaseDataRecord
{
    protected readonly TData _moduleData = client.GetRecord<TData>();

    public override bool IsModuleEnabled => _moduleData.IsEnabled;
}
