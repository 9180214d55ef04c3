using Client.Core;
using Client.Core.Controllers;

namespace Client.Features.Shop;

[RegisteredAs<IShopPurchaseController>]
public sealed class ShopPurchaseController(InterfaceDictionary<BaseModule> modules)
    : BaseGenericEventsController<IShopPurchaseController>(modules), IShopPurchaseController
{
    public void OnPurchaseSuccess() => CallEach(module => module.OnPurchaseSuccess());

    public void OnPurchaseFail() => CallEach(module => module.OnPurchaseFail());
}
