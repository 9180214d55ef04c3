using Client.Core;
using Client.Match.Bridge;
using Client.Platform;
using Client.Ui.Sound;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Timer;

/// <summary>The seconds that are left, over the pitch. It grows and beats when they run out.</summary>
public sealed class GBMatchTimerModule : BaseSceneBehaviour<IMatchTimerModuleInternal>
{
    // Always this much, never the measured time: on a slow machine the clock runs late instead of jumping over a second.
    private const float StepSeconds = 0.1f;
    private const int Minute = 60;

    [ViewPart] private readonly Shape _background = null!;
    [ViewPart] private readonly Label _timeLeft = null!;

    [ViewSetting] private readonly int _countdownStart = 10;
    [ViewSetting] private readonly int _countdownResizedStart = 5;
    [ViewSetting] private readonly float _punchAnimationStrength = 0.15f;
    [ViewSetting] private readonly float _largePunchAnimationStrength = 0.35f;
    [ViewSetting] private readonly float _punchAnimationDuration = 0.3f;
    [ViewSetting] private readonly Color _highlightColor = Color.White;
    [ViewSetting] private readonly string _countdownSound = "tick";
    [ViewSetting] private readonly string _lastSecondSound = "tick-last";
    [ViewSetting] private readonly float _quietVolume = 0.5f;

    private CanvasGroup _canvasGroup = null!;
    private GameHost? _host;

    protected override void ManagedAwake()
    {
        _canvasGroup = SceneObject.GetComponent<CanvasGroup>() ?? SceneObject.AddComponent<CanvasGroup>();
        SubscribeToEvent<InitMatchTimerEvent>(e => Begin(e.DurationSeconds));
        SubscribeToEvent<UpdateMatchTimerEvent>(e => Show(e.SecondsLeft));
        SubscribeToEvent<SetTimerVisibilityEvent>(e => SetVisible(e.IsVisible));
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
        _host = BaseClient.Instance?.Settings.Host;
        if (_host != null)
        {
            _host.PauseChanged += _module.OnApplicationPause;
        }
    }

    protected override void ManagedCleanup()
    {
        if (_host != null)
        {
            _host.PauseChanged -= _module.OnApplicationPause;
        }
    }

    private void Begin(int seconds)
    {
        StopAllRoutines();
        StartRoutine(Count());
        _timeLeft.Text = Format(seconds);

        IEnumerator<Wait> Count()
        {
            while (true)
            {
                yield return Wait.RealSeconds(StepSeconds);
                _module.OnUpdate(StepSeconds);
            }
        }
    }

    private string Format(int seconds) => seconds > _countdownStart ? $"{seconds / Minute}:{seconds % Minute:00}" : $"{seconds}";

    private void SetVisible(bool isVisible)
    {
        _canvasGroup.Alpha = isVisible ? 1f : 0f;
        _canvasGroup.BlocksTouches = isVisible;
    }

    private void Show(int secondsLeft)
    {
        _timeLeft.Text = Format(secondsLeft);
        if (secondsLeft > _countdownStart || _canvasGroup.Alpha == 0f)
        {
            return;
        }

        // The last seconds are seen and heard by whoever only watches the ball.
        var isLast = secondsLeft <= _countdownResizedStart;
        _background.Fill = new Paint(_highlightColor);
        World.Tweens.PunchScale(
            _timeLeft.SceneObject, isLast ? _largePunchAnimationStrength : _punchAnimationStrength, _punchAnimationDuration, swings: 2);
        if (secondsLeft > 0)
        {
            _module.PlayCountdownSound(new SimpleEffectDesign
            {
                Clip = secondsLeft == 1 ? _lastSecondSound : _countdownSound,
                Volume = isLast ? 1f : _quietVolume,
            });
        }
    }
}
