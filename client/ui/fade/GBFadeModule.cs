using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;

namespace Client.Ui.Fade;

public sealed class GBFadeModule : BaseSceneBehaviour<IFadeModuleInternal>
{
    [ViewPart] private readonly CanvasGroup _fadingImage = null!;
    [ViewSetting] private readonly float _fadeInDuration = 0.15f;
    [ViewSetting] private readonly float _fadeOutDuration = 0.25f;
    private TweenSequence? _fade;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<FadeEvent>(e => Fade(e.Duration));
        SetAlpha(0f);
    }

    private void Fade(float duration)
    {
        _fade?.Kill();
        var tweens = World.Tweens;
        var rest = Math.Max(duration - ((_fadeInDuration + _fadeOutDuration) / 2f), 0f);
        _fade = tweens.Sequence()
            .Append(tweens.Value(_fadingImage.Alpha, 1f, _fadeInDuration, SetAlpha))
            .Wait(rest)
            .Append(tweens.Value(1f, 0f, _fadeOutDuration, SetAlpha))
            .InRealTime();
    }

    /// <summary>Nothing behind it can be pressed as long as any of it is seen.</summary>
    private void SetAlpha(float alpha)
    {
        _fadingImage.Alpha = alpha;
        _fadingImage.BlocksTouches = alpha > 0f;
    }
}
