using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.PersonalOffer;

/// <summary>One thing that an offer holds.</summary>
public sealed class PersonalOfferCurrencyPile : Component
{
    [ViewPart] private readonly GBRewardDisplay _pile = null!;
    [ViewPart("skillPack")] private readonly List<SkillzPackUI> _skillPacks = [];
    [ViewPart] private readonly SceneObject _labelContainer = null!;
    [ViewPart] private readonly Label _valueLabel = null!;
    [ViewPart] private readonly SceneObject? _extraRewardContainer;
    [ViewPart] private readonly Label? _dashedValueLabel;

    /// <param name="reward">A currency.</param>
    /// <param name="multiplier">How much more there is of a currency than usual.</param>
    public void SetReward(PackedReward reward, decimal multiplier)
    {
        _pile.DisplayReward(reward);

        // The number says how much it is.
        _pile.SceneObject.GetComponentInChildren<Pile>()?.Size = PileSize.Xs;
        var look = PrizeLook.Of(reward);
        _valueLabel.Text = look.Times(multiplier).Text;
        _dashedValueLabel?.Text = look.Text;
        _extraRewardContainer?.SetActive(multiplier != 1m);
    }

    /// <summary>One beside the other, as far as there is room.</summary>
    public void SkillzPacksReward(IEnumerable<PackedReward> packs)
    {
        _pile.SceneObject.SetActive(false);
        _labelContainer.SetActive(false);
        foreach (var (picture, pack) in _skillPacks.Zip(packs))
        {
            picture.SetPackSprite(pack.GetPackRarity().ToString().ToLowerInvariant());
        }
    }
}
