using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents an athlete that is new, with what it does best.</summary>
public sealed class GBBallerUnlockClaim : GBClaimScreen
{
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly GBNewcomer _newcomer = null!;
    [ViewPart] private readonly SceneObject _skill = null!;
    [ViewPart] private readonly SceneObject _cardRoot = null!;
    [ViewPart] private readonly Label _skillName = null!;
    [ViewPart] private readonly Label _skillDescription = null!;
    [ViewPart] private readonly Button _closeButton = null!;

    private bool _isPopulated;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<ShowBallerClaimEvent>(Populate);
        _closeButton.Clicked += CloseView;
        StartRoutine(GoWithReveal());
    }

    private void Populate(ShowBallerClaimEvent e)
    {
        if (_isPopulated)
        {
            // The event is for the next athlete, who is presented in front of this one.
            return;
        }

        _isPopulated = true;
        _newcomer.Populate(e.Rarity, e.Name, e.RoleType, e.Level);
        (_skillName.Text, _skillDescription.Text) = (e.SkillName, e.SkillDescription);
        _skill.SetActive(e.Preview is not null);
        if (e.Preview is { } card)
        {
            // The name stands below the card.
            card.SetAllLabelRelatedObjectsVisibility(isVisible: false);
            card.SceneObject.SetParent(_cardRoot, keepWorldPose: false);
        }
    }

    private IEnumerator<Wait> GoWithReveal()
    {
        yield return Wait.For(_animator.WaitForAnimationEnd("Reveal Athlete"));
        CloseView();
    }
}
