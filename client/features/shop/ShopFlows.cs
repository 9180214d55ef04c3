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

    public OpenShopFromLobbyFlow(BaseClient client, string entrySource)
        : base(client, entrySource, "shop")
    {
        AddNeeded(_shop.Open);
        AddNext(() => _shop.SetBackFlow(_flows.Create<CloseShopToLobbyFlow>()));
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class CloseShopToLobbyFlow : ToLobbyFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;

    public CloseShopToLobbyFlow(BaseClient client)
        : base(client, "shop") => AddNext(_shop.Close);
}
