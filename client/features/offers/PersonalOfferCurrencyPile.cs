using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Offers;

/// <summary>One thing that an offer holds.</summary>
public sealed class PersonalOfferCurrencyPile : Component
{
    [ViewPart] private readonly GBRewardDisplay _pile = null!;
    [ViewPart] private readonly Label _valueLabel = null!;
    [ViewPart] private readonly SceneObject? _extraRewardContainer;
    [ViewPart] private readonly Label? _dashedValueLabel;

    /// <param name="reward">What it is.</param>
    /// <param name="multiplier">How much more there is of a currency than usual.</param>
    /// <param name="packs">How many packs of skills there are, of which this is the first.</param>
    public void SetReward(PackedReward reward, decimal multiplier, int packs)
    {
        _pile.DisplayReward(reward);
        var look = PrizeLook.Of(reward);
        _valueLabel.Text = packs > 1 ? $"{packs} packs" : look.Times(multiplier).Text;
        _dashedValueLabel?.Text = look.Text;
        _extraRewardContainer?.SetActive(multiplier != 1m);
    }
}
