using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;

namespace Client.Ui.Screens.Fade;

/// <summary>The old picture, until a line brings the new one, and a colour for a moment.</summary>
public sealed class GBFadeModule : BaseSceneBehaviour<IFadeModuleInternal>
{
    // Whoever forgets to show the new screen must not keep the player from it.
    private const float LongestCover = 10f;

    [ViewPart] private readonly OldPicture _fadingImage = null!;
    [ViewPart] private readonly CanvasGroup _fadeColor = null!;
    [ViewSetting] private readonly float _fadeInDuration = 0f;
    [ViewSetting] private readonly float _fadeOutDuration = 0.25f;
    private TweenSequence? _fade;
    private TweenSequence? _colorFade;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<CoverComingEvent>(_ => _fadingImage.Block());
        SubscribeToEvent<PictureEvent>(e =>
        {
            if (e.IsCovered)
            {
                Cover();
            }
            else if (_fadingImage.IsCovering)
            {
                Reveal();
            }
        });
        SubscribeToEvent<FadeEvent>(e => Fade(e.Duration));
        _fadeColor.SceneObject.SetActive(false);
    }

    protected override void ManagedCleanup()
    {
        _fade?.Kill();
        _colorFade?.Kill();
    }

    private void Cover()
    {
        _fade?.Kill();
        _fadingImage.Cover();
        _fade = World.Tweens.Sequence().CallAt(LongestCover, Reveal).InRealTime().For(this);
    }

    private void Reveal()
    {
        _fade?.Kill();
        _fade = World.Tweens.Sequence()
            .Append(World.Tweens.Value(0f, 1f, _fadeOutDuration, swept => _fadingImage.Swept = swept).With(Ease.InOutQuad))
            .InRealTime()
            .For(this);
    }

    private void Fade(float seconds)
    {
        _colorFade?.Kill();
        _fadeColor.SceneObject.SetActive(true);

        _colorFade = World.Tweens.Sequence()
            .Append(World.Tweens.Value(0f, 1f, _fadeInDuration, SetAlpha))
            .Wait(Math.Max(seconds - ((_fadeInDuration + _fadeOutDuration) / 2f), 0f))
            .Append(World.Tweens.Value(1f, 0f, _fadeOutDuration, SetAlpha))
            .Call(() => _fadeColor.SceneObject.SetActive(false))
            .InRealTime()
            .For(this);

        void SetAlpha(float alpha) => _fadeColor.Alpha = alpha;
    }
}
