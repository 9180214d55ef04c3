using System.Numerics;
using Client.Core;
using Client.Match.Bridge;
using Client.Platform;
using Client.Ui.Sound;
using Scene;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Timer;

/// <summary>
/// The seconds that are left, over the pitch. The last ones beat, are heard, and at last stand there large, as long as the clock runs.
/// </summary>
public sealed class GBMatchTimerModule : BaseSceneBehaviour<IMatchTimerModuleInternal>
{
    // Always this much, never the measured time: on a slow machine the clock runs late instead of jumping over a second.
    private const float StepSeconds = 0.1f;

    // After that a large number waits for the next one in its usual place.
    private const float LargeSeconds = 1.3f;

    [ViewPart] private readonly RectTransform _container = null!;
    [ViewPart] private readonly Shape _background = null!;
    [ViewPart] private readonly Label _timeLeft = null!;

    [ViewSetting] private readonly int _countdownStart = 10;
    [ViewSetting] private readonly int _countdownResizedStart = 5;
    [ViewSetting] private readonly float _transitionToRedDuration = 0.15f;
    [ViewSetting] private readonly float _redColorDuration = 0.7f;
    [ViewSetting] private readonly float _transitionOutOfRedDuration = 0.4f;
    [ViewSetting] private readonly float _punchAnimationStrength = 0.25f;
    [ViewSetting] private readonly float _punchAnimationDuration = 0.3f;
    [ViewSetting] private readonly float _largeTimerYDelta = -50f;
    [ViewSetting] private readonly Color _highlightColor = Color.White;
    [ViewSetting] private readonly string _countdownSound = "tick";
    [ViewSetting] private readonly string _lastSecondSound = "tick-last";

    private CanvasGroup _canvasGroup = null!;
    private GameHost? _host;
    private Vector2 _usualPlace;
    private float _usualSize;
    private Tween? _rest;

    protected override void ManagedAwake()
    {
        _canvasGroup = SceneObject.GetComponent<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>();
        SubscribeToEvent<InitMatchTimerEvent>(e => Begin(e.DurationSeconds));
        SubscribeToEvent<UpdateMatchTimerEvent>(e => Show(e.SecondsLeft));
        SubscribeToEvent<SetTimerVisibilityEvent>(e => SetVisible(e.IsVisible));
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        (_usualPlace, _usualSize) = (_container.AnchoredPosition, _timeLeft.FontSize);
        _host = BaseClient.Instance?.Settings.Host;
        if (_host is not null)
        {
            _host.PauseChanged += _module.OnApplicationPause;
        }
    }

    protected override void ManagedCleanup()
    {
        _rest?.Kill();
        if (_host is not null)
        {
            _host.PauseChanged -= _module.OnApplicationPause;
        }
    }

    private void Begin(int seconds)
    {
        StopAllRoutines();
        StartRoutine(Count());
        _timeLeft.Text = $"{seconds}";

        IEnumerator<Wait> Count()
        {
            while (true)
            {
                yield return Wait.RealSeconds(StepSeconds);
                _module.OnUpdate(StepSeconds);
            }
        }
    }

    private void SetVisible(bool isVisible)
    {
        _canvasGroup.Alpha = isVisible ? 1f : 0f;
        _canvasGroup.BlocksTouches = isVisible;
    }

    private void Show(int secondsLeft)
    {
        _timeLeft.Text = $"{secondsLeft}";
        if (secondsLeft > _countdownStart)
        {
            return;
        }

        if (secondsLeft == _countdownStart)
        {
            World.Tweens.Sequence()
                .Append(Paint(Color.White, _highlightColor, _transitionToRedDuration))
                .Wait(_redColorDuration)
                .Append(Paint(_highlightColor, Color.White, _transitionOutOfRedDuration))
                .For(this);
            Play(_countdownSound);
        }

        World.Tweens.PunchScale(_timeLeft.SceneObject, _punchAnimationStrength, _punchAnimationDuration, swings: 2);
        if (secondsLeft <= _countdownResizedStart)
        {
            SetLarge(true);
            _rest?.Kill();
            _rest = World.Tweens.Delay(LargeSeconds, () => SetLarge(false));
        }

        if (secondsLeft >= 2 && secondsLeft <= _countdownResizedStart)
        {
            Play(_countdownSound);
        }
        else if (secondsLeft == 1)
        {
            Play(_lastSecondSound);
        }
        else if (secondsLeft == 0)
        {
            _timeLeft.SceneObject.SetActive(false);
        }
    }

    private void SetLarge(bool isLarge)
    {
        _container.AnchoredPosition = _usualPlace + (isLarge ? new Vector2(0f, _largeTimerYDelta) : Vector2.Zero);
        _background.SceneObject.SetActive(!isLarge);
        _timeLeft.FontSize = isLarge ? MatchTimerData.LargeFontSize : _usualSize;
    }

    private Tween Paint(Color from, Color to, float seconds) =>
        World.Tweens.Value(0f, 1f, seconds, share => _timeLeft.Color = Color.Lerp(from, to, share));

    private void Play(string clip) => _module.PlayCountdownSound(new SimpleEffectDesign { Clip = clip });
}
