using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Ballers.Unlock;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Features.Tutorial;
using Client.Match.Presentation.Cameras;
using Client.Platform.Analytics;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;

namespace Client.Features.Rewards.PersonalOffer;

[RegisteredAs<IPersonalOfferModule>]
public sealed class PersonalOfferModule(BaseClient client)
    : ScreenModule<PersonalOfferData>(client), IPersonalOfferModule, IPersonalOfferModuleInternal, ISceneController
{
    private readonly ShopData _shopData = client.GetRecord<ShopData>();
    private readonly OneAtATime _purchase = new();
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IBallerUnlockModule _unlocks = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;
    [Neighbour] private readonly ITutorialModule _tutorial = null!;

    public async Task CreatePersonalOffer()
    {
        var offers = _moduleData.Take();
        var shown = OfferIsValid(offers) ? offers.FirstOrDefault(offer => !offer.IsOnCooldown) : null;
        var isOutOfEnergy = offers.Any(
            offer => offer.State == PurchasePayload.OutOfEnergyState || offer.Type == PersonalOfferData.OpenEnergyStore);
        if (shown is not null && await ShowPersonalOffer(shown))
        {
            return;
        }

        if (isOutOfEnergy)
        {
            await _errors.ShowErrorPopUp(
                ServerErrors.NotEnoughEnergy,
                () => OpenShop(PersonalOfferData.OutOfEnergyErrorSource, ShopAnchor.Energy),
                buttonActive: false);
        }
        else if (shown is { State: PurchasePayload.LoginState, IsForSale: true })
        {
            // The store was not ready. It may be in the next lobby.
            _moduleData.PersonalOffers.Add(new PersonalOffer(shown));
        }
    }

    public async Task ShowCachedPersonalOffer(string templateId)
    {
        // It may have come while the player was in the lobby.
        _moduleData.Take();
        var cached = _moduleData.CachedPersonalOffers;
        var offer = cached.Find(offer => offer.Payload.OfferInstanceId == templateId) ?? cached.FirstOrDefault();
        if (offer is not null && !await _inputLock.During(() => ShowPersonalOffer(offer.Payload)))
        {
            OpenShop("main_lobby", ShopAnchor.Offers);
        }
    }

    public Task OnBuyButtonClicked(OfferPayload payload, string localPlacementId, bool retry) => _purchase.Run(async () =>
    {
        _analytics.Track(OfferAnalytics.GenerateAnalyticsEvent(payload));
        await ProcessPurchase(payload, localPlacementId, retry);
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
            _moduleData.Take();
        }
        else
        {
            ShowLobbyOffer().Forget();
        }
    }

    /// <summary>An offer over the lobby goes with it, or it would lie over the match.</summary>
    public void OnSceneClosed(string scene)
    {
        if (scene == LobbyData.JsonName)
        {
            Hide();
        }
    }

    /// <summary>Not when the server only sends the player to the shop.</summary>
    private static bool OfferIsValid(IEnumerable<OfferPayload> offers) => !offers.Any(
        offer => offer.Type.StartsWith(PersonalOfferData.ErrorPurchasePopupIdentifier, StringComparison.Ordinal));

    /// <summary>Nobody presses what an offer is about to cover.</summary>
    private Task ShowLobbyOffer() => _inputLock.During(CreatePersonalOffer);

    /// <returns>False when the store does not sell it now, and for offers that only the server understands.</returns>
    private async Task<bool> ShowPersonalOffer(OfferPayload offer)
    {
        var isOfLobby = _lobby.IsInLobby;
        var asset = offer.State switch
        {
            PurchasePayload.LoginState => PersonalOfferData.PersonalOfferStarterAssetName,
            PurchasePayload.OutOfEnergyState => PersonalOfferData.PersonalOfferOutOfEnergyAssetName,
            _ => null,
        };
        if (asset is null || !await PurchaseSetup(offer))
        {
            return false;
        }

        Hide();
        await OpenScreen<GBPersonalOffer>(asset);
        if (isOfLobby && !_lobby.IsInLobby)
        {
            // The store took its time, and a match has begun. The lobby's button still leads to the offer.
            Hide();
            return true;
        }

        Broadcaster.Broadcast(new PersonalOfferSetupEvent(offer));
        _server.Send(new ServerRequest(new MarkPersonalOfferAsSeenPayloadData(offer.OfferInstanceId))).Forget();
        _analytics.Track(OfferAnalytics.GenerateImpressionAnalyticsEvent(offer));
        return true;
    }

    private async Task<bool> PurchaseSetup(OfferPayload offer) =>
        offer.IsForSale && await _purchases.SetupPurchasing(PurchasePayload.BacklogOf(offer));

    private void Hide() => Broadcaster.Broadcast(new HidePersonalOfferEvent());

    private async Task ProcessPurchase(OfferPayload payload, string localPlacementId, bool retry)
    {
        var result = await _loading.During(
            "personalOffer",
            ShowLoadingScreenEvent.Unknown,
            () => PurchaseAttempt(_purchases.GetPurchasable(payload.Signature), retry));
        if (result is not null)
        {
            await PurchaseResult(payload, result, localPlacementId);
        }
    }

    private Task<PurchaseResult> PurchaseAttempt(Purchasable? purchasable, bool retry) =>
        retry ? _purchases.TryAgainPurchase(purchasable) : _purchases.Purchase(purchasable);

    /// <summary>What was bought appears where it was offered. Then the offer goes, and the lobby begins anew without it.</summary>
    private async Task PurchaseResult(OfferPayload payload, PurchaseResult result, string localPlacementId)
    {
        if (result.ValidationResponse is not { } goods)
        {
            Broadcaster.Broadcast(new PersonalOfferPurchaseErrorEvent());
            return;
        }

        _moduleData.Forget(payload);
        try
        {
            _records.SetRecords(goods);
            await _rewards.ShowRewards(_shopData.RewardedPacks, localPlacementId);
            await _unlocks.ShowProgression();
        }
        finally
        {
            // Whatever comes of the goods: nobody pays for them twice.
            Hide();
            if (_lobby.IsInLobby)
            {
                _flows.Create<ReloadLobbyFlow>().Execute();
            }
        }
    }

    /// <summary>Matches begin in many places. Whoever comes to the shop from one of them finds it again afterwards.</summary>
    private void OpenShop(string source, ShopAnchor room)
    {
        if (_lobby.IsInLobby)
        {
            _flows.Create<OpenShopFromLobbyFlow>(source)
                .AddNext(() => _shop.SetVisibility(new ShopVisibilityEvent(Visible: true, room))).Execute();
        }
        else
        {
            _uiCamera.FindInFront<IShopVisitor>()?.OpenShop(room);
        }
    }
}
