using System.Globalization;
using Scene.Objects;

namespace Scene.Widgets;

/// <summary>Writes the value of a slider that stands beside it on its label.</summary>
public sealed class ShownValue : Component
{
    private Slider? _slider;

    /// <summary>The slider's name.</summary>
    public string Of { get; set; } = string.Empty;

    public float Factor { get; set; } = 1f;

    /// <summary>A .NET number format.</summary>
    public string Format { get; set; } = "0";

    protected override void OnEnable() => _slider = SceneObject.Parent?.Find(Of)?.GetComponent<Slider>();

    // Asked each step: a slider that is set silently raises no event.
    protected override void Update()
    {
        if (_slider.IsAlive() && SceneObject.GetComponent<Label>() is { } label)
        {
            label.Text = (_slider.Value * Factor).ToString(Format, CultureInfo.InvariantCulture);
        }
    }
}
