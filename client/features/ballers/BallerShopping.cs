using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Rewards.Shop;
using Client.Ui.Spotlight;

namespace Client.Features.Ballers;

/// <summary>From an athlete to the shop and back, and what is bought beside the athlete.</summary>
internal sealed class BallerShopping(BaseClient client, BallerScreenControl screen)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly IShopModule _shop = client.Modules.Get<IShopModule>();
    private readonly IUISpotlighterModule _spotlighter = client.Modules.Get<IUISpotlighterModule>();
    private readonly IFlowFactory _flows = client.Factories.Get<IFlowFactory>();

    public void OpenShopScene(ShopAnchor shopAnchor)
    {
        _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Hide);
        screen.OpenShop(shopAnchor);
    }

    /// <summary>The athlete is there again afterwards.</summary>
    public void OpenShop(ShopAnchor room)
    {
        // A pack that is opened in the shop can lead to somebody else, in whose place this athlete comes back.
        var (templateId, backButtonFlow, skinId) = (screen.Baller.Athlete.TemplateId, _data.BackButtonFlow, _data.OpenedSkinOfferSkinId);
        Func<Task<bool>> comeBack = async () =>
        {
            if (!await screen.HandleBallerScreenRequest(templateId)
                || !await screen.LoadBallerScreen(backButtonFlow, showAssignButton: true))
            {
                return false;
            }

            screen.SetBallerScreenVisibility(isVisible: true);
            await ShowOfferAgain(skinId);
            return true;
        };
        _flows.Create<OpenShopFromBallerScreenFlow>(room, comeBack).Execute();
    }

    /// <summary>Gems that were bought beside the athlete can be spent at once.</summary>
    public void OnPurchaseSuccess()
    {
        screen.Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.None));
        if (screen.IsBallerScreenOpen && !_shop.IsOpen)
        {
            ReloadAfterPurchase().Forget();
        }
    }

    public void OnPurchaseFail() => _spotlighter.ChangeElementSpotlightState(
        BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Default);

    private async Task ReloadAfterPurchase()
    {
        await screen.Reload("baller_screen_more_gems_purchase_success", screen.Baller.Athlete.TemplateId);
        await ShowOfferAgain(_data.OpenedSkinOfferSkinId);
    }

    private async Task ShowOfferAgain(string? skinId)
    {
        if (skinId is not null)
        {
            screen.ShowSkinSelection();
            await screen.ShowSkinOfferPopup(skinId, screen.Baller.Athlete.TemplateId, screen.Baller.Type == BallerScreenType.Owned);
        }
    }
}
