using Client.Core;
using Client.Ui.Widgets.Fields;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>The super pass, and how long it still helps.</summary>
public sealed class GBSeasonPassOffer : BaseSceneBehaviour<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly TimerFlexField _timer = null!;
    [ViewPart] private readonly SceneObject _saleBadge = null!;
    [ViewPart("saleBadge")] private readonly Label _salePercent = null!;
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart("purchaseButton")] private readonly Label _price = null!;

    protected override void ManagedAwake()
    {
        _timer.Ended += () => _module.OnTimeOver().Forget();
        _purchaseButton.Clicked += () => _module.PurchaseSuperPass(retry: false).Forget();
        SubscribeToEvent<PopulateSeasonPassEvent>(e =>
        {
            _timer.Show(e.SeasonExpiration);
            _state.Show(e.SuperPassPurchased ? "purchased" : e.SuperPassPrice is null ? "unavailable" : "available");
            _price.Text = e.SuperPassPrice ?? string.Empty;
            _saleBadge.SetActive(e.OfferIsOnSale && !e.SuperPassPurchased);
            _salePercent.Text = $"{e.OfferSalePercent}%";
        });
    }
}
