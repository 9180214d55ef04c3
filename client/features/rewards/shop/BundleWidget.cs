using Client.Ui.Widgets;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>Several things for one price, with a line for each.</summary>
public sealed class BundleWidget : PurchaseWidget
{
    [ViewPart] private readonly States _card = null!;
    [ViewPart] private readonly Label _sale = null!;
    [ViewPart] private readonly SceneObject _timer = null!;
    [ViewPart] private readonly ViewItem _line = null!;
    [ViewPart] private readonly SceneObject _lines = null!;
    [ViewPart] private readonly GBRewardDisplay _heap = null!;

    public override void Populate(WidgetData data)
    {
        var offer = ((TypedWidgetData<ShopWidgetPayload>)data).MappedPayload!;
        _card.Show(offer.Sale.Type);
        base.Populate(data);
        _timer.SetActive(offer.EndsAt != default);
        _sale.Text = $"{(offer.Sale.Type == ShopSaleType.CutPrice ? '-' : '+')}{offer.Sale.Percent(offer.USDValue)}%";
        if (offer.Packs.MaxBy(pack => (pack.Type != RewardType.Currency, pack.GetPackAssetSize())) is { } best)
        {
            _heap.DisplayReward(best);
        }

        foreach (var old in _lines.Children.ToArray())
        {
            old.Destroy();
        }

        AddLines(offer.Packs, offer.Multiplier);
        AddLines(offer.BonusPacks, multiplier: 1m);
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
