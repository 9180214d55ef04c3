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
    /// <param name="hasExtraReward">Whether there is more of it than usual.</param>
    /// <param name="extraRewardAmount">How much there is then.</param>
    public void SetReward(PackedReward reward, bool hasExtraReward, int extraRewardAmount)
    {
        _pile.DisplayReward(reward);

        // The number says how much it is.
        _pile.SceneObject.GetComponentInChildren<Pile>()?.Size = PileSize.Xs;
        var look = PrizeLook.Of(reward);
        _valueLabel.Text = hasExtraReward ? $"{extraRewardAmount:N0}" : look.Text;
        _dashedValueLabel?.Text = look.Text;
        _extraRewardContainer?.SetActive(hasExtraReward);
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
