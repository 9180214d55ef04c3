using Client.Features.Rewards;
using Client.Features.Skills;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Offers;

/// <summary>One thing that an offer holds.</summary>
public sealed class PersonalOfferCurrencyPile : Component
{
    [ViewPart] private readonly States _pile = null!;
    [ViewPart] private readonly RarityPaint _packPile = null!;
    [ViewPart] private readonly Label _valueLabel = null!;
    [ViewPart] private readonly SceneObject? _extraRewardContainer;
    [ViewPart] private readonly Label? _dashedValueLabel;

    /// <param name="pack">What it is.</param>
    /// <param name="multiplier">How much more there is of it than usual.</param>
    public void SetReward(PackedReward pack, decimal multiplier)
    {
        _extraRewardContainer?.SetActive(multiplier != 1m);
        if (pack.Type == RewardType.SkillsPacks)
        {
            _pile.Show("pack");
            _packPile.Show(pack.GetPackRarity());
            _valueLabel.Text = $"{pack.Rarity} pack";
            return;
        }

        var currency = pack.GetCurrencyType();
        var amount = (decimal)(pack.GetCurrency(currency)?.Amount ?? 0f);
        if (currency == CurrencyType.Error)
        {
            _pile.Show("none");
        }
        else
        {
            _pile.Show(currency);
        }

        foreach (var heap in _pile.SceneObject.GetComponentsInChildren<Pile>(includeInactive: true))
        {
            heap.Size = (PileSize)pack.GetPackAssetSize();
        }

        _valueLabel.Text = $"{decimal.Truncate(amount * multiplier):N0}";
        _dashedValueLabel?.Text = $"{amount:N0}";
    }
}
