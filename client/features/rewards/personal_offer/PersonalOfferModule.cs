using Client.Core;
using Client.Core.Flows;
using Client.Core.Tools;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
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
    private readonly Till _till = new(client);
    private readonly InTurn _creations = new();
    [Neighbour] private readonly IPurchaseService _purchases = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly ILobbyModule _lobby = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    public override void OnInit() => _moduleData.OnPopulate = () =>
        _moduleData.PersonalOffers.ForEach(offer => Broadcaster.Broadcast(new PersonalOfferRenewedEvent(offer.Payload)));

    /// <summary>One after the other: the lobby and the flow into a match may ask at the same time, and each offer is shown once.</summary>
    public Task CreatePersonalOffer() => _creations.Run(CreateNext);

    public async Task ShowCachedPersonalOffer(string templateId)
    {
        // Its day may have ended in the lobby, which knows of the next one by now.
        _moduleData.ForgetOldCopies();
        if (_moduleData.CachedPersonalOffers is not [{ Payload: var offer }, ..] || !OfferIsValid())
        {
            return;
        }

        using var input = _inputLock.Take();
        if (await PurchaseSetup(offer))
        {
            (await ShowPersonalOffer(offer))?.FocusPrice();
        }
        else
        {
            _flows.Create<OpenShopFromLobbyFlow>("main_lobby").Execute();
        }
    }

    public Task OnBuyButtonClicked(OfferPayload payload, string localPlacementId, bool retry)
    {
        _analytics.Track(OfferAnalytics.GenerateAnalyticsEvent(payload));
        return ProcessPurchase(payload, localPlacementId, retry);
    }

    public async Task ShowCharacter(string athleteId, int viewId)
    {
        await _renderer.RequestRenderedAthleteByAssetName(athleteId, viewId, ScreensWithAthletes.None);
        _renderer.SetAnimationTriggerByTemplateId(athleteId, MetaAthletesAnimationsEnum.Entry);
    }

    public void OnSceneLoaded(string scene)
    {
        if (scene == LobbyData.JsonName)
        {
            ShowLobbyOffer().Forget();
        }
    }

    private async Task CreateNext()
    {
        _moduleData.ForgetOldCopies();
        var offers = _moduleData.PersonalOffers;
        if (offers.Count == 0)
        {
            return;
        }

        var picked = offers.Find(offer => !offer.Payload.IsOnCooldown);
        if (picked is null)
        {
            return;
        }

        if (!OfferIsValid())
        {
            offers.Clear();
        }
        else if (await PurchaseSetup(picked.Payload))
        {
            await ShowPersonalOffer(picked.Payload);
            offers.Clear();
        }
    }

    /// <summary>Not when the server only sends the player to the shop. For energy, a popup says so.</summary>
    private bool OfferIsValid()
    {
        var type = _moduleData.PersonalOffers.Select(offer => offer.Payload.Type)
            .FirstOrDefault(type => type.StartsWith(PersonalOfferData.ErrorPurchasePopupIdentifier, StringComparison.Ordinal));
        if (type == PersonalOfferData.OpenEnergyStore && !_errors.IsUp(ServerErrors.NotEnoughEnergy))
        {
            _errors.ShowErrorPopUp(
                ServerErrors.NotEnoughEnergy,
                () =>
                {
                    _errors.HideErrorPopUp(ServerErrors.NotEnoughEnergy);
                    _flows.Create<OpenShopFromLobbyFlow>(PersonalOfferData.OutOfEnergyErrorSource).Execute();
                },
                buttonActive: false).Forget();
        }

        return type is null;
    }

    /// <summary>Locks the input, so that no button is pressed which the offer is about to cover.</summary>
    private async Task ShowLobbyOffer()
    {
        using var input = _inputLock.Take();
        await CreatePersonalOffer();
    }

    /// <summary>Nothing for offers that only the server understands.</summary>
    private async Task<GBPersonalOffer?> ShowPersonalOffer(OfferPayload offer)
    {
        var asset = offer.State switch
        {
            PurchasePayload.LoginState => PersonalOfferData.PersonalOfferStarterAssetName,
            PurchasePayload.OutOfEnergyState => PersonalOfferData.PersonalOfferOutOfEnergyAssetName,
            _ => null,
        };
        if (asset is null)
        {
            return null;
        }

        var popup = await OpenScreen<GBPersonalOffer>(asset);
        Broadcaster.Broadcast(new PersonalOfferSetupEvent(offer));
        _server.Send(new ServerRequest(new MarkPersonalOfferAsSeenPayloadData(offer.OfferInstanceId))).Forget();
        _analytics.Track(OfferAnalytics.GenerateImpressionAnalyticsEvent(offer));
        return popup;
    }

    private async Task<bool> PurchaseSetup(OfferPayload offer) =>
        offer.IsForSale && await _purchases.SetupPurchasing(PurchasePayload.BacklogOf(offer));

    private async Task ProcessPurchase(OfferPayload payload, string localPlacementId, bool retry)
    {
        var result = await _loading.During(
            "personalOffer",
            ShowLoadingScreenEvent.Unknown,
            () => PurchaseAttempt(_purchases.GetPurchasable(payload.Signature), retry));
        await PurchaseResult(result, localPlacementId);
    }

    private Task<PurchaseResult> PurchaseAttempt(Purchasable? purchasable, bool retry) =>
        retry ? _purchases.TryAgainPurchase(purchasable) : _purchases.Purchase(purchasable);

    /// <summary>What was bought appears where it was offered. Then the offer goes, and the lobby begins anew without it.</summary>
    private async Task PurchaseResult(PurchaseResult result, string localPlacementId)
    {
        if (result.ValidationResponse is not { } goods)
        {
            Broadcaster.Broadcast(new PersonalOfferPurchaseErrorEvent());
            return;
        }

        // The lobby may have brought it once more meanwhile, and is about to tell anew what there is.
        _moduleData.PersonalOffers.Clear();
        await _till.HandOver(goods, localPlacementId, isInStore: false);
        Broadcaster.Broadcast(new HidePersonalOfferEvent());
        if (_lobby.IsInLobby)
        {
            // What was bought still flies to the balances of this lobby.
            using var input = _inputLock.Take();
            await TaskUtils.WaitUntil(() => !_client.World.All<BalanceFlight>().Any(flight => flight.IsUnderWay), _client.Time);
            _flows.Create<ReloadLobbyFlow>().Execute();
        }
    }
}
