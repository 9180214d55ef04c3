using System.Globalization;
using Scene.Objects;
using Scene.Views;

namespace Scene.Widgets;

/// <summary>A small number at a corner: so many things wait there. Without any it is not seen.</summary>
public sealed class Badge : Component
{
    // More would not fit, and nobody counts them.
    private const int Most = 99;

    [ViewPart]
    private readonly Label _count = null!;

    public int Count
    {
        get => int.TryParse(_count.Text, CultureInfo.InvariantCulture, out var count) ? count : 0;
        set
        {
            _count.Text = Math.Min(value, Most).ToString(CultureInfo.InvariantCulture);
            SceneObject.SetActive(value > 0);
        }
    }

    // A view may have it before anybody has counted.
    protected override void Awake() => SceneObject.SetActive(Count > 0);
}
