using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Loading;

/// <summary>How long loading takes is not known beforehand, so the bar fills again and again.</summary>
public sealed class LoadingScreenProgressBar : Component
{
    [ViewPart] private readonly CanvasGroup _progressBarCanvasGroup = null!;
    [ViewPart] private readonly Slider _slider = null!;
    [ViewSetting] private readonly float _usualSeconds = 2f;
    private float _seconds = float.PositiveInfinity;

    public void StartAnimation(float seconds)
    {
        _seconds = seconds > 0f ? seconds : _usualSeconds;
        _slider.Value = 0f;
    }

    public void SetVisibility(bool isVisible) => _progressBarCanvasGroup.Alpha = isVisible ? 1f : 0f;

    protected override void Update() => _slider.Value = (_slider.Value + (World.Time.UnscaledDeltaTime / _seconds)) % 1f;
}
