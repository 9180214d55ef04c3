using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Match;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents a new athlete, who steps into the centre circle; then the player reads who it is.</summary>
public sealed class GBNewcomer : BaseSceneBehaviour<IRewardsModuleInternal>
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Unveiling _unveiling = null!;
    [ViewPart] private readonly Animator _textContainer = null!;
    [ViewPart] private readonly Label _rarityLabel = null!;
    [ViewPart] private readonly Label _roleLabel = null!;
    [ViewPart] private readonly Label _levelLabel = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    private SkillRarity _rarity;

    /// <summary>Whether the player sees by now who it is.</summary>
    public bool IsKnown => _textContainer.SceneObject.IsActive;

    public void Populate(AthleteRarity rarity, string name, AthleteRoleType role, int level)
    {
        _rarity = rarity.ToSkillRarity();
        _paint.Show(_rarity);
        (_rarityLabel.Text, _rarityLabel.Color) = ($"{rarity}", _module.GetRarityColor(rarity));
        _roleLabel.Text = $"{role}";
        _levelLabel.Text = $"LVL {level}";
        _nameLabel.Text = name;
    }

    protected override void OnEnable() => StartRoutine(Reveal());

    private IEnumerator<Wait> Reveal()
    {
        _textContainer.SceneObject.SetActive(false);
        yield return Wait.For(_unveiling.Play());
        _textContainer.SceneObject.SetActive(true);
        _textContainer.TrySetTrigger("Show");
        RevealSound.Play(World, _rarity);
    }
}
