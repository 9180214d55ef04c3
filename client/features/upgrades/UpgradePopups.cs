using Client.Core;
using Client.Features.Skills;
using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Upgrades;

/// <summary>Asks whether to spend the cards of a skill, and stays until that is done.</summary>
public abstract class SpendCardsPopup : GBScreen<IBallersUpgradeModuleInternal>
{
    protected SkillData _skillData = null!;
    protected string _athleteId = string.Empty;
    [ViewPart] protected readonly Label _skillName = null!;
    [ViewPart] protected readonly Button _confirmButton = null!;
    [ViewPart] private readonly SceneObject _cardRoot = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    [ViewPart("closeButton")] private readonly List<Button> _closeButtons = [];

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButtons.ForEach(button => button.Clicked += Close);
        _infoButton.Clicked += () =>
        {
            Close();
            _module.ShowInfo(_skillData.Id, _athleteId).Forget();
        };
    }

    protected void Populate(ActionCardPreview? preview, SkillData skillData, string athleteId)
    {
        (_skillData, _athleteId) = (skillData, athleteId);
        if (preview is not null)
        {
            preview.SetAllLabelRelatedObjectsVisibility(isVisible: false);
            preview.SceneObject.SetParent(_cardRoot, keepWorldPose: false);
            preview.SceneObject.SetActive(true);
        }
    }
}

/// <summary>On its next level.</summary>
public sealed class UpgradeBallerPopup : SpendCardsPopup
{
    [ViewPart] private readonly Label _levelLabel = null!;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnUpgradeClicked;
        SubscribeToEvent<HideUpgradeBallerPopupEvent>(_ => Close());
        SubscribeToEvent<ShowUpgradeBallerPopupEvent>(e =>
        {
            Populate(e.Preview, e.SkillData, e.AthleteId);
            _skillName.Text = e.SkillName;
            _levelLabel.Text = $"upgrade to level {e.SkillData.Upgrade?.NextLevel}";
        });
    }

    private void OnUpgradeClicked() => _module.UpgradeSkill(_athleteId, _skillData.Signature ?? string.Empty, _skillData.Id).Forget();
}

/// <summary>On learning it.</summary>
public sealed class FuseSkillPopup : SpendCardsPopup
{
    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _confirmButton.Clicked += OnFuseClicked;
        SubscribeToEvent<HideFuseBallerPopupEvent>(_ => Close());
        SubscribeToEvent<ShowFuseSkillPopupEvent>(e =>
        {
            Populate(e.Preview, e.SkillData, e.AthleteId);
            _skillName.Text = $"fuse {e.SkillName}";
        });
    }

    private void OnFuseClicked() => _module.FuseSkill(_athleteId, _skillData.Signature ?? string.Empty, _skillData.Id).Forget();
}
