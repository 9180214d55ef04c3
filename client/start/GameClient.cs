/*
 * Fills the client's modules, controllers and factories from RegistrationOrder, and makes two
 * links along the way: the records service gets the record state controller, and the purchase
 * service gets the server module. ManagedStart then hands over to StartGameFlow, which it gets
 * from the flow factory.
 */
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Rewards.Purchasing;
using Client.Platform;
using Client.Server;
using Scene.Objects;

namespace Client.Start;

/// <summary>The game's root object. Added to a scene, it builds the client and starts it.</summary>
public sealed class GameClient(ClientSettings settings) : BaseClient(settings)
{
    protected override void InitModules() => Fill(Modules, RegistrationOrder.Modules);

    protected override void InitControllers()
    {
        Fill(Controllers, RegistrationOrder.Controllers);
        // Has to follow Fill, which puts the controller where Get looks for it.
        Services.Get<IDataRecordsServiceSetter>().RegisterSetRecordsCallback(Controllers.Get<IDataRecordStateController>());
    }

    protected override void InitFactories()
    {
        base.InitFactories();
        Fill(Factories, RegistrationOrder.Factories);
    }

    protected override void OnRegistered(Type key)
    {
        base.OnRegistered(key);
        if (key == typeof(IServerModule))
        {
            SetupServerModule();
        }
    }

    // Services are there before any module, so this one cannot ask for it.
    private void SetupServerModule() => Services.Get<IPurchaseService>().SetServerModule(Modules.Get<IServerModule>());

    protected override void ManagedStart()
    {
        // A second GameClient removes its own scene object and returns before the base start, so
        // the start flow does not run twice.
        if (Instance is not null)
        {
            SceneObject.Destroy();
            return;
        }

        Instance = this;
        base.ManagedStart();
        Factories.Get<IFlowFactory>().Create<StartGameFlow>().Execute();
    }
}
