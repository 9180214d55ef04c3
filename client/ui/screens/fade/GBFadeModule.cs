using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Fade;

/// <summary>The old picture over everything, and the line that takes it away.</summary>
public sealed class GBFadeModule : BaseSceneBehaviour<IFadeModuleInternal>
{
    // Whoever forgets to show the new screen must not keep the player from it.
    private const float LongestCover = 10f;

    // Later there is a loading screen, and whoever presses a key wants it to go.
    private const float LongestWish = 0.5f;

    [ViewPart] private readonly KeptPicture _fadingImage = null!;
    [ViewPart] private readonly SceneObject _touchZone = null!;
    [ViewPart] private readonly RectTransform _line = null!;
    [ViewPart] private readonly CanvasGroup _fadeColor = null!;
    [ViewSetting] private readonly float _fadeInDuration = 0f;
    [ViewSetting] private readonly float _fadeOutDuration = 0.25f;
    private TweenSequence? _fade;
    private TweenSequence? _colorFade;
    private KeptPress _press = null!;
    private double _coveredAt;

    protected override void ManagedAwake()
    {
        _press = new KeptPress(World);
        World.Input.Unhandled += KeepPress;
        SubscribeToEvent<CoverComingEvent>(_ =>
        {
            _touchZone.SetActive(true);
            _coveredAt = World.Time.UnscaledElapsed;
        });
        SubscribeToEvent<PictureEvent>(e =>
        {
            if (e.IsCovered)
            {
                Cover();
            }
            else if (_touchZone.IsActive)
            {
                Reveal();
            }
        });
        SubscribeToEvent<FadeEvent>(e => Fade(e.Duration));
        Show(isPictureSeen: false, isCovered: false);
        _fadeColor.SceneObject.SetActive(false);
    }

    protected override void ManagedCleanup()
    {
        World.Input.Unhandled -= KeepPress;
        _fade?.Kill();
        _colorFade?.Kill();
    }

    protected override void Update() => _press.Listen();

    private void KeepPress(string action)
    {
        if (_touchZone.IsActive && World.Time.UnscaledElapsed - _coveredAt < LongestWish)
        {
            _press.Keep(action);
        }
    }

    private void Cover()
    {
        _fade?.Kill();
        Show(isPictureSeen: true, isCovered: true);
        _fadingImage.Edge = null;
        _fade = World.Tweens.Sequence().CallAt(LongestCover, Reveal).InRealTime().For(this);
    }

    private void Reveal()
    {
        _fade?.Kill();
        Show(isPictureSeen: true, isCovered: false);
        var size = World.Screen.Size / PowerfulCanvasScaler.Fit(World.Screen.Size);
        var reach = (size.X + (size.Y * Shape.Lean) + _line.Size.X) / 2f;
        _fade = World.Tweens.Sequence()
            .Append(World.Tweens.Value(-reach, reach, _fadeOutDuration, MoveLine).With(Ease.InOutQuad))
            .Call(() => Show(isPictureSeen: false, isCovered: false))
            .InRealTime()
            .For(this);
        StartRoutine(_press.Replay());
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

    private void MoveLine(float place)
    {
        _fadingImage.Edge = place;
        _line.AnchoredPosition = _line.AnchoredPosition with { X = place };
    }

    /// <summary>What lies behind a cover cannot be pressed; what the line brings can at once.</summary>
    private void Show(bool isPictureSeen, bool isCovered)
    {
        _fadingImage.SceneObject.SetActive(isPictureSeen);
        _touchZone.SetActive(isCovered);
        _line.SceneObject.SetActive(isPictureSeen && !isCovered);
    }
}
