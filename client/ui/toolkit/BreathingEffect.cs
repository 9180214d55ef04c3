using System.Numerics;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>Lets its object grow and shrink for as long as it is seen.</summary>
public sealed class BreathingEffect : Component
{
    [ViewSetting] private readonly float _minScale = 0.5f;
    [ViewSetting] private readonly float _maxScale = 1.5f;
    [ViewSetting] private readonly float _scaleAmount = 1f;
    [ViewSetting] private readonly float _baseDuration = 2f;
    [ViewSetting] private readonly float _minSpeed = 0.5f;
    [ViewSetting] private readonly float _maxSpeed = 2f;

    // The curve of a breath, t * t * (a - b * t): with 3 and 2 it begins and ends softly.
    [ViewSetting] private readonly float _smoothStepA = 3f;
    [ViewSetting] private readonly float _smoothStepB = 2f;
    [ViewSetting] private readonly bool _randomizeScale = false;
    [ViewSetting] private readonly bool _randomizeSpeed = false;

    // Switched off in the middle of a breath, it must not take that for its size.
    private Vector3? _original;

    protected override void OnEnable() => StartRoutine(Breathe(_original ??= Transform.LocalScale));

    private IEnumerator<Wait> Breathe(Vector3 original)
    {
        while (true)
        {
            var largest = original * _scaleAmount * (_randomizeScale ? Random.Shared.Between(_minScale, _maxScale) : _maxScale);
            var seconds = _baseDuration / (_randomizeSpeed ? Random.Shared.Between(_minSpeed, _maxSpeed) : 1f);
            yield return Wait.For(ScaleTo(largest, seconds));
            yield return Wait.For(ScaleTo(original * _scaleAmount, seconds));
        }
    }

    private IEnumerator<Wait> ScaleTo(Vector3 end, float seconds)
    {
        var start = Transform.LocalScale;
        for (var elapsed = World.Time.DeltaTime; elapsed < seconds; elapsed += World.Time.DeltaTime)
        {
            var t = elapsed / seconds;
            Transform.LocalScale = Vector3.Lerp(start, end, Math.Clamp(t * t * (_smoothStepA - (_smoothStepB * t)), 0f, 1f));
            yield return Wait.NextStep;
        }

        Transform.LocalScale = end;
    }
}
