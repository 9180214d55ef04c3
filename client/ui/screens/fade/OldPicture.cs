using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Screens.Fade;

/// <summary>What the player saw last, over everything, and the pitch line that takes it away.</summary>
public sealed class OldPicture : Component, IPropertySource
{
    [ViewPart] private readonly KeptPicture _picture = null!;
    [ViewPart] private readonly SceneObject _touchZone = null!;
    [ViewPart] private readonly RectTransform _line = null!;
    private double _coveredAt;

    /// <summary>Whether what lies behind it cannot be pressed.</summary>
    public bool IsCovering => _touchZone.IsActive;

    /// <summary>For how long that has been so.</summary>
    public double Seconds => World.Time.UnscaledElapsed - _coveredAt;

    /// <summary>
    /// How much of it the line has taken away, from 0 to 1. What the line brings can be pressed at once.
    /// </summary>
    public float Swept
    {
        get;
        set
        {
            field = value;
            var size = World.Screen.Size / PowerfulCanvasScaler.Fit(World.Screen.Size);
            var reach = (size.X + (size.Y * Shape.Lean) + _line.Size.X) / 2f;
            var place = reach * ((2f * value) - 1f);
            _picture.Edge = place;
            _line.AnchoredPosition = _line.AnchoredPosition with { X = place };
            Show(isSeen: value < 1f, isLineSeen: value < 1f);
            if (IsCovering)
            {
                _touchZone.SetActive(false);
                foreach (var press in World.All<KeptPress>())
                {
                    press.Replay();
                }
            }
        }
    }

    /// <summary>From now on nothing behind it can be pressed. It is seen from <see cref="Cover"/> on.</summary>
    public void Block()
    {
        _touchZone.SetActive(true);
        _coveredAt = World.Time.UnscaledElapsed;
    }

    /// <summary>Shows the picture that has been kept.</summary>
    public void Cover()
    {
        _picture.Edge = null;
        Show(isSeen: true, isLineSeen: false);
    }

    public AnimatedProperty? Property(string name) => name == "swept" ? new(() => Swept, value => Swept = value) : null;

    private void Show(bool isSeen, bool isLineSeen)
    {
        _picture.SceneObject.SetActive(isSeen);
        _line.SceneObject.SetActive(isLineSeen);
    }
}
