using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Fade;

/// <summary>What the player saw last, until a line has brought the new screen, and a colour for a moment.</summary>
public sealed class GBFadeModule : BaseSceneBehaviour<IFadeModuleInternal>
{
    [ViewPart] private readonly KeptPicture _fadingImage = null!;
    [ViewPart] private readonly RectTransform _line = null!;
    [ViewPart] private readonly CanvasGroup _fadeColor = null!;
    [ViewSetting] private readonly float _fadeInDuration = 0f;
    [ViewSetting] private readonly float _fadeOutDuration = 0.25f;
    private TweenSequence? _sweep;
    private TweenSequence? _colorFade;

    protected override void ManagedAwake()
    {

        // The line may still be on its way. It stops where the player sees it.
        SubscribeToEvent<CoverComingEvent>(_ => _sweep?.Kill());
        SubscribeToEvent<CoverEvent>(_ =>
        {
            _fadingImage.Edge = null;
            _fadingImage.SceneObject.SetActive(true);
            _line.SceneObject.SetActive(false);
        });
        SubscribeToEvent<RevealEvent>(_ => Reveal());
        SubscribeToEvent<FadeEvent>(e => Fade(e.Duration));
        _fadeColor.SceneObject.SetActive(false);
    }

    protected override void ManagedCleanup()
    {
        _sweep?.Kill();
        _colorFade?.Kill();
    }

    private void Reveal()
    {
        _line.SceneObject.SetActive(true);
        _sweep = World.Tweens.Sequence()
            .Append(World.Tweens.Value(0f, 1f, _fadeOutDuration, MoveLine).With(Ease.InOutQuad))
            .Call(() =>
            {
                _fadingImage.SceneObject.SetActive(false);
                _line.SceneObject.SetActive(false);
                _module.OnRevealed();
            })
            .InRealTime()
            .For(this);
    }

    /// <param name="progress">From 0, left of the screen, to 1, right of it.</param>
    private void MoveLine(float progress)
    {
        var size = World.Screen.Size / PowerfulCanvasScaler.Fit(World.Screen.Size);
        var reach = (size.X + (size.Y * Shape.Lean) + _line.Size.X) / 2f;
        var place = reach * ((2f * progress) - 1f);
        _fadingImage.Edge = place;
        _line.AnchoredPosition = _line.AnchoredPosition with { X = place };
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
