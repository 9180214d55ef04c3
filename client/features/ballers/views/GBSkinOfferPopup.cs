/*
 * Offers one skin and leads from the offer through a confirmation to the purchase. Each
 * ShowSkinOfferPopupEvent fills the popup anew, also while it is open, and stores what the button
 * handlers need later. For an owned athlete the purchase button only opens the inner confirmation,
 * whose own button calls PurchaseSkin; otherwise both offer buttons just close the popup.
 */
using Client.Core;
using Client.Features.Skills;
using Client.Ui.Screens;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>A skin to be bought or waited for, worn by its athlete.</summary>
public sealed class GBSkinOfferPopup : GBPopup<IAthleteSkinProvider>
{
    [ViewPart] private readonly States _offer = null!;
    [ViewPart("skinPaint")] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly FigureView _athleteIcon = null!;
    [ViewPart] private readonly Label _name = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Label _requiredRankText = null!;
    [ViewPart("gemCostLabel")] private readonly List<Label> _costs = [];
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart] private readonly Button _notEnoughGemsButton = null!;
    [ViewPart] private readonly InnerPopup _confirmContainer = null!;
    [ViewPart] private readonly Label _confirmCost = null!;
    [ViewPart] private readonly Button _confirmButton = null!;
    [ViewPart] private readonly Button _closeConfirmButton = null!;
    private string? _skinId;
    private string? _signature;
    private int _price;
    /// <summary>
    /// Decides what the offer buttons do, and is told to the module once the popup is hidden.
    /// </summary>
    private bool _athleteOwned;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _purchaseButton.Clicked += OnPurchaseButtonClicked;
        _notEnoughGemsButton.Clicked += NotEnoughGemsClicked;
        _confirmButton.Clicked += () => _module.PurchaseSkin(_skinId!).Forget();
        _closeConfirmButton.Clicked += _confirmContainer.Hide;
        SubscribeToEvent<ShowSkinOfferPopupEvent>(Show);
        SubscribeToEvent<HideSkinOfferPopupEvent>(_ => CloseWindow());
    }

    /// <summary>
    /// The inner confirmation goes first, so it is not left standing for the next offer.
    /// </summary>
    protected override void OnClosing() => _confirmContainer.SceneObject.SetActive(false);

    protected override void OnHidden()
    {
        _module.CloseSkinPopup(_athleteOwned);
    }

    private void Show(ShowSkinOfferPopupEvent e)
    {
        // Only another skin needs a new picture and a new request; the same one just gets fresh
        // texts and state. The comparison has to come before _skinId is overwritten below.
        if (_skinId != e.SkinId)
        {
            _paint.Show(e.Rarity);
            _athleteIcon.Picture = e.Icon;
            _module.RequestSkin(e.SkinId, _athleteIcon.SceneObject.InstanceId).Forget();
        }

        (_skinId, _signature, _price, _athleteOwned) = (e.SkinId, e.Signature, e.Cost, e.IsAthleteOwned);
        (_name.Text, _description.Text) = (e.Name, e.Description);
        _requiredRankText.Text = $"rank {e.RequiredRank}";
        _costs.ForEach(label => label.Text = $"{e.Cost:N0}");
        _confirmCost.Text = $"{e.Cost:N0}";
        // Locked wins over the gems. Otherwise a price of 500 is purchasable with exactly 500
        // gems, and not with 499.
        _offer.Show(e.State == SkinState.Locked ? "locked" : e.OwnedGems >= e.Cost ? "purchasable" : "notEnoughGems");
        // A refresh also takes back an open confirmation, so the player confirms again under the
        // new price.
        _confirmContainer.SceneObject.SetActive(false);
        // An event that arrives while the popup is open only refreshes it.
        if (!IsOpen)
        {
            Open();
        }
    }

    private void OnPurchaseButtonClicked()
    {
        if (_athleteOwned)
        {
            _confirmContainer.Show();
        }
        else
        {
            CloseWindow();
        }
    }

    private void NotEnoughGemsClicked()
    {
        if (_athleteOwned)
        {
            // The offer stays open until there are gems enough.
            _module.SetupGetMoreGemsPopup(_signature, _price, NotEnoughGemsPopupType.Popup).Forget();
        }
        else
        {
            CloseWindow();
        }
    }
}
