using Client.Core;
using Client.Features.Offers;
using Client.Features.Rewards;
using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Shop;

/// <summary>Something to buy. What was bought appears where it stood.</summary>
public abstract class PurchaseWidget : BaseSceneBehaviour<IShopModuleInternal>
{
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;
    private ShopOffer? _offer;

    public void Focus() => World.Input.Focus.Set(_purchaseButton);

    public virtual void Populate(ShopOffer offer)
    {
        _offer = offer;
        _localRewardPlacement.LocalPlacementId = offer.Payload.Signature ?? string.Empty;
        _purchaseButton.SceneObject.GetComponentInChildren<Label>()!.Text = _module.PriceOf(offer) ?? string.Empty;
    }

    protected override void ManagedAwake() => _purchaseButton.Clicked += () => _module.Buy(_offer!).Forget();
}

/// <summary>One currency by the heap.</summary>
public sealed class HeapWidget : PurchaseWidget
{
    [ViewPart] private readonly Pile _pile = null!;
    [ViewPart] private readonly Label _amount = null!;
    [ViewPart("sale")] private readonly SceneObject _saleTag = null!;
    [ViewPart] private readonly Label _sale = null!;

    public override void Populate(ShopOffer offer)
    {
        base.Populate(offer);
        var payload = offer.Payload;
        if (payload.Packs.Concat(payload.BonusPacks).FirstOrDefault() is { } pack)
        {
            _pile.Size = (PileSize)pack.GetPackAssetSize();
            _amount.Text = PrizeLook.Of(pack).Times(payload.Packs.Contains(pack) ? payload.Multiplier : 1m).Text;
        }

        _saleTag.SetActive(payload.Sale.Type != ShopSaleType.None);
        _sale.Text = payload.Sale.Describe(payload.USDValue);
    }
}

/// <summary>Several things for one price.</summary>
public sealed class BundleWidget : PurchaseWidget
{
    [ViewPart] private readonly States _card = null!;
    [ViewPart] private readonly Label _bundleName = null!;
    [ViewPart] private readonly Label _sale = null!;
    [ViewPart] private readonly Label _originalPriceLabel = null!;
    [ViewPart] private readonly SceneObject _timer = null!;
    [ViewPart] private readonly Countdown _expirationTime = null!;
    [ViewPart] private readonly ViewItem _line = null!;
    [ViewPart] private readonly SceneObject _lines = null!;
    [ViewPart] private readonly GBRewardDisplay _heap = null!;

    public override void Populate(ShopOffer offer)
    {
        base.Populate(offer);
        var payload = offer.Payload;
        _card.Show(payload.Sale.Type);
        if (payload.Sale.Type != ShopSaleType.CutPrice && payload.Packs.MaxBy(pack => pack.GetPackAssetSize()) is { } best)
        {
            _heap.DisplayReward(best);
        }

        _bundleName.Text = payload.BundleName;
        _sale.Text = payload.Sale.Describe(payload.USDValue);
        _originalPriceLabel.Text = $"$ {payload.Sale.OriginalUSDValue:N0}";
        _timer.SetActive(payload.EndsAt != default);
        _expirationTime.Show(payload.EndsAt);

        foreach (var old in _lines.Children.ToArray())
        {
            old.Destroy();
        }

        AddLines(payload.Packs, payload.Multiplier);
        AddLines(payload.BonusPacks, multiplier: 1m);
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _expirationTime.Ended += () => _module.Reload().Forget();
    }

    private void AddLines(IEnumerable<PackedReward> packs, decimal multiplier)
    {
        foreach (var look in PackedReward.Sort(packs).Select(PrizeLook.Of))
        {
            var line = _line.Create();
            var picture = line.Find("icon")!.GetComponent<Image>()!;
            (picture.Sprite, picture.Color) = (look.Picture, look.Color);
            line.Find("amount")!.GetComponent<Label>()!.Text = $"{look.Times(multiplier).Amount ?? 1f:N0}";
            line.Find("word")!.GetComponent<Label>()!.Text = look.Name;
        }
    }
}
