using Client.Core;
using Client.Core.Animation;
using Client.Features.Athletes;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents a new skin, which can be put on at once.</summary>
public sealed class GBSkinClaim : GBScreen<IRewardsModuleInternal>
{
    [ViewPart] private readonly FigureView _figure = null!;
    [ViewPart] private readonly Unveiling _unveiling = null!;
    [ViewPart] private readonly Animator _text = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Button _continueButton = null!;
    [ViewPart] private readonly Button _equipButton = null!;

    public void Populate(AthleteSkinData skin, AthleteMetaData athlete, string description)
    {
        (_nameLabel.Text, _description.Text) = (skin.Name, description);
        _module.ShowSkin(skin.Id, _figure.SceneObject.InstanceId).Forget();
        _equipButton.SceneObject.SetActive(athlete.IsOwned);
        _equipButton.Clicked += () =>
        {
            Close();
            _module.EquipSkin(skin.Id, athlete.TemplateId!).Forget();
        };
    }

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _continueButton.Clicked += Close;
        StartRoutine(ShowText());
    }

    private IEnumerator<Wait> ShowText()
    {
        _text.SceneObject.SetActive(false);
        yield return Wait.For(_unveiling.Play());
        _text.SceneObject.SetActive(true);
        _text.TrySetTrigger("Show");
    }
}
