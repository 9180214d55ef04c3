using Client.Core.Animation;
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

    private bool _isPopulated;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<ShowBallerClaimEvent>(Populate);
        _closeButton.Clicked += Close;
        StartRoutine(GoWithReveal());
    }

    protected override void ManagedCleanup() => _module.CloseClaimBaller();

    private void Populate(ShowBallerClaimEvent e)
    {
        if (_isPopulated)
        {
            // Somebody else comes in front of this one.
            return;
        }

        _isPopulated = true;
        _newcomer.Populate(e.Athlete);
        _skill.SetActive(e.Skill is not null);
        if (e.Skill is { } skill)
        {
            _preview.SetInfo(e.SkillRarity, skill.Label, skill.Icon);
            // The name stands below the card.
            _preview.SetAllLabelRelatedObjectsVisibility(isVisible: false);
            (_skillName.Text, _skillDescription.Text) = (skill.Label, skill.Description);
        }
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
