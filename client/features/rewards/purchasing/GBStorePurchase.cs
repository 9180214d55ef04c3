using Client.Ui.Screens;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Purchasing;

/// <param name="Offer">What is bought.</param>
/// <param name="Goods">What it holds today.</param>
/// <param name="Pay">Called when the player agrees.</param>
public sealed record AskForPaymentEvent(StoreOffer Offer, IReadOnlyList<PackedReward> Goods, Action Pay);

/// <summary>The store's question whether the player wants to pay.</summary>
public sealed class GBStorePurchase : GBScreen<IStore>
{
    [ViewPart] private readonly Label _productName = null!;
    [ViewPart] private readonly States _productIcon = null!;
    [ViewPart] private readonly Label _priceLabel = null!;
    [ViewPart] private readonly Button _payButton = null!;
    [ViewPart] private readonly Button _cancelButton = null!;
    private bool _isPaid;

    protected override string HideTrigger => _isPaid ? "Paid" : base.HideTrigger;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _cancelButton.Clicked += Close;
        SubscribeToEvent<AskForPaymentEvent>(e =>
        {
            // The cards of a single currency have no name either.
            _productName.Text = e.Goods is [{ Type: RewardType.Currency } heap] && PrizeLook.Of(heap) is var look
                ? $"{look.Text} {look.Name}"
                : e.Offer.Name ?? e.Offer.Title;
            _productIcon.Show(e.Offer.Room);
            _priceLabel.Text = e.Offer.ToProduct().LocalizedPrice;
            _payButton.Clicked += () =>
            {
                _isPaid = true;
                Close();
                e.Pay();
            };
        });
    }
}
