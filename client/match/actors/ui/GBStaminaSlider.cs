using Client.Core;
using Client.Core.Tools;
using Scene;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Match.Actors.Ui;

/// <summary>Below the feet of the selected athlete: what is left for sprints.</summary>
public sealed class GBStaminaSlider : BaseSceneBehaviour<IMatchActorsUIModuleInternal>, IPitchMarker
{
    [ViewPart] private readonly Slider _slider = null!;
    [ViewPart] private readonly SceneObject? _blink;

    [ViewSetting] private readonly Color _normalColor = Color.Parse("#7BF25C");
    [ViewSetting] private readonly Color _lowEnergyColor = Color.Parse("#FF485A");
    [ViewSetting] private readonly float _minGradientFraction = 0.2f;
    [ViewSetting] private readonly float _maxGradientFraction = 0.6f;
    [ViewSetting] private readonly float _offset = -16f;

    private RectTransform _place = null!;
    private Shape _sliderBar = null!;
    private StaminaViewMode _currentMode;

    public void Follow()
    {
        if (SceneObject.IsActive && _module.GetSelectedAthlete() is { } athlete)
        {
            Show(athlete);
        }
    }

    protected override void ManagedAwake()
    {
        _place = SceneObject.GetComponent<RectTransform>()!;
        _sliderBar = _slider.Fill!.SceneObject.GetComponent<Shape>()!;
        SubscribeToEvent<UpdateStaminaEvent>(e => SetMode(e.Mode));
        SceneObject.SetActive(false);
    }

    private void SetMode(StaminaViewMode mode)
    {
        _currentMode = mode;
        if (mode == StaminaViewMode.NotVisible)
        {
            Disable();
        }
        else if (mode == StaminaViewMode.Visible && _module.GetSelectedAthlete() is { } athlete)
        {
            SceneObject.SetActive(true);
            Show(athlete);
            _module.SetOffset(PointerOffsetType.StaminaOn);
        }
    }

    private void Disable()
    {
        SceneObject.SetActive(false);
        _module.SetOffset(PointerOffsetType.Default);
    }

    private void Show(string athlete)
    {
        _place.MoveOver(_module.MatchCamera.ToScreen(_module.GetAthletePosition(athlete) with { Y = 0f }), _offset);
        var fraction = _module.GetStamina() / _module.GetMaxStamina();
        _slider.Value = fraction;
        _sliderBar.Fill = new Paint(Tint(fraction));
        _blink?.SetActive(fraction.EqualsWithTolerance(0f, FloatExtensions.MediumTolerance));
        if (_currentMode == StaminaViewMode.HideWhenFull && fraction.EqualsWithTolerance(1f, FloatExtensions.MediumTolerance))
        {
            Disable();
        }
    }

    private Color Tint(float fraction) => Color.Lerp(
        _lowEnergyColor, _normalColor, Math.Clamp(fraction.Map(_minGradientFraction, _maxGradientFraction, 0f, 1f), 0f, 1f));
}
