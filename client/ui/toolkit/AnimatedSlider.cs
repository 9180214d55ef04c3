/*
 * Drives the Slider beside it, at once or through a tween. A target can be stored first and
 * approached later, or a value given directly. The tween belongs to this component, and each new
 * movement kills the one before, so two never write the slider at once.
 */
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Toolkit;

/// <summary>Moves the slider of its object to a value instead of jumping there.</summary>
public sealed class AnimatedSlider : Component
{
    [ViewSetting("seconds")] private readonly float _animationDurationSeconds = 0.35f;
    [ViewSetting] private readonly Ease _ease = Ease.Out;
    private Slider? _slider;
    private float _targetValue;

    public float Value => Slider.Value;

    private Slider Slider => _slider ??= SceneObject.GetComponent<Slider>()
        ?? throw new InvalidOperationException($"'{Name}' has no slider to animate.");

    public void SetSliderValue(float value)
    {
        World.Tweens.Kill(this);
        SetTargetValue(value);
        Slider.Value = value;
    }

    public void SetTargetValue(float value) => _targetValue = value;

    [Operation]
    public void AnimateToTargetValue() => AnimateToSpecificValueTween(_targetValue);

    /// <summary>
    /// Leaves the stored target as it is: a later AnimateToTargetValue still goes to the old one.
    /// </summary>
    public void AnimateToSpecificValue(float value) => AnimateToSpecificValueTween(value);

    public Tween AnimateToSpecificValueTween(float value)
    {
        World.Tweens.Kill(this);
        return World.Tweens.Value(Slider.Value, value, _animationDurationSeconds, next => Slider.Value = next).With(_ease).For(this);
    }

    protected override void OnDestroy() => World.Tweens.Kill(this);
}
