using System.Globalization;
using Scene.Objects;
using Scene.Views;

namespace Scene.Widgets;

/// <summary>A small number at a corner: so many things wait there. Without any it is not seen. Some only say that there is something.</summary>
public sealed class Badge : Component
{
    private const string Something = "!";

    [ViewPart] private readonly Label _count = null!;
    [ViewSetting] private readonly bool _alwaysSingle = false;

    public int Count
    {
        get => _count.Text == Something ? 1 : int.TryParse(_count.Text, CultureInfo.InvariantCulture, out var count) ? count : 0;
        set
        {
            _count.Text = _alwaysSingle ? Something : value.ToString(CultureInfo.InvariantCulture);
            SceneObject.SetActive(value > 0);
        }
    }

    // A view may have it before anybody has counted.
    protected override void Awake() => SceneObject.SetActive(Count > 0);
}
