using Client.Ui.Screens;
using Scene.Views;
using Scene.Widgets;

namespace Client.Platform.Purchases;

/// <summary>The store's question whether the player wants to pay.</summary>
public sealed class GBStorePurchase : GBScreen<IStore>
{
    [ViewPart] private readonly Label _productName = null!;
    [ViewPart] private readonly States _productIcon = null!;
    [ViewPart] private readonly Label _priceLabel = null!;
    [ViewPart] private readonly Button _payButton = null!;
    [ViewPart] private readonly Button _cancelButton = null!;

    public void Show(StoreOffer offer, Action pay)
    {
        _productName.Text = offer.Name ?? offer.Title;
        _productIcon.Show(offer.Room);
        _priceLabel.Text = offer.ToProduct().LocalizedPrice;
        _payButton.Clicked += () =>
        {
            pay();
            Close();
        };
        _cancelButton.Clicked += Close;
    }
}
