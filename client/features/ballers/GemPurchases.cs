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
using Client.Ui.Errors;
using Client.Ui.Locks;
using Newtonsoft.Json.Linq;

namespace Client.Features.Ballers;

/// <summary>Spends gems. Where there are too few, the player sees how to get more.</summary>
internal sealed class GemPurchases(BaseClient client, BallerScreenControl screen)
{
    private readonly BallersCollectionComponentsDataRecord _components = client.GetRecord<BallersCollectionComponentsDataRecord>();
    private readonly IAthletesProviderModule _athletes = client.Modules.Get<IAthletesProviderModule>();
    private readonly IAthleteUIRendererModule _renderer = client.Modules.Get<IAthleteUIRendererModule>();
    private readonly IDataRecordsServiceSetter _records = client.Services.Get<IDataRecordsServiceSetter>();
    private readonly IServerModule _server = client.Modules.Get<IServerModule>();
    private readonly IRewardsModule _rewards = client.Modules.Get<IRewardsModule>();
    private readonly IShopModule _shop = client.Modules.Get<IShopModule>();
    private readonly IInputLockModule _inputLock = client.Modules.Get<IInputLockModule>();
    private readonly IErrorUIModule _errors = client.Modules.Get<IErrorUIModule>();
    private readonly IFlowFactory _flows = client.Factories.Get<IFlowFactory>();

    public int OwnedGems => Gems ?? 0;

    /// <summary>None until the server has told.</summary>
    private int? Gems => _components.GetComponentData<BallersCollectionBalanceComponentData>()?.Gems?.Amount;

    public bool HasEnoughGems(int gemPrice) => Gems >= gemPrice;

    public async Task ShowConfirmPopup(
        int unlockPrice, string? signature, BallerScreenOpeningSource openSource, string athleteTemplateId, SequenceFlow? backSequence)
    {
        if (_athletes.GetAthleteDataByTemplateId(athleteTemplateId)?.CatalogData is { } athlete)
        {
            var popup = await screen.Open<GBConfirmGemPurchasePopup>("view_confirm_gem_purchase");
            popup.SetupPopup($"{unlockPrice:N0}", signature, openSource, athlete, backSequence);
            _renderer.RequestRenderedAthleteByTemplateId(
                athleteTemplateId, popup.SceneObject.InstanceId, ScreensWithAthletes.None).Forget();
        }
    }

    /// <summary>Brings an athlete into the team, and shows them there.</summary>
    /// <param name="signature">What the server offers.</param>
    /// <param name="unlockPrice">What it costs.</param>
    /// <param name="source">The screen on which they are to be seen.</param>
    /// <param name="templateId">Who it is.</param>
    /// <param name="backButtonFlow">Where the back button leads there.</param>
    public async Task PurchaseBaller(
        string? signature, int unlockPrice, BallerScreenOpeningSource source, string templateId, SequenceFlow? backButtonFlow)
    {
        // Whoever left meanwhile would find the athlete over another room, or over a match.
        var isBought = await _inputLock.During(async () =>
        {
            if (!await Pay(signature, unlockPrice, NotEnoughGemsPopupType.FullScreen))
            {
                return false;
            }

            await _athletes.UpdateOwnedAthletes();
            if (_athletes.GetAthleteDataByTemplateId(templateId)?.IsOwned != true)
            {
                _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
                return false;
            }

            await _rewards.ShowAthleteClaim(templateId);
            return source != BallerScreenOpeningSource.BallerScreen
                || (await screen.HandleBallerScreenRequest(templateId)
                    && await screen.LoadBallerScreen(backButtonFlow, showAssignButton: true));
        });
        if (isBought && source == BallerScreenOpeningSource.BallersCollection)
        {
            _flows.Create<ReloadBallersCollectionFlow>().Execute();
        }
    }

    /// <summary>Whether something has been bought is to be seen from how things stand afterwards: an answer may be lost on its way.</summary>
    /// <param name="signature">What the server offers.</param>
    /// <param name="unlockPrice">What it costs.</param>
    /// <param name="type">What lies behind the popup that comes when there are too few gems.</param>
    /// <returns>False when the player has been told already why nothing was bought.</returns>
    public async Task<bool> Pay(string? signature, int unlockPrice, NotEnoughGemsPopupType type)
    {
        if (signature is null)
        {
            return true;
        }

        // Tries of one call are one purchase.
        var response = await _server.Send(new ServerRequest(new MakeInGamePurchasePayloadData(signature), secureRetries: true));
        if (!response.IsSuccess)
        {
            return true;
        }

        // What is offered for want of gems is shown at once. In the record it would stand before the next offer of the lobby.
        JObject? answer = null;
        response.Data.Records?.Remove("offers", out answer);
        _records.SetRecords(response);
        if (answer is null)
        {
            return true;
        }

        screen.Broadcaster.Broadcast(new ClosePopupEvent(BallersCollectionActionType.None));
        var popup = await screen.Open<GBNotEnoughGemsPopup>("view_not_enough_gems");
        if (answer["widgets"]?.Read<List<ServerWidgetData>>()?.Find(offer => offer.RoomID == "gems") is { } offer)
        {
            _shop.CreateOfferWidget(offer, popup.OfferFlexPlaceholder).Forget();
        }

        screen.Broadcaster.Broadcast(new NotEnoughGemsPurchaseCompletedEvent(unlockPrice - Gems ?? -1, type));
        return false;
    }
}
