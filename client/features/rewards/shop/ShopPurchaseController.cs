using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Rewards.Shop;

/// <summary>Told how every purchase in the shop has ended.</summary>
public interface IShopPurchaseController
{
    void OnPurchaseSuccess();

    void OnPurchaseFail()
    {
    }
}

[RegisteredAs<IShopPurchaseController>]
public sealed class ShopPurchaseController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IShopPurchaseController>(modules), IShopPurchaseController
{
    public void OnPurchaseSuccess() => CallEach(module => module.OnPurchaseSuccess());

    public void OnPurchaseFail() => CallEach(module => module.OnPurchaseFail());
}
