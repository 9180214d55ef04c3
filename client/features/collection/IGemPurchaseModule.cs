using Client.Features.Shop;
using Client.Server;
using Client.Ui.Widgets;

namespace Client.Features.Collection;

/// <summary>What gems buy in the collection.</summary>
public interface IGemPurchaseModule
{
    bool HasEnoughGems(int gemPrice);

    /// <summary>Brings somebody into the team, if the player agrees.</summary>
    /// <param name="templateId">Who it is.</param>
    /// <param name="price">In gems.</param>
    /// <param name="actions">What the server offers; the first one counts.</param>
    /// <returns>Whether the athlete now belongs to the player.</returns>
    Task<bool> BuyBaller(string templateId, int price, IReadOnlyList<CallToAction>? actions);

    /// <summary>
    /// Spends gems. Where there are too few, nothing is bought, and the player sees how to get more. Whether something has been bought is
    /// to be seen from how things stand afterwards: an answer may be lost on its way.
    /// </summary>
    /// <param name="price">In gems.</param>
    /// <param name="actions">What the server offers; the first one counts.</param>
    /// <param name="type">What lies behind the popup that comes when there are too few.</param>
    /// <returns>False when the player has been told already why nothing was bought.</returns>
    Task<bool> Pay(int price, IReadOnlyList<CallToAction>? actions, NotEnoughGemsPopupType type);
}

public interface IGemPurchaseModuleInternal
{
    /// <summary>Leads there from the screen behind the popup.</summary>
    void OpenShop(ShopAnchor room);

    Task ShowAthlete(string templateId, int viewId);

    Task ShowOffer(ServerWidgetData offer, IFlexPlaceholder placeholder);
}
