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
    public void SetReward(PackedReward reward, decimal multiplier)
    {
        _pile.DisplayReward(reward);
        _valueLabel.Text = GBRewardDisplay.Describe(reward);
        _extraRewardContainer?.SetActive(multiplier != 1m);
        if (multiplier != 1m)
        {
            _dashedValueLabel?.Text = _valueLabel.Text;
            _valueLabel.Text = $"{reward.Count(reward.GetCurrencyType(), multiplier):N0}";
        }
    }
}
