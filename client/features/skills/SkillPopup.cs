using Client.Core;
using Client.Ui.Screens;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Skills;

/// <summary>Asks whether to spend the cards of a skill. Its info button tells all about it.</summary>
public abstract class SkillPopup<TModule> : GBPopup<TModule>
    where TModule : class
{
    [ViewPart] protected readonly Label _skillName = null!;
    [ViewPart] protected readonly Button _confirmButton = null!;
    [ViewPart] private readonly SceneObject _cardRoot = null!;
    [ViewPart] private readonly Button _infoButton = null!;
    private ActionCardPreview? _preview;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _infoButton.Clicked += () =>
        {
            ShowInfo().Forget();
            CloseWindow();
        };
    }

    protected abstract Task ShowInfo();

    /// <param name="preview">A card of the popup's own.</param>
    protected void Open(ActionCardPreview? preview)
    {
        // The one before may still be on its way out.
        OnHidden();
        _preview = preview;
        preview?.SetAllLabelRelatedObjectsVisibility(isVisible: false);
        preview?.SetAmount(0);
        preview?.SceneObject.SetParent(_cardRoot, keepWorldPose: false);
        Open();
    }

    protected override void OnHidden()
    {
        _preview?.SceneObject.Destroy();
        _preview = null;
    }
}
