/*
 * Fills the shop with purchase cards from server data and takes a press on a card through to the
 * goods. Open and Restock fetch the shop's records, set up purchasing for its offers and let
 * SetupShopView make or refresh the cards. CreateOfferWidget does this for a single offer on
 * another screen. Purchasing has to be set up before cards are made, since an offer without a
 * product in the purchase service gets none. Initialize ties a card to OnPurchasePressed, which
 * buys, hands over and tells the purchase controller. IsOpen decides whether a restock or a reload
 * touches the view.
 */
using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Features.Rewards.Purchasing;
using Client.Server;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Client.Ui.Screens.Loading;
using Client.Ui.Widgets;

namespace Client.Features.Rewards.Shop;

[RegisteredAs<IShopModule>]
public sealed class ShopModule(BaseClient client)
    : ServerScreenModule<ShopData, ShopComponentData>(client), IShopModule, IShopModuleInternal, IInitializeFlexWidgets
{
    private readonly PurchaseReport _report = new(client);
    private readonly Till _till = new(client);
    private readonly OneAtATime _restocking = new();
    /// <summary>
    /// Open and Restock share this one instance to fill the view, whereas _restocking guards
    /// Restock alone. CreateOfferWidget goes through neither.
    /// </summary>
    private readonly InTurn _filling = new();
    [Neighbour] private readonly IFlexibleFrameService _flexibleFrameService = null!;
    [Neighbour] private readonly IInitializeFlexWidgets _flexWidgetInitializer = null!;
    [Neighbour] private readonly IPurchaseService _purchaseService = null!;
    [Neighbour] private readonly ILoadingScreenModule _loadingScreen = null!;
    [Neighbour] private readonly IErrorUIModule _errors = null!;
    [Neighbour] private readonly IFlowFactory _flowFactory = null!;
    [Neighbour] private readonly IShopPurchaseController _shopPurchaseController = null!;

    public bool IsOpen => _moduleData.IsOpen;

    public override void OnInit()
    {
        _componentService.RegisterMapper(ShopData.JsonName, new ShopComponentParser());
        if (_client.Settings.SupportDesk is { } desk)
        {
            _moduleData.SetSupportDesk(desk);
        }
    }

    public async Task<bool> Open()
    {
        // The lambda gives its result back through this local. It stays false when the fetch or
        // the purchasing setup says no, and IsOpen then keeps the value it had.
        var isThere = false;
        await _filling.Run(async () =>
        {
            if (await RetrieveShopData())
            {
                // IsOpen gets its value only after SetupShopView has gone through the widgets; a
                // screen that has closed meanwhile makes it false.
                isThere = _moduleData.IsOpen = await SetupShopView();
            }
        });
        return isThere;
    }

    public void Close()
    {
        _moduleData.IsOpen = false;
        Broadcaster.Broadcast(new CloseShopEvent());
    }

    public void SetVisibility(ShopVisibilityEvent visibility) => Broadcaster.Broadcast(visibility);

    public void SetBackFlow(SequenceFlow backFlow) => _moduleData.BackFlow = backFlow;

    public void ExitShop() => _moduleData.BackFlow?.Execute();

    // Many offers end together.
    public void Restock() => _restocking.Run(async () =>
    {
        if (await RetrieveShopData(inPassing: true))
        {
            using var input = _inputLock.Take();
            // IsOpen is asked inside the lambda, and not before, because the shop may be closed
            // during the fetch or while this waits.
            await _filling.Run(() => IsOpen ? SetupShopView() : Task.CompletedTask);
        }
    }).Forget();

    public async Task CreateOfferWidget(ServerWidgetData widgetData, IFlexPlaceholder placeholder)
    {
        // The offer can be pressed as soon as it is there, also when the screen that asks for it has locked the input.
        _inputLock.SetLock(isLocked: false);
        var offer = widgetData.Payload.Read<ShopWidgetPayload>()!;
        if (offer.Signature.Length > 0)
        {
            // Comes first because CreateOfferWidgetInternal asks the purchase service for the
            // product and makes no card without one.
            await SetupPurchasing([offer]);
            (await CreateOfferWidgetInternal(widgetData, placeholder))?.Focus();
        }
    }

    public void Initialize(FlexWidget widget)
    {
        if (widget is PurchaseWidget offer)
        {
            var parsedWidget = GetParsedWidgetData(offer.Signature);
            var purchasable = _purchaseService.GetPurchasable(offer.Signature);
            // Assigned and not added, so initialising a card again replaces its handler. The
            // handler keeps the offer and the purchasable found now, so a card with new data has
            // to be initialised again.
            offer.OnPurchasePressed = retry => OnPurchasePressed(parsedWidget, purchasable, offer, retry).Forget();
        }
    }

    protected override Task OnGameLoadedAndInitialised()
    {
        _flexibleFrameService.RegisterMapper(new ShopWidgetMapper(_purchaseService));
        return Task.CompletedTask;
    }

    /// <returns>None for what stands on another screen only.</returns>
    private ShopWidgetPayload? GetParsedWidgetData(string signature) =>
        _moduleData.ParsedWidgets.Find(parsed => parsed.Signature == signature);

    /// <summary>
    /// The fetch has three outcomes: null throws, false ends here with false, and true goes on to
    /// the purchasing setup, whose answer is then the result.
    /// </summary>
    private async Task<bool> RetrieveShopData(bool inPassing = false) =>
        (await FetchRecords(ShopData.JsonName, inPassing: inPassing) ?? throw new InvalidDataException("The answer tells of no shop."))
        && await SetupPurchasing(_moduleData.ParsedWidgets);

    private Task<bool> SetupPurchasing(IEnumerable<ShopWidgetPayload> offers) => _purchaseService.SetupPurchasing(
        PurchasePayload.BacklogOf(offers.Where(offer => offer.Type == ShopWidgetPayload.PurchaseOffer)));

    /// <returns>Whether the shop is still there.</returns>
    private async Task<bool> SetupShopView()
    {
        var find = new FindShopGbEvent();
        Broadcaster.Broadcast(find);
        // A listener can put the standing shop into the event during the broadcast; only without
        // one is the screen prepared.
        var shop = find.Shop ?? await PrepareScreen<GBLobbyShop>(ShopData.ShopPath);
        var widgets = _moduleData.Widgets;
        var rooms = widgets.ToLookup(widget => widget.RoomID);

        // Counted with those that the store does not sell, so that a card stands in the same row today and tomorrow.
        var upperGems = rooms["gems"].Take(rooms["gems"].Count() / 2).ToHashSet();
        var offerIds = widgets.Select(widget => (string?)widget.Payload["offerId"]).OfType<string>().ToHashSet();
        foreach (var widget in widgets)
        {
            // Integer division gives the smaller half to the top: of five gem widgets two stand
            // there and three below, and a single one stands below. An unknown room lands among
            // the offers, but gets no suffix and does not count for OfferWidgetsVisible.
            var placeholder = widget.RoomID switch
            {
                "energy" => shop.EnergyFlexPlaceholder,
                "gems" => upperGems.Contains(widget) ? shop.GemsTopFlexPlaceholder : shop.GemsBottomFlexPlaceholder,
                _ => shop.OffersFlexPlaceholder,
            };
            // The suffix is written into the widget data itself, so a second pass over the same
            // data would add it twice. Both callers fetch before they come here.
            if (widget.RoomID == "offers")
            {
                // They hold several things, and have a tall card for that.
                widget.Asset += "_offer";
            }

            await TakeTurn();
            await CreateOfferWidgetInternal(widget, placeholder);
        }

        Broadcaster.Broadcast(new PopulateShopStructureEvent(
            GemsWidgetsVisible: rooms.Contains("gems"),
            EnergyWidgetsVisible: rooms.Contains("energy"),
            OfferWidgetsVisible: rooms.Contains("offers"),
            offerIds));
        PopulateComponents();
        return shop.IsOpen();
    }

    /// <summary>A card that is there already stays, and shows the offer as it is now.</summary>
    /// <returns>None for what cannot be bought.</returns>
    private async Task<PurchaseWidget?> CreateOfferWidgetInternal(ServerWidgetData widgetData, IFlexPlaceholder placeholder)
    {
        var signature = (string?)widgetData.Payload.SelectToken("cta[0].sig");
        // A card needs both a product in the purchase service and an offerId, by which a later run
        // looks for it.
        if (_purchaseService.GetPurchasable(signature) is not { InternalProduct: not null }
            || (string?)widgetData.Payload["offerId"] is not { } offerId)
        {
            return null;
        }

        var find = new FindPurchaseWidgetEvent(offerId);
        Broadcaster.Broadcast(find);
        var card = find.FlexWidget;
        if (card is not null)
        {
            card.Populate(_flexibleFrameService.Map(widgetData)!);
        }
        else
        {
            card = await _flexibleFrameService.LoadWidget<PurchaseWidget>(placeholder, widgetData, stretchToPlaceholder: false);
            if (card is null)
            {
                return null;
            }

            card.SceneObject.Bind(this);
            Broadcaster.Broadcast(new AddPurchaseWidgetEvent(offerId, card));
        }

        // Runs for a card that was found too, since its press handler still holds the former
        // purchasable.
        _flexWidgetInitializer.Initialize(card);
        return card;
    }

    /// <summary>From the press on a card to the goods.</summary>
    /// <param name="parsedWidget">The offer, for analytics.</param>
    /// <param name="purchasable">What is bought.</param>
    /// <param name="purchaseWidget">The card.</param>
    /// <param name="retry">Whether it has failed before.</param>
    private async Task OnPurchasePressed(
        ShopWidgetPayload? parsedWidget, Purchasable? purchasable, PurchaseWidget purchaseWidget, bool retry)
    {
        // The loading screen covers the start report and the purchase, in that order, and passes
        // the purchase's result on.
        var result = await _loadingScreen.During("purchase", "shop", async () =>
        {
            await _report.TellStart(parsedWidget, purchasable);
            return await (retry ? _purchaseService.TryAgainPurchase(purchasable) : _purchaseService.Purchase(purchasable));
        });
        await BlockInputDuring(async () =>
        {
            // The end is reported whatever the result. A cancelled purchase also leads to
            // OnPurchaseFail, though no problem is shown for it. After a paid one,
            // OnPurchaseSuccess comes only when the hand-over and the delay are done.
            await _report.TellEnd(parsedWidget, purchasable, result);
            if (await HandlePurchaseResult(purchaseWidget, result))
            {
                _shopPurchaseController.OnPurchaseSuccess();
            }
            else
            {
                _shopPurchaseController.OnPurchaseFail();
            }
        });
    }

    /// <returns>Whether something was bought.</returns>
    private async Task<bool> HandlePurchaseResult(PurchaseWidget purchaseWidget, PurchaseResult result)
    {
        if (result.ValidationResponse is null)
        {
            if (result.Result != PurchaseResultType.UserCancelled)
            {
                ShowProblem(purchaseWidget);
            }

            return false;
        }

        _shopPurchaseController.OnPurchasePaid();
        await _till.HandOver(result.ValidationResponse, purchaseWidget.Signature, isInStore: true);

        // Also around a card on another screen, where the old prices still stand.
        using var input = _inputLock.Take();
        await Task.Delay(TimeSpan.FromSeconds(_moduleData.DelayUntilEnergyUpdate), _client.Time);
        // Asked after the delay, since the shop may have been closed during it. The reload is not
        // awaited, so the input lock taken here does not last until it ends.
        if (IsOpen)
        {
            _flowFactory.Create<ReloadShopFlow>().ExecuteAsync().Forget();
        }

        return true;
    }

    /// <summary>The shop lets the player try again. Elsewhere, as beside an athlete, a popup tells it.</summary>
    private void ShowProblem(PurchaseWidget purchaseWidget)
    {
        if (IsOpen)
        {
            Broadcaster.Broadcast(new ShowPurchaseErrorEvent(purchaseWidget));
        }
        else
        {
            _errors.ShowErrorPopUp(ServerErrors.SomethingWentWrong).Forget();
        }
    }
}
