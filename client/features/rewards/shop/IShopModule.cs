using Client.Core.Flows;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>Where play money buys energy and gems.</summary>
public interface IShopModule
{
    bool IsOpen { get; }

    /// <summary>Makes the shop, or brings it up to date. It is seen from <see cref="SetVisibility"/> on.</summary>
    /// <returns>Whether there is a shop to be seen.</returns>
    Task<bool> Open();

    void Close();

    void SetVisibility(ShopVisibilityEvent visibility);

    /// <summary>Puts something for sale into another screen. Nothing stands there if the store does not sell it.</summary>
    Task CreateOfferWidget(ServerWidgetData widgetData, IFlexPlaceholder placeholder);

    /// <summary>Where the shop's back button leads.</summary>
    void SetBackFlow(SequenceFlow backFlow);
}

public interface IShopModuleInternal
{
    void ExitShop();

    /// <summary>Takes in what is for sale now.</summary>
    void Restock();
}
