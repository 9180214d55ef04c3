using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents an athlete that is new, with what it does best. It goes by itself when the player only watches.</summary>
public sealed class GBBallerUnlockClaim : GBScreen<IRewardsModuleInternal>
{
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly GBNewcomer _newcomer = null!;
    [ViewPart] private readonly SceneObject _skill = null!;
    [ViewPart] private readonly ActionCardPreview _preview = null!;
    [ViewPart] private readonly Label _skillName = null!;
    [ViewPart] private readonly Label _skillDescription = null!;
    [ViewPart] private readonly Button _closeButton = null!;

    /// <param name="athlete">Who is new.</param>
    /// <param name="skill">What it does best.</param>
    /// <param name="rarity">How rare that skill is.</param>
    public void Populate(AthleteMetaData athlete, SpecialSkillCardData? skill, SkillRarity rarity)
    {
        _newcomer.Populate(athlete);
        _skill.SetActive(skill is not null);
        if (skill is not null)
        {
            _preview.SetInfo(rarity, skill.Label, skill.Icon);
            // The name stands below the card.
            _preview.SetAllLabelRelatedObjectsVisibility(isVisible: false);
            (_skillName.Text, _skillDescription.Text) = (skill.Label, skill.Description);
        }
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
        StartRoutine(GoWithReveal());
    }

    private IEnumerator<Wait> GoWithReveal()
    {
        // Whoever presses on has not seen anybody yet.
        _closeButton.SceneObject.SetActive(false);
        yield return Wait.Until(() => _newcomer.IsKnown);
        _closeButton.SceneObject.SetActive(true);
        yield return Wait.For(_animator.WaitForAnimationEnd("Reveal Athlete"));
        Close();
    }
}
