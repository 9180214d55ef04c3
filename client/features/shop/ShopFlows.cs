using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Shop;

public sealed class OpenShopFromLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public OpenShopFromLobbyFlow(BaseClient client, string entrySource, ShopRoom room)
        : base(client, entrySource, "shop")
    {
        AddNeeded(_shop.Open);
        AddNext(() => _shop.ShowRoom(room));
        AddNext(() => _shop.SetBackFlow(_flows.Create<ExitShopToLobbyFlow>()));
        AddNext(_lobby.CloseLobby);
    }
}

/// <summary>To the shop from any other screen, and back to it.</summary>
public class VisitShopFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left.</param>
    /// <param name="room">The part of the shop that the player comes for.</param>
    /// <param name="leave">Takes it away.</param>
    /// <param name="comeBack">Shows it as things stand after the shopping.</param>
    public VisitShopFlow(BaseClient client, string source, ShopRoom room, Action leave, Func<Task<bool>> comeBack)
        : base(client, source, "shop")
    {
        AddNeeded(_shop.Open);
        AddNext(() => _shop.ShowRoom(room));
        AddNext(() => _shop.SetBackFlow(new EndShopVisitFlow(client, source, comeBack)));
        AddNext(leave);
    }

    private sealed class EndShopVisitFlow(BaseClient client, string destination, Func<Task<bool>> comeBack)
        : ScreenFlow(client, "shop", destination, comeBack, client.Modules.Get<IShopModule>().EndVisit);
}

public sealed class ExitShopToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "lobby", client.Modules.Get<IShopModule>().Close);
