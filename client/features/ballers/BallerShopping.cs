using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Rewards.Shop;
using Client.Ui.Spotlight;

namespace Client.Features.Ballers;

/// <summary>From an athlete to the shop and back, and what is bought beside the athlete.</summary>
internal sealed class BallerShopping(BaseClient client, BallersCollectionModule collection, BallerScreenControl screen)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly IShopModule _shop = client.Modules.Get<IShopModule>();
    private readonly IUISpotlighterModule _spotlighter = client.Modules.Get<IUISpotlighterModule>();
    private readonly IFlowFactory _flows = client.Factories.Get<IFlowFactory>();

    /// <summary>The athlete is there again afterwards, or the row.</summary>
    public Task OpenShopScene(BallerScreenOpeningSource sourceScreen, ShopAnchor shopAnchor)
    {
        _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Hide);
        var flow = screen.IsOpen
            ? FromAthlete($"{sourceScreen}".ToLowerInvariant().Replace("baller", "baller_"), shopAnchor)
            : new ShowShopFlow(
                client,
                "manage_team",
                shopAnchor,
                leave: collection.CloseBallersCollection,
                () => collection.HandleBallersCollectionRequest(string.Empty),
                async () =>
                {
                    await collection.LoadBallersCollection();
                    collection.SetBallersCollectionVisibility(isVisible: true);
                });
        return flow.ExecuteAsync();
    }

    /// <summary>Gems that were bought beside the athlete can be spent at once.</summary>
    public void OnPurchaseSuccess()
    {
        if (_data.IsNotEnoughGemsOpen)
        {
            collection.Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.None));
            ReloadAfterPurchase().Forget();
        }
    }

    public void OnPurchaseFail()
    {
        if (_data.IsNotEnoughGemsOpen)
        {
            _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Default);
        }
    }

    private OpenShopFromBallerScreenFlow FromAthlete(string source, ShopAnchor shopAnchor)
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
            ShowOfferAgain(skinId);
            return true;
        };
        return _flows.Create<OpenShopFromBallerScreenFlow>($"baller_collection_{source}", shopAnchor, comeBack);
    }

    private async Task ReloadAfterPurchase()
    {
        if (!_shop.IsOpen && screen.IsOpen)
        {
            await screen.Reload("baller_screen_more_gems_purchase_success", screen.Baller.Athlete.TemplateId);
            ShowOfferAgain(_data.OpenedSkinOfferSkinId);
        }
    }

    private void ShowOfferAgain(string? skinId)
    {
        if (skinId is not null)
        {
            collection.ShowSkinSelection();
            collection.ShowSkinOfferPopup(skinId, screen.Baller.Athlete.TemplateId, screen.Baller.Type == BallerScreenType.Owned);
        }
    }
}
