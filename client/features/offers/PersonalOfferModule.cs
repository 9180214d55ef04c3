using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Shop;
using Client.Features.Tutorial;
using Client.Match.Presentation.Cameras;
using Client.Platform.Analytics;
using Client.Platform.Purchases;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Errors;
using Client.Ui.Loading;
using Client.Ui.Screens;

namespace Client.Features.Offers;

[RegisteredAs<IPersonalOfferModule>]
public sealed class PersonalOfferModule(BaseClient client)
    : ScreenModule<PersonalOfferData>(client), IPersonalOfferModule, IPersonalOfferModuleInternal, ISceneController
{
    // What the lobby's button may show again, by the offers' own names.
    private readonly Dictionary<string, OfferPayload> _cachedOffers = [];
    private readonly OneAtATime _purchase = new();
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ITutorialModule _tutorial = null!;

    public async Task CreatePersonalOffer()
    {
        var offers = TakeOffers();
        var isOutOfEnergy = offers.Any(
            offer => offer.State == OfferPayload.OutOfEnergyState || offer.Type == PersonalOfferData.OpenEnergyStore);
        var isOnlyInShop = offers.Any(
            offer => offer.Type.StartsWith(PersonalOfferData.ErrorPurchasePopupIdentifier, StringComparison.Ordinal));
        var shown = isOnlyInShop ? null : offers.FirstOrDefault(offer => !offer.IsOnCooldown);
        if ((shown is null || !await TryShow(shown)) && isOutOfEnergy)
        {
            await _errors.ShowErrorPopUp(
                ServerErrors.NotEnoughEnergy, () => OpenShop("out_of_energy_error", ShopRoom.Energy), buttonActive: false);
        }
    }

    public async Task ShowCachedPersonalOffer(string templateId)
    {
        // It may have come while the player was in the lobby.
        TakeOffers();
        var offer = _cachedOffers.GetValueOrDefault(templateId) ?? _cachedOffers.Values.FirstOrDefault();
        if (offer is not null && !await _inputLock.During(() => TryShow(offer)))
        {
            OpenShop("main_lobby", ShopRoom.Offers);
        }
    }

    public Task Buy(OfferPayload offer) => _purchase.Run(async () =>
    {
        _analytics.Track(OfferAnalytics.Click(offer));
        var result = await _loading.During(
            "personalOffer",
            ShowLoadingScreenEvent.Unknown,
            () => _purchases.Purchase(_purchases.GetPurchasable(offer.Signature)));
        if (result?.Delivery is { } delivery)
        {
            await Deliver(offer, delivery);
        }
        else if (result is not null)
        {
            Broadcaster.Broadcast(new PersonalOfferPurchaseErrorEvent());
        }
    });

    public async Task ShowCharacter(string athleteId, int viewId)
    {
        await _renderer.RequestRenderedAthleteByAssetName(athleteId, viewId, ScreensWithAthletes.None);
        _renderer.SetAnimationTriggerByTemplateId(athleteId, MetaAthletesAnimationsEnum.Entry);
    }

    public void OnSceneLoaded(string scene)
    {
        if (scene != LobbyData.JsonName)
        {
            return;
        }

        if (_tutorial.IsPlayingTutorial)
        {
            // It would cover what the coach points at. The lobby's button still leads to it.
            TakeOffers();
        }
        else
        {
            _inputLock.During(CreatePersonalOffer).Forget();
        }
    }

    /// <summary>An offer over the lobby goes with it, or it would lie over the match.</summary>
    public void OnSceneClosed(string scene)
    {
        if (scene == LobbyData.JsonName)
        {
            CloseScene();
        }
    }

    private IReadOnlyList<OfferPayload> TakeOffers()
    {
        var offers = _moduleData.Take();
        foreach (var offer in offers)
        {
            _cachedOffers[offer.OfferInstanceId] = offer;
        }

        return offers;
    }

    /// <summary>False when the store does not sell it now, and for offers that only the server understands.</summary>
    private async Task<bool> TryShow(OfferPayload offer)
    {
        var isOfLobby = _lobby.IsInLobby;
        var asset = offer.State switch
        {
            OfferPayload.LoginState => PersonalOfferData.PersonalOfferStarterAssetName,
            OfferPayload.OutOfEnergyState => PersonalOfferData.PersonalOfferOutOfEnergyAssetName,
            _ => null,
        };
        if (asset is null || offer is not { Signature: { } signature, ProductDefinition: { } product }
            || !await _purchases.SetupPurchasing(new Dictionary<string, string> { [signature] = product.ProductID }))
        {
            return false;
        }

        CloseScene();
        var popup = await OpenScreen<GBPersonalOffer>(asset);
        if (isOfLobby && !_lobby.IsInLobby)
        {
            // The store took its time, and a match has begun. The lobby's button still leads to the offer.
            CloseScene();
            return true;
        }

        popup.Populate(offer);
        _server.Send(new ServerRequest(new MarkPersonalOfferAsSeenPayloadData(offer.OfferInstanceId))).Forget();
        _analytics.Track(OfferAnalytics.Impression(offer));
        return true;
    }

    /// <summary>What was bought appears where it was offered. Then the offer goes, and the lobby begins anew without it.</summary>
    private async Task Deliver(OfferPayload offer, ServerResponse delivery)
    {
        _cachedOffers.Remove(offer.OfferInstanceId);
        try
        {
            await _rewards.ShowDelivery(delivery, offer.OfferInstanceId, isFromStore: false);
        }
        finally
        {
            // Whatever comes of the goods: nobody pays for them twice.
            CloseScene();
            if (_lobby.IsInLobby)
            {
                _flows.Create<ReloadLobbyFlow>().Execute();
            }
        }
    }

    /// <summary>Matches begin in many places. Whoever comes to the shop from one of them finds it again afterwards.</summary>
    private void OpenShop(string source, ShopRoom room)
    {
        if (_lobby.IsInLobby)
        {
            _flows.Create<OpenShopFromLobbyFlow>(source, room).Execute();
        }
        else
        {
            _uiCamera.FindInFront<IShopVisitor>()?.OpenShop(room);
        }
    }
}
