using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Views;
using Client.Features.Rewards;
using Client.Features.Rewards.Shop;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Fade;
using Client.Ui.Screens.Loading;
using Client.Ui.Spotlight;
using Newtonsoft.Json.Linq;

namespace Client.Features.Ballers;

/// <summary>Spends gems. Where there are too few, the player sees how to get more.</summary>
internal sealed class GemPurchases(BaseClient client, BallersCollectionModule collection, BallerScreenControl screen) : ClientPart(client)
{
    private readonly BallersCollectionDataRecord _data = client.GetRecord<BallersCollectionDataRecord>();
    private readonly BallersCollectionComponentsDataRecord _components = client.GetRecord<BallersCollectionComponentsDataRecord>();
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IUISpotlighterModule _spotlighter = null!;
    [Neighbour] private readonly ILoadingScreenModule _loading = null!;
    [Neighbour] private readonly IFadeModule _fade = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flows = null!;

    /// <summary>Ends when the screen behind what was bought last is there again.</summary>
    public Task Renewal { get; private set; } = Task.CompletedTask;

    public int OwnedGems => Gems ?? 0;

    /// <summary>None until the server has told.</summary>
    private int? Gems => _components.GetComponentData<BallersCollectionBalanceComponentData>()?.Gems?.Amount;

    public bool HasEnoughGems(int gemPrice) => Gems >= gemPrice;

    /// <summary>Brings an athlete into the team and presents them.</summary>
    /// <param name="signature">What the server offers.</param>
    /// <param name="source">The screen on which they were chosen.</param>
    /// <param name="templateId">Who it is.</param>
    /// <param name="backButtonFlow">Where the back button leads there.</param>
    public async Task PurchaseBaller(
        string? signature, BallerScreenOpeningSource source, string templateId, SequenceFlow? backButtonFlow)
    {
        // No way out until the answer is there: the athlete's welcome would come up in another room, or in a match.
        if (await _loading.During(
            ShowLoadingScreenEvent.Unknown, ShowLoadingScreenEvent.Unknown, () => Buy(signature, templateId)))
        {
            await ShowAnew(source, templateId, backButtonFlow);
        }
    }

    /// <summary>While the player looks at what is new, the screen on which it was bought is made anew behind it.</summary>
    /// <param name="source">That screen.</param>
    /// <param name="templateId">Whom it is about.</param>
    /// <param name="backButtonFlow">Where the back button leads there.</param>
    public async Task ShowAnew(BallerScreenOpeningSource source, string templateId, SequenceFlow? backButtonFlow)
    {
        Renewal = _client.Attempt(() => Renew(source, templateId, backButtonFlow));
        await _data.ClaimBallerTcs!.Task;
        if (!Renewal.IsCompleted)
        {
            // Until there is something behind it, its picture stays.
            using var picture = await _fade.Cover();
            await Renewal;
        }
    }

    /// <param name="signature">What the server offers.</param>
    /// <returns>
    /// Whether it has been bought, and what is for sale when there are too few gems. An answer may be lost on its way: then how things
    /// stand afterwards tells.
    /// </returns>
    public async Task<(bool IsBought, JObject? Offers)> Pay(string? signature)
    {
        if (signature is null)
        {
            return default;
        }

        var response = await _server.Send(new ServerRequest(new MakeInGamePurchasePayloadData(signature)));
        if (!response.IsSuccess)
        {
            return default;
        }

        // In the record it would stand before the next offer of the lobby.
        JObject? offers = null;
        response.Data.Records?.Remove("offers", out offers);
        _records.SetRecords(response);
        return (offers is null, offers);
    }

    /// <summary>A purchase that the player cannot pay: the server answers with gems that are for sale.</summary>
    /// <param name="signature">What they would like to buy.</param>
    /// <param name="unlockPrice">What it costs.</param>
    /// <param name="type">What lies behind the popup.</param>
    /// <returns>Whether it has been bought after all.</returns>
    public Task<bool> SetupGetMoreGemsPopup(string? signature, int unlockPrice, NotEnoughGemsPopupType type) => _loading.During(
        ShowLoadingScreenEvent.Unknown,
        ShowLoadingScreenEvent.Unknown,
        async () =>
        {
            var (isBought, offers) = await Pay(signature);
            if (offers is not null)
            {
                await OfferMore(offers, unlockPrice, type);
            }
            else if (!isBought)
            {
                _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            }

            return isBought;
        });

    /// <summary>
    /// For a purchase that has failed because there are fewer gems than the screen says, such as after spending some on another computer: shows
    /// how many there are, and how to get more.
    /// </summary>
    /// <param name="offers">What the server has answered to the purchase.</param>
    /// <param name="templateId">The athlete whom it was about.</param>
    /// <param name="unlockPrice">What it costs.</param>
    /// <param name="type">What lies behind the popup.</param>
    /// <returns>False away from the athlete's own screen: no other has a place for the offer.</returns>
    public async Task<bool> TryOfferMore(
        JObject? offers, string templateId, Func<BallerScreenData, int> unlockPrice, NotEnoughGemsPopupType type)
    {
        if (offers is null || !screen.IsShown(templateId) || await screen.FetchBaller(templateId) is null || !await screen.TryRefresh())
        {
            return false;
        }

        await OfferMore(offers, unlockPrice(screen.Baller), type);
        return true;
    }

    private async Task OfferMore(JObject offers, int unlockPrice, NotEnoughGemsPopupType type)
    {
        if (offers["widgets"]?.Read<List<ServerWidgetData>>()?.Find(offer => offer.Asset?.Contains("gems") == true) is { } offer)
        {
            await _shop.CreateOfferWidget(offer, _data.OffersGemPlaceholder!);

            // The last visit to the shop has hidden it.
            _spotlighter.ChangeElementSpotlightState(BallersCollectionDataRecord.GetMoreGemsPopupSpotlightId, SpotlightState.Default);
            collection.Broadcaster.Broadcast(new NotEnoughGemsPurchaseCompletedEvent(unlockPrice - Gems ?? -1, type));
            _data.IsNotEnoughGemsOpen = true;
        }
    }

    private async Task Renew(BallerScreenOpeningSource source, string templateId, SequenceFlow? backButtonFlow)
    {
        await _athletes.UpdateOwnedAthletes();
        var flow = new SequenceFlow(_client);
        if (source == BallerScreenOpeningSource.BallersCollection)
        {
            collection.CloseBallersCollection();
            flow.AddNeeded(() => collection.HandleBallersCollectionRequest(string.Empty));
            flow.AddNext(collection.LoadBallersCollection).AddFallback(_flows.Create<OnFailedOpeningOfBallersCollectionFallbackFlow>());
        }
        else if (source == BallerScreenOpeningSource.BallerScreen)
        {
            collection.CloseBallerScreen(clearOpenedSkinId: true);
            flow.AddNeeded(() => collection.HandleBallerScreenRequest(templateId));
            flow.AddNeeded(() => collection.LoadBallerScreen(backButtonFlow, showAssignButton: true));
            flow.AddFallback(_flows.Create<LeaveForBallersCollectionFlow>());
        }

        // The fallbacks are for an answer that is lost or makes no sense: the screen would stay empty, or sell once more what has been bought.
        await flow.ExecuteAsync();

        // What is new makes room for it when it goes. Only the screen: the athlete may be the one who is being welcomed.
        var isSeen = _data.ClaimBallerTcs!.Task.IsCompleted;
        collection.Broadcaster.Broadcast(new SetBallerScreenVisibilityEvent(isSeen));
        collection.SetBallersCollectionVisibility(isSeen);
    }

    /// <returns>False when the athlete has not joined. The player knows why.</returns>
    private async Task<bool> Buy(string? signature, string templateId)
    {
        var (isBought, offers) = await Pay(signature);
        await _athletes.UpdateOwnedAthletes();
        if (!isBought && _athletes.GetAthleteDataByTemplateId(templateId)?.IsOwned != true)
        {
            if (!await TryOfferMore(offers, templateId, baller => baller.UnlockPrice, NotEnoughGemsPopupType.FullScreen))
            {
                _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            }

            return false;
        }

        _data.ClaimBallerTcs = new TaskCompletionSource();
        if (!await _rewards.ShowAthleteClaim(templateId))
        {
            _data.ClaimBallerTcs.SetResult();
        }

        return true;
    }
}
