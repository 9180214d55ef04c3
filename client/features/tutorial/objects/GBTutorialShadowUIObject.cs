using Client.Core.Animation;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;

namespace Client.Features.Tutorial.Objects;

/// <summary>Darkens the screen behind what a lesson is about.</summary>
public sealed class GBTutorialShadowUIObject : GBTutorialUIObject
{
    [ViewPart] private readonly Animator? _animator = null;
    [ViewPart] private readonly SceneObject _image = null!;

    protected override void OnExecute()
    {
        base.OnExecute();
        if (!_animator.TrySetTrigger("FadeIn"))
        {
            _image.SetActive(true);
        }
    }

    protected override void OnDestroyActionIssued()
    {
        _image.SetActive(false);
        base.OnDestroyActionIssued();
    }
}
