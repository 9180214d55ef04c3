using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Rewards.Shop;

/// <summary>Told how every purchase in the shop goes.</summary>
public interface IShopPurchaseController
{
    /// <summary>What was bought comes up next: whatever has offered it can go.</summary>
    void OnPurchasePaid()
    {
    }

    /// <summary>The player has seen what was bought.</summary>
    void OnPurchaseSuccess();

    void OnPurchaseFail()
    {
    }
}

[RegisteredAs<IShopPurchaseController>]
public sealed class ShopPurchaseController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IShopPurchaseController>(modules), IShopPurchaseController
{
    public void OnPurchasePaid() => CallEach(module => module.OnPurchasePaid());

    public void OnPurchaseSuccess() => CallEach(module => module.OnPurchaseSuccess());

    public void OnPurchaseFail() => CallEach(module => module.OnPurchaseFail());
}
