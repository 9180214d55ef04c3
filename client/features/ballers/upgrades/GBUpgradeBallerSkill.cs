using Client.Core;
using Client.Core.Animation;
using Client.Features.Skills;
using Client.Server;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Upgrades;

/// <summary>What the cards that the player has do for a skill, or how many are still missing.</summary>
public sealed class GBUpgradeBallerSkill : BaseSceneBehaviour<IBallersUpgradeModuleInternal>
{
    [ViewPart] private readonly RarityPaint _paint = null!;
    [ViewPart] private readonly Animator _animator = null!;
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly SceneObject _cardParent = null!;
    [ViewPart] private readonly Label _level = null!;
    [ViewPart] private readonly Label _progress = null!;
    [ViewPart] private readonly Slider _shardsProgressSlider = null!;
    [ViewPart] private readonly Button _upgradeButton = null!;
    [ViewPart] private readonly Button _fuseButton = null!;

    /// <summary>So long it is seen what has become better.</summary>
    [ViewSetting] private readonly float _animDelay = 1f;
    private SkillSlotData _slotData = null!;
    private string _athleteId = string.Empty;
    private bool _isImproving;

    private SkillData Skill => _slotData.SkillData;

    public void Populate(SkillSlotData slotData, ActionCardPreview preview, string athleteId)
    {
        _athleteId = athleteId;
        _paint.Show(slotData.SkillData.Rarity);
        var card = preview.CopyTo(_cardParent);
        card.SetAllLabelRelatedObjectsVisibility(isVisible: false);
        card.SetAmount(0);
        Follow(slotData);
    }

    /// <summary>Its cards may also have been spent on another athlete. While it improves, its animation decides when the new values show.</summary>
    public void Follow(SkillSlotData slotData)
    {
        _slotData = slotData;
        if (!_isImproving)
        {
            SetValues(slotData);
            UpdateSkillButton(slotData);
        }
    }

    /// <summary>The card is where its new values can come into sight.</summary>
    [Operation]
    public void SetValuesFromAnimationEvent() => SetValues(_slotData);

    [Operation]
    public void OnUpdateButtonStatus()
    {
        _isImproving = false;
        UpdateSkillButton(_slotData);
    }

    protected override void ManagedAwake()
    {
        _upgradeButton.Clicked += () => Spend(Skill.Upgrade?.Cta, _module.UpgradeSkill);
        _fuseButton.Clicked += () => Spend(Skill.Equip?.Cta, _module.FuseSkill);
        SubscribeToEvent<ShowSkillUpgradeAnimationEvent>(e => ShowBetter(e.Id, e.AthleteId, "Upgrade", "ViewCardUpgrade", e.Source));
        SubscribeToEvent<ShowSkillFuseAnimationEvent>(e => ShowBetter(e.Id, e.AthleteId, "Fuse", "ViewCardFuse", e.Source));
    }

    private void Spend(List<CallToAction>? offer, SpendCards spendCards)
    {
        // While it is seen what the last cards have done, there may be none left.
        if (offer is [{ Signiature: var signature }, ..])
        {
            spendCards(_athleteId, signature, Skill.Id).Forget();
        }
    }

    private void ShowBetter(string skillId, string athleteId, string trigger, string state, TaskCompletionSource source)
    {
        if (skillId == Skill.Id && athleteId == _athleteId)
        {
            source.EndWith(() => Improve(trigger, state)).Forget();
        }
    }

    private async Task Improve(string trigger, string state)
    {
        _isImproving = true;

        // What there was to do is done.
        _state.Show("improving");
        await this.Play(PlayImprovement(trigger, state));
        if (this.IsAlive())
        {
            // An animation that was hidden half-way has not called these.
            SetValuesFromAnimationEvent();
            OnUpdateButtonStatus();
        }
    }

    private IEnumerator<Wait> PlayImprovement(string trigger, string state)
    {
        _animator.TrySetTrigger(trigger);
        yield return Wait.For(_animator.WaitForAnimationEnd(state));
        yield return Wait.Seconds(_animDelay);
    }

    private void SetValues(SkillSlotData slotData)
    {
        var (skill, shards) = (slotData.SkillData, slotData.SkillData.Shards);
        var isMaxed = slotData.IsMaxed;
        _level.Text = isMaxed ? "max" : $"lvl {skill.Level}";
        _progress.Text = isMaxed ? string.Empty : $"{shards.Current}/{shards.Target}";
        _shardsProgressSlider.Value = isMaxed ? 1f : shards.Share;
    }

    private void UpdateSkillButton(SkillSlotData slotData) => _state.Show(slotData switch
    {
        { SkillData: { Upgrade.Status: SkillUpgradeState.Upgradeable, Equip.Status: SkillUpgradeState.Equippable } } => "both",
        { SkillData.Upgrade.Status: SkillUpgradeState.Upgradeable } => "upgradeable",
        { SkillData.Equip.Status: SkillUpgradeState.Equippable } => "equippable",
        { IsMaxed: true } => "maxed",
        { Status: SkillSlotData.Upgraded or SkillSlotData.Fused } => slotData.Status,
        _ => "collecting",
    });
}
