using System.Globalization;
using Scene.Animation;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>The number on its label rolls to a new value, so that the player sees that something came or went.</summary>
public sealed class RollingNumber : Component
{
    private const float RollSeconds = 0.5f;
    private const float PunchStrength = 0.15f;
    private const float PunchSeconds = 0.2f;

    private Tween? _roll;
    private double _shown;
    private long? _value;

    /// <summary>A .NET number format.</summary>
    public string Format { get; set; } = "N0";

    /// <summary>The first one is there at once, as when a screen opens. Every later one is rolled to.</summary>
    public long Value
    {
        get => _value ?? 0;
        set
        {
            if (_value == value)
            {
                return;
            }

            var (isFirst, from) = (_value is null, _shown);
            _value = value;
            if (isFirst)
            {
                Show(value);
                return;
            }

            _roll?.Kill();
            _roll = World.Tweens.Value(0f, 1f, RollSeconds, t => Show(from + ((value - from) * t)))
                .InRealTime()
                .For(this)
                .Then(() => World.Tweens.PunchScale(SceneObject, PunchStrength, PunchSeconds, swings: 1).InRealTime());
        }
    }

    /// <summary>Shows a text in place of an unknown number. The next number is there at once again.</summary>
    public void ShowInstead(string text)
    {
        _roll?.Kill();
        _value = null;
        SceneObject.GetComponent<Label>()?.Text = text;
    }

    private void Show(double value)
    {
        _shown = value;
        if (SceneObject.GetComponent<Label>() is { } label)
        {
            label.Text = Math.Round(value).ToString(Format, CultureInfo.InvariantCulture);
        }
    }
}
