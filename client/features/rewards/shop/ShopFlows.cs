using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Ui.Screens;
using Client.Ui.Screens.Loading;

namespace Client.Features.Rewards.Shop;

public sealed class OpenShopFromLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public OpenShopFromLobbyFlow(BaseClient client, string entrySource)
        : base(client, entrySource, "shop")
    {
        var backFlow = new ExitShopToLobbyFlow(client);
        AddFallback(new ExitShopToLobbyFlow(client));
        AddNext(() => _shop.SetBackFlow(backFlow));
        AddNext(_lobby.CloseLobby);
        AddNext(_shop.OpenOrFail);
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: true)));
    }
}

public sealed class ExitShopToLobbyFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;

    public ExitShopToLobbyFlow(BaseClient client)
        : base(client, "lobby", "lobby")
    {
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: false)));
        AddNext(_lobby.GetLobbyScene);
        AddNext(_lobby.CreateLobby);
        AddNext(_shop.Close);
    }
}

/// <summary>
/// Loads what is for sale now into the open shop. If that fails, the shop closes: its old offers may not hold any more.
/// </summary>
public sealed class ReloadShopFlow : SequenceFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;
    [Neighbour] private readonly IMatchSummaryModule _summary = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;

    public ReloadShopFlow(BaseClient client)
        : base(client)
    {
        // Screens that have waited behind the shop go with it, and packs that were not shown yet are shown in the lobby.
        AddFallback(new ExitShopToLobbyFlow(client)
            .AddNext(() => _collection.CloseBallerScreen(clearOpenedSkinId: true))
            .AddNext(_summary.CloseMatchSummary)
            .AddNext(() => _rewards.ShowRewards()));
        AddNext(() => _loading.During("shop", "shop", _shop.OpenOrFail));
    }
}

/// <summary>To a part of the shop, behind whatever the caller covers it with, who also takes away what the player comes from.</summary>
public sealed class ShowShopFlow : SequenceFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;

    /// <param name="client">The root object.</param>
    /// <param name="backFlow">Where the shop's back button leads.</param>
    /// <param name="shopAnchor">The part of the shop that the player comes for.</param>
    public ShowShopFlow(BaseClient client, SequenceFlow backFlow, ShopAnchor shopAnchor)
        : base(client)
    {
        AddFallback(new SequenceFlow(client).AddNext(_shop.Close));
        AddNext(_shop.OpenOrFail);
        AddNext(() => _shop.SetBackFlow(backFlow));
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: true, shopAnchor)));
    }
}

/// <summary>From the shop back to the athlete who waits behind it, and to the skin that they were offered.</summary>
public sealed class HideShopFlow : ScreenFlow
{
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IBallersCollectionModule _collection = null!;

    public HideShopFlow(BaseClient client)
        : base(client, "shop", "baller_screen")
    {
        AddFallback(new ExitShopToLobbyFlow(client));
        AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: false)));
        AddNext(_collection.KeepBaller());
        AddNext(() => _collection.SetBallerScreenVisibility(isVisible: true));
        AddNext(_collection.ShowOfferAgain);
        AddNext(_shop.Close);
    }
}

internal static class ShopOpening
{
    public static async Task OpenOrFail(this IShopModule shop)
    {
        if (!await shop.Open())
        {
            throw new FlowCanceledException("Fail Load Shop Exception");
        }
    }
}
