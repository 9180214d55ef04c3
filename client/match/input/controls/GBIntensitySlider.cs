using Client.Core;
using Client.Core.Tools;
using Client.Match.Actors.Ui;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Input.Controls;

/// <summary>Fills at the selected athlete while a pass or a shot is held.</summary>
public sealed class GBIntensitySlider : BaseSceneBehaviour<IMatchInputModuleInternal>
{
    [ViewPart] private readonly Slider _slider = null!;
    [ViewPart] private readonly SceneObject _visibleContent = null!;

    private bool _recordingDuration;
    private float _pressedTime;
    private float _timeAtMax;
    private float _maxIntensity;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<GetIntensityDurationEvent>(request => request.Duration = _pressedTime);
        SubscribeToEvent<ResetIntensityEvent>(_ => Reset());
        SubscribeToEvent<StartIntensityEvent>(Begin);
        SubscribeToEvent<StopIntensityEvent>(_ => End());
        _visibleContent.SetActive(false);
    }

    protected override void Update()
    {
        if (!_recordingDuration || !FollowAthlete())
        {
            return;
        }

        var elapsed = World.Time.DeltaTime;
        _slider.Value += elapsed / _maxIntensity;
        var pressed = _pressedTime + elapsed;
        _pressedTime = Math.Min(pressed, _maxIntensity);
        if (pressed < _maxIntensity)
        {
            return;
        }

        var stay = _module.StayAtMaxSeconds;
        _timeAtMax = Math.Min(_timeAtMax + elapsed, stay);
        if (stay < FloatExtensions.MediumTolerance || _timeAtMax >= stay)
        {
            _recordingDuration = false;
            _broadcaster.Broadcast(new MaxIntensityReachedEvent());
        }
    }

    private void Begin(StartIntensityEvent start)
    {
        _recordingDuration = true;
        _maxIntensity = start.MaxIntensity;
        Reset();
        if (start.WithSlider)
        {
            FollowAthlete();
        }

        _visibleContent.SetActive(start.WithSlider);
    }

    private void End()
    {
        _recordingDuration = false;
        _visibleContent.SetActive(false);
    }

    private void Reset() => (_slider.Value, _pressedTime, _timeAtMax) = (0f, 0f, 0f);

    /// <summary>False when no athlete is selected.</summary>
    private bool FollowAthlete()
    {
        if (_module.GetSelectedAthlete() is not { } athlete)
        {
            return false;
        }

        SceneObject.GetComponent<RectTransform>()!.MoveOver(_module.MatchCamera.ToScreen(_module.GetAthletePosition(athlete)));
        return true;
    }
}
