using System.Numerics;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>
/// Places the active children of its object one after another, and fits it around them. Unlike a row or a column, it does so only when
/// it is asked to, so that animations can move the children afterwards.
/// </summary>
public sealed class LayoutTransform : Component
{
    [ViewSetting] private readonly Axis _layoutType = Axis.Horizontal;
    [ViewSetting] private readonly Edges _margins = default;
    [ViewSetting] private readonly bool _invertOrder = false;
    [ViewSetting] private readonly bool _invertDirection = false;
    [ViewSetting] private readonly bool _dontFit = false;
    [ViewSetting] private readonly bool _takeChildLocalScaleIntoAccount = false;
    [ViewSetting] private readonly bool _overridePivot = true;
    [ViewSetting] private readonly bool _layoutOnEnable = false;
    [ViewSetting] private readonly bool _layoutOnStart = false;

    /// <summary>Between two children.</summary>
    public float Padding { get; set; }

    public Edges Margins => _margins;

    private bool IsVertical => _layoutType == Axis.Vertical;

    public void Layout()
    {
        var (first, last) = IsVertical ? (_margins.Top, _margins.Bottom) : (_margins.Left, _margins.Right);
        var near = _invertDirection ? 1f : 0f;
        var anchor = IsVertical ? new Vector2(0.5f, 1f - near) : new Vector2(near, 0.5f);
        var (sum, count) = (0f, 0);
        foreach (var child in FindChildren())
        {
            child.AnchorMin = child.AnchorMax = anchor;
            if (_overridePivot)
            {
                child.Pivot = anchor;
            }

            var way = (first + sum + (Padding * count)) * (_invertDirection ? -1f : 1f);
            child.AnchoredPosition = IsVertical ? new Vector2(0f, -way) : new Vector2(way, -_margins.Top);
            sum += ExtentOf(child);
            count++;
        }

        if (!_dontFit)
        {
            SceneObject.GetComponent<RectTransform>()!.SetSize(_layoutType, first + sum + (Padding * Math.Max(count - 1, 0)) + last);
        }
    }

    protected override void OnEnable()
    {
        if (_layoutOnEnable)
        {
            Layout();
        }
    }

    protected override void Start()
    {
        if (_layoutOnStart)
        {
            Layout();
        }
    }

    private IEnumerable<RectTransform> FindChildren()
    {
        var children = SceneObject.Children
            .Where(child => child is { IsActive: true, IsDestroyed: false } && child.GetComponent<LayoutIgnore>() is null)
            .Select(child => child.GetComponent<RectTransform>())
            .OfType<RectTransform>()
            .ToList();
        return _invertOrder ? children.AsEnumerable().Reverse() : children;
    }

    private float ExtentOf(RectTransform child)
    {
        var scale = _takeChildLocalScaleIntoAccount ? child.Transform.LocalScale : Vector3.One;
        return IsVertical ? child.Size.Y * scale.Y : child.Size.X * scale.X;
    }
}

/// <summary>A child that <see cref="LayoutTransform"/> leaves where it is.</summary>
public sealed class LayoutIgnore : Component;
