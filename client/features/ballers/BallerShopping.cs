using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Features.Rewards.Shop;
using Client.Ui.Spotlight;

namespace Client.Features.Ballers;

/// <summary>From an athlete to the shop and back, and what is bought beside the athlete.</summary>
internal sealed class BallerShopping(BaseClient client, BallersCollectionModule collection, BallerScreenControl screen) : ClientPart(client)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IUISpotlighterModule _spotlighter = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public Task OpenShopScene(BallerScreenOpeningSource sourceScreen, ShopAnchor shopAnchor)
    {
        _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Hide);
        var source = $"{sourceScreen}".ToLowerInvariant().Replace("baller", "baller_");
        return _flows.Create<OpenShopFromBallerScreenFlow>($"baller_collection_{source}", shopAnchor).ExecuteAsync();
    }

    /// <inheritdoc cref="IBallersCollectionModule.KeepBaller"/>
    public Func<Task> KeepBaller()
    {
        if (!screen.IsOpen)
        {
            return () => Task.CompletedTask;
        }

        var (templateId, backButtonFlow, skinId) = (screen.Baller.Athlete.TemplateId, _data.BackButtonFlow, _data.OpenedSkinOfferSkinId);
        return async () =>
        {
            var isTold = await screen.HandleBallerScreenRequest(templateId);
            if (screen.IsShown(templateId))
            {
                if (!isTold)
                {
                    // As they were, but for the gems that were bought meanwhile.
                    await screen.ShowBalances();
                    return;
                }

                if (await screen.TryRefresh())
                {
                    return;
                }
            }

            if (!isTold || !await screen.LoadBallerScreen(backButtonFlow, showAssignButton: true))
            {
                throw new FlowCanceledException($"{templateId} does not come back.");
            }

            _data.OpenedSkinOfferSkinId = skinId;
        };
    }

    public void ShowOfferAgain()
    {
        if (screen.IsOpen && _data.OpenedSkinOfferSkinId is not null)
        {
            collection.ShowSkinSelection();
            ShowSkinOffer();
        }
    }

    /// <summary>There are gems enough now, and nobody is to read once more that there are not.</summary>
    public void OnPurchasePaid()
    {
        if (_data.IsNotEnoughGemsOpen)
        {
            collection.Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.None));
        }
    }

    /// <summary>Gems that were bought beside the athlete can be spent at once. They are still flying: the page stays where it is.</summary>
    public void OnPurchaseSuccess()
    {
        if (_data.IsNotEnoughGemsOpen && !_shop.IsOpen && screen.IsOpen)
        {
            screen.ShowBalances().Forget();
            ShowSkinOffer();
        }
    }

    public void OnPurchaseFail()
    {
        if (_data.IsNotEnoughGemsOpen)
        {
            _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Default);
        }
    }

    private void ShowSkinOffer()
    {
        if (_data.OpenedSkinOfferSkinId is { } skinId)
        {
            collection.ShowSkinOfferPopup(skinId, screen.Baller.Athlete.TemplateId, screen.Baller.Type == BallerScreenType.Owned);
        }
    }
}
