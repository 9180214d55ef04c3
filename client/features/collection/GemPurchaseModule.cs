using Client.Core;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Rewards;
using Client.Features.Shop;
using Client.Match.Presentation.Cameras;
using Client.Server;
using Client.Server.Payloads;
using Client.Ui.Errors;
using Client.Ui.Screens;
using Client.Ui.Spotlight;
using Client.Ui.Widgets;
using Newtonsoft.Json.Linq;

namespace Client.Features.Collection;

public sealed class GemPurchaseData : BaseDataRecord
{
    /// <summary>What offers more gems to somebody who has too few.</summary>
    public const string GetMoreGemsPopupSpotlightId = "baller_screen_more_gems";

    public override string GetJSONName() => "gemPurchases";
}

[RegisteredAs<IGemPurchaseModule>]
public sealed class GemPurchaseModule(BaseClient client)
    : ScreenModule<GemPurchaseData>(client), IGemPurchaseModule, IGemPurchaseModuleInternal, IShopPurchaseController
{
    private readonly BallersCollectionComponentsDataRecord _components = client.GetRecord<BallersCollectionComponentsDataRecord>();
    [Neighbour] private readonly IServerModule _server = null!;
    [Neighbour] private readonly IDataRecordsServiceSetter _records = null!;
    [Neighbour] private readonly IAthletesProviderModule _athletes = null!;
    [Neighbour] private readonly IAthleteUIRendererModule _renderer = null!;
    [Neighbour] private readonly IRewardsModule _rewards = null!;
    [Neighbour] private readonly IShopModule _shop = null!;
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IUISpotlighterModule _spotlighter = null!;

    /// <summary>None until the server has told.</summary>
    private int? Gems => _components.GetComponentData<BallersCollectionBalanceComponentData>()?.Gems?.Amount;

    public bool HasEnoughGems(int gemPrice) => Gems >= gemPrice;

    public async Task<bool> BuyBaller(string templateId, int price, IReadOnlyList<CallToAction>? actions)
    {
        if (HasEnoughGems(price) && !await Ask(templateId, price))
        {
            return false;
        }

        return await _inputLock.During(async () =>
        {
            if (!await Pay(price, actions, NotEnoughGemsPopupType.FullScreen))
            {
                return false;
            }

            await _athletes.UpdateOwnedAthletes();
            if (_athletes.GetAthleteDataByTemplateId(templateId)?.IsOwned == true)
            {
                await _rewards.ShowAthleteClaim(templateId);
                return true;
            }

            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
            return false;
        });
    }

    public async Task<bool> Pay(int price, IReadOnlyList<CallToAction>? actions, NotEnoughGemsPopupType type)
    {
        if (actions is not [{ Signiature: var signature }, ..])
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

        var offers = answer["widgets"]?.Read<List<ServerWidgetData>>() ?? [];
        CloseScene();
        var popup = await OpenScreen<GBNotEnoughGemsPopup>("view_not_enough_gems");
        popup.Populate(price - Gems ?? 0, offers.Find(offer => offer.RoomID == "gems"), type);
        return false;
    }

    public void OpenShop(ShopAnchor room)
    {
        _spotlighter.ChangeElementSpotlightState(GemPurchaseData.GetMoreGemsPopupSpotlightId, SpotlightState.Hide);
        _uiCamera.FindInFront<IShopVisitor>()?.OpenShop(room);
    }

    public Task ShowOffer(ServerWidgetData offer, IFlexPlaceholder placeholder) => _shop.CreateOfferWidget(offer, placeholder);

    /// <summary>What the player could not pay for waits behind the popup.</summary>
    public void OnPurchaseSuccess() => CloseScene();

    public void OnPurchaseFail() =>
        _spotlighter.ChangeElementSpotlightState(GemPurchaseData.GetMoreGemsPopupSpotlightId, SpotlightState.Default);

    public Task ShowAthlete(string templateId, int viewId) =>
        _renderer.RequestRenderedAthleteByTemplateId(templateId, viewId, ScreensWithAthletes.None);

    private async Task<bool> Ask(string templateId, int price)
    {
        var popup = await OpenScreen<GBConfirmGemPurchasePopup>("view_confirm_gem_purchase");
        return _athletes.GetAthleteDataByTemplateId(templateId)?.CatalogData is { } athlete && await popup.Ask(athlete, price);
    }
}
