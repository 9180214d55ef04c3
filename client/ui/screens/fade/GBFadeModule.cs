using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;

namespace Client.Ui.Screens.Fade;

/// <summary>A colour over the screen. It takes all touches until it begins to go: from then on the player sees what there is to press.</summary>
public sealed class GBFadeModule : BaseSceneBehaviour<IFadeModuleInternal>
{
    [ViewPart] private readonly CanvasGroup _fadingImage = null!;
    [ViewSetting] private readonly float _fadeInDuration;
    [ViewSetting] private readonly float _fadeOutDuration;
    private TweenSequence? _fade;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<FadeEvent>(e => Fade(e.Duration));
        Reset();
    }

    protected override void ManagedCleanup() => _fade?.Kill();

    private void Reset() => _fadingImage.SceneObject.SetActive(false);

    private void Fade(float seconds)
    {
        _fade?.Kill();
        _fadingImage.SceneObject.SetActive(true);
        _fadingImage.BlocksTouches = true;
        _fade = World.Tweens.Sequence()
            .Append(World.Tweens.Value(0f, 1f, _fadeInDuration, SetAlpha))
            .Wait(Math.Max(seconds - ((_fadeInDuration + _fadeOutDuration) / 2f), 0f))
            .Call(() => _fadingImage.BlocksTouches = false)
            .Append(World.Tweens.Value(1f, 0f, _fadeOutDuration, SetAlpha))
            .Call(Reset)
            .InRealTime()
            .For(this);

        void SetAlpha(float alpha) => _fadingImage.Alpha = alpha;
    }
}
