using Client.Core.Assets;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Platform;
using Client.Core.Start;
using Client.Server;
using Scene.Objects;

namespace Client.Core;

/// <summary>The game's root object. Added to a scene, it builds the client and starts it.</summary>
public sealed class GameClient(ClientSettings settings) : BaseClient(settings)
{
    // Of its thread, not of the program: tests play many games at once, each on a thread of its own.
    [ThreadStatic]
    private static BaseClient? _instance;

    /// <summary>The running root, for what is created by a scene and not by a module.</summary>
    public static BaseClient? Instance => _instance.IsAlive() ? _instance : null;

    protected override void InitModules() => Fill(Modules, RegistrationOrder.Modules);

    protected override void InitControllers()
    {
        Fill(Controllers, RegistrationOrder.Controllers);
        Services.Get<IDataRecordsServiceSetter>().RegisterSetRecordsCallback(Controllers.Get<IDataRecordStateController>());
    }

    protected override void InitFactories()
    {
        base.InitFactories();
        Fill(Factories, RegistrationOrder.Factories);
    }

    protected override void OnRegistered(Type key)
    {
        if (key == typeof(ISerializerService) && Services.Get<IAssetService>() is AssetServiceDecorator assets)
        {
            assets.Init(Services.Get<ISerializerService>());
        }
        else if (key == typeof(IServerModule))
        {
            Services.Get<IPurchaseService>().SetServerModule(Modules.Get<IServerModule>());
        }
    }

    protected override void ManagedStart()
    {
        if (Instance != null)
        {
            SceneObject.Destroy();
            return;
        }

        _instance = this;
        base.ManagedStart();
        Factories.Get<IFlowFactory>().Create<StartGameFlow>().Execute();
    }
}
