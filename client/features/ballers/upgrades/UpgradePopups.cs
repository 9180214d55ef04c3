using Client.Core;
using Client.Features.Skills;
using Client.Server;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Upgrades;

/// <summary>Stays until the cards have been spent.</summary>
public abstract class SpendCardsPopup : SkillPopup<IBallersUpgradeModuleInternal>
{
    protected SkillData _skillData = null!;
    protected string _athleteId = string.Empty;

    protected override Task ShowInfo() => _module.ShowInfo(_skillData.Id, _athleteId);

    protected void Populate(ActionCardPreview? preview, SkillData skillData, string athleteId)
    {
        (_skillData, _athleteId) = (skillData, athleteId);
        Open(preview);
    }

    protected Task Spend(List<CallToAction>? offer, SpendCards spendCards) =>
        spendCards(_athleteId, offer?.FirstOrDefault()?.Signiature ?? string.Empty, _skillData.Id);
}

/// <summary>On its next level.</summary>
public sealed class UpgradeBallerPopup : SpendCardsPopup
{
    [ViewPart("newLevelLabel")] private readonly Label _levelLabel = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnUpgradeClicked;
        SubscribeToEvent<HideUpgradeBallerPopupEvent>(_ => CloseWindow());
        SubscribeToEvent<ShowUpgradeBallerPopupEvent>(e =>
        {
            Populate(e.Preview, e.SkillData, e.AthleteId);
            _skillName.Text = e.SkillName;
            _levelLabel.Text = $"upgrade to level {e.SkillData.Upgrade?.NextLevel}";
        });
    }

    private void OnUpgradeClicked() => Spend(_skillData.Upgrade?.Cta, _module.UpgradeSkill).Forget();
}

/// <summary>On learning it.</summary>
public sealed class FuseSkillPopup : SpendCardsPopup
{
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnFuseClicked;
        SubscribeToEvent<HideFuseBallerPopupEvent>(_ => CloseWindow());
        SubscribeToEvent<ShowFuseSkillPopupEvent>(e =>
        {
            Populate(e.Preview, e.SkillData, e.AthleteId);
            _skillName.Text = $"fuse {e.SkillName}";
        });
    }

    private void OnFuseClicked() => Spend(_skillData.Equip?.Cta, _module.FuseSkill).Forget();
}
