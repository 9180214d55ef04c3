using Client.Core;
using Client.Core.Animation;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents a new skin, which can be put on at once.</summary>
public sealed class GBSkinClaim : GBScreen<IRewardsModuleInternal>
{
    private const float SecondsBeforeText = 0.5f;

    [ViewPart] private readonly FigureView _figure = null!;
    [ViewPart] private readonly Animator _text = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Button _continueButton = null!;
    [ViewPart] private readonly Button _equipButton = null!;

    public void Populate(string skinId, string name, string description)
    {
        (_nameLabel.Text, _description.Text) = (name, description);
        _module.ShowSkin(skinId, _figure.SceneObject.InstanceId).Forget();
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _continueButton.Clicked += Close;
        _equipButton.SceneObject.SetActive(false);
        StartRoutine(ShowText());
    }

    private IEnumerator<Wait> ShowText()
    {
        _text.SceneObject.SetActive(false);
        yield return Wait.RealSeconds(SecondsBeforeText);
        _text.SceneObject.SetActive(true);
        _text.TrySetTrigger("Show");
    }
}
