using Client.Core;
using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Skills;

/// <summary>Asks whether to spend the cards of a skill. Whoever is not sure reads all about it first.</summary>
public abstract class SkillPopup<TModule> : GBScreen<TModule>
    where TModule : class
{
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
            ShowInfo().Forget();
        };
    }

    protected abstract Task ShowInfo();

    protected void ShowCard(ActionCardPreview? preview)
    {
        preview?.SetAllLabelRelatedObjectsVisibility(isVisible: false);
        preview?.SceneObject.SetParent(_cardRoot, keepWorldPose: false);
        preview?.SceneObject.SetActive(true);
    }
}
