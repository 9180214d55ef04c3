/*
 * Shows one skill card with its level and shard progress, and hands presses on its buttons to the
 * module. Either Populate overload starts it, and both go through TakeCard, which keeps the id for
 * the info button. Only the overload that takes a Skill fills _skillData, on which the upgrade and
 * equip handlers rely. Later changes arrive through UpdateSkillData at once, or through
 * PlayAnimation, which holds the update back until OnSpecificAnimationMoment runs it.
 */
using Client.Core;
using Client.Core.Animation;
using Client.Features.Skills;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>A skill with its card. Below it stands how many more cards it takes, or the button that uses them.</summary>
public sealed class GBBallerSkillContainer : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly SceneObject _cardParent = null!;
    [ViewPart] private readonly Label _topLabel = null!;
    [ViewPart] private readonly Slider _progressSlider = null!;
    [ViewPart] private readonly Label _progress = null!;
    [ViewPart] private readonly Button _upgradeButton = null!;
    [ViewPart("upgradeButton")] private readonly Label _upgradeText = null!;
    [ViewPart] private readonly Button _equipButton = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewPart] private readonly Effect _starsToBarParticles = null!;
    private string _skillId = string.Empty;
    private SkillsDetails? _skillData;
    /// <summary>
    /// The update that waits for its moment in the animation, or null when none is pending.
    /// </summary>
    private Action? _onSpecificAnimationMomentAction;

    public void Populate(Skill skillData, ActionCardPreview? preview)
    {
        TakeCard(skillData.Skills.Id, preview);
        preview?.SetAllLabelRelatedObjectsVisibility(isVisible: false);
        UpdateSkillData(skillData);
    }

    /// <summary>A skill of an athlete whom the player does not have yet can only be read about.</summary>
    public void Populate(string skillId, ActionCardPreview? preview)
    {
        TakeCard(skillId, preview);
        _state.Show("preview");
    }

    public void UpdateSkillData(Skill skillData)
    {
        var skill = _skillData = skillData.Skills;
        var isEquipped = skillData.Status == SkillStatus.Equipped;
        // An equipped skill shows how its upgrade stands, one not yet equipped how its equipping
        // stands. Without an equip step it counts as in progress.
        if (isEquipped)
        {
            _state.Show(skillData.UpgradeStatus);
        }
        else
        {
            _state.Show(skill.Equip?.Status ?? SkillEquipStatus.InProgress);
        }

        _topLabel.Text = isEquipped ? $"LVL {skill.Level}" : "MISSING";
        _upgradeText.Text = $"{skillData.Shards.Count}/{skillData.Shards.Target}";
        // At the top level the bar and its label keep what they showed before. Below it, 3 shards
        // of 10 give "3/10" on both labels.
        if (skillData.UpgradeStatus != SkillUpgradeStatus.MaxLevel)
        {
            _progressSlider.Value = skillData.Shards.Share;
            _progress.Text = _upgradeText.Text;
        }
    }

    /// <summary>The new state comes into sight when the card is where it can.</summary>
    public void PlayAnimation(BallersCollectionActionType actionType, Skill skill)
    {
        _onSpecificAnimationMomentAction = () => UpdateSkillData(skill);
        // Without a trigger to set, no animation would reach the moment, so the update is shown at
        // once and no sound plays.
        if (_animator.TrySetTrigger(actionType == BallersCollectionActionType.Equip ? "Fuse" : "Upgrade"))
        {
            InterfaceSound.Play("done");
        }
        else
        {
            OnSpecificAnimationMoment();
        }
    }

    [Operation]
    public void OnSpecificAnimationMoment()
    {
        // Taken out and cleared before it runs, so that a second call, such as the one from
        // OnEnable, finds null and does not show the old state again.
        var show = _onSpecificAnimationMomentAction;
        _onSpecificAnimationMomentAction = null;
        show?.Invoke();
    }

    /// <summary>The cards have gone into the bar.</summary>
    [Operation]
    public void PlayStarsToBarEffect() => _starsToBarParticles.Play();

    /// <summary>An animation that was hidden half-way has not shown the new state.</summary>
    protected override void OnEnable() => OnSpecificAnimationMoment();

    protected override void ManagedAwake()
    {
        // The fields are read at the press, so the module gets the data of the latest update.
        _upgradeButton.Clicked += () => _module.ShowUpgradePopup(_skillData!).Forget();
        _equipButton.Clicked += () => _module.ShowEquipPopup(_skillData!).Forget();
        _infoButton.Clicked += () => _module.ShowInfoPopup(_skillId).Forget();
    }

    private void TakeCard(string skillId, ActionCardPreview? preview)
    {
        _skillId = skillId;
        // Without a card the id is still kept, so the info button works.
        if (preview is not null)
        {
            _paint.Show(preview.Rarity);
            preview.SetAmount(0);
            preview.SceneObject.SetParent(_cardParent, keepWorldPose: false);
        }
    }
}
