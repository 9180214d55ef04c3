using Client.Core;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Ui.Screens;

namespace Client.Features.Rewards.Shop;

public sealed class OpenShopFromLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public OpenShopFromLobbyFlow(BaseClient client, string entrySource, ShopAnchor shopAnchor)
        : base(client, entrySource, "shop")
    {
        AddNeeded(_shop.Open);
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: true, shopAnchor)));
        AddNext(() => _shop.SetBackFlow(_flows.Create<ExitShopToLobbyFlow>()));
        AddNext(_lobby.CloseLobby);
    }
}

public sealed class ExitShopToLobbyFlow(BaseClient client)
    : ToLobbyFlow(client, "lobby", client.Modules.Get<IShopModule>().Close);

/// <summary>Puts what is for sale now on the shelves. The player stays where they are.</summary>
public sealed class ReloadShopFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;

    public ReloadShopFlow(BaseClient client)
        : base(client, "shop", "shop")
    {
        AddNext(async () =>
        {
            if (_shop.IsOpen && !await _shop.Open())
            {
                throw new FlowCanceledException("Fail Load Shop Exception");
            }
        });
        if (client.GetRecord<ShopData>().BackFlow is { } backFlow)
        {
            // Nobody is left in front of shelves that may be wrong.
            AddFallback(backFlow);
        }
    }
}

/// <summary>To the shop from any other screen, and with <see cref="HideShopFlow"/> back to it.</summary>
public class ShowShopFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left.</param>
    /// <param name="shopAnchor">The part of the shop that the player comes for.</param>
    /// <param name="leave">Takes the screen away.</param>
    /// <param name="comeBack">Shows it as things stand after the shopping.</param>
    public ShowShopFlow(BaseClient client, string source, ShopAnchor shopAnchor, Action leave, Func<Task<bool>> comeBack)
        : base(client, source, "shop")
    {
        AddNeeded(_shop.Open);
        AddNext(() => _shop.SetBackFlow(new HideShopFlow(client, source, comeBack)));
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: true, shopAnchor)));
        AddNext(leave);
    }

    /// <param name="client">The root object.</param>
    /// <param name="source">The screen that is left.</param>
    /// <param name="shopAnchor">The part of the shop that the player comes for.</param>
    /// <param name="leave">Takes the screen away.</param>
    /// <param name="request">Asks the server how things stand after the shopping.</param>
    /// <param name="load">Shows that.</param>
    public ShowShopFlow(
        BaseClient client, string source, ShopAnchor shopAnchor, Action leave, Func<Task<bool>> request, Func<Task> load)
        : this(client, source, shopAnchor, leave, comeBack: async () =>
        {
            var isThere = await request();
            if (isThere)
            {
                await load();
            }

            return isThere;
        })
    {
    }
}

public sealed class HideShopFlow(BaseClient client, string destination, Func<Task<bool>> comeBack)
    : ScreenFlow(client, "shop", destination, comeBack, client.Modules.Get<IShopModule>().EndVisit);
