using Client.Core;
using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Presents a new skin, which can be put on at once.</summary>
public sealed class GBSkinClaim : GBClaimScreen
{
    [ViewPart] private readonly Unveiling _unveiling = null!;
    [ViewPart] private readonly Animator _text = null!;
    [ViewPart] private readonly Label _nameLabel = null!;
    [ViewPart] private readonly Label _description = null!;
    [ViewPart] private readonly Button _continueButton = null!;
    [ViewPart] private readonly Button _equipButton = null!;

    private ShowSkinClaimEvent? _skin;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        SubscribeToEvent<ShowSkinClaimEvent>(Populate);
        _continueButton.Clicked += CloseView;
        _equipButton.Clicked += () =>
        {
            _module.EquipSkin(_skin!.SkinId, _skin.TemplateId, _nameLabel.Text).Forget();
            CloseView();
        };
        StartRoutine(ShowText());
    }

    private void Populate(ShowSkinClaimEvent e)
    {
        if (_skin is not null)
        {
            // Another one comes in front of this one.
            return;
        }

        _skin = e;
        (_nameLabel.Text, _description.Text) = (e.Name, e.Description);
        _equipButton.SceneObject.SetActive(e.CanBeWorn);
    }

    private IEnumerator<Wait> ShowText()
    {
        _text.SceneObject.SetActive(false);
        yield return Wait.For(_unveiling.Play());
        _text.SceneObject.SetActive(true);
        _text.TrySetTrigger("Show");
    }
}
