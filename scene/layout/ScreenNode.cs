using System.Numerics;
using Scene.Widgets;

namespace Scene.Layout;

/// <summary>What a rectangle has from those around it: opacity, window, scale, and whether it can be touched.</summary>
internal sealed class ScreenNode(RectTransform rect)
{
    private Canvas? _canvas;
    private CanvasGroup? _group;
    private Mask? _mask;
    private float _canvasScale = 1f;
    private Vector2 _shift;

    public RectTransform Rect { get; } = rect;

    public ScreenNode? Parent { get; private set; }

    public float Alpha { get; private set; }

    public bool BlocksTouches { get; private set; }

    /// <summary>Whether no canvas around it is switched off, and something of it lies inside its window.</summary>
    public bool IsShown { get; private set; }

    /// <summary>The part of the screen that it is seen in: pixels, with y downwards.</summary>
    public Rect? Clip { get; private set; }

    /// <summary>Where it has faded away.</summary>
    public Rect? Fade { get; private set; }

    /// <summary>Takes its place in the tree and looks at its object's components anew.</summary>
    public void Attach(ScreenNode? parent)
    {
        Parent = parent;
        (_canvas, _group, _mask) = (null, null, null);
        var components = Rect.SceneObject.Components;
        for (var i = 0; i < components.Count; i++)
        {
            if (components[i].IsDestroyed)
            {
                continue;
            }

            _canvas ??= components[i] as Canvas;
            _group ??= components[i] as CanvasGroup;
            _mask ??= components[i] as Mask;
        }
    }

    public void Inherit(Vector2 screen)
    {
        var group = _group is { IsEnabled: true } ? _group : null;
        Alpha = (Parent?.Alpha ?? 1f) * (group?.Alpha ?? 1f);
        BlocksTouches = Parent?.BlocksTouches != false && group?.BlocksTouches != false;
        var shift = Vector2.Zero;
        var isSeen = _canvas?.TryProject(out shift) != false;
        _shift = (Parent?._shift ?? Vector2.Zero) + shift;
        _canvasScale = Parent?._canvasScale ?? _canvas?.Scale ?? 1f;
        (Clip, Fade) = (Parent?.Clip, Parent?.Fade);
        if (_mask is { IsEnabled: true } mask)
        {
            var own = WindowOf(mask.Overhang, screen);
            Clip = Clip?.Intersect(own) ?? own;
            if (mask.Fading != default)
            {
                var end = WindowOf(mask.FadeEnd, screen);
                Fade = Fade?.Intersect(end) ?? end;
            }
        }

        IsShown = Parent?.IsShown != false && isSeen && Clip is not { Width: <= 0f } and not { Height: <= 0f };
    }

    public DrawItem Place(Graphic graphic, Vector2 screen)
    {
        var transform = Rect.Transform;
        var (position, rotation, scale) = (transform.Position, transform.Rotation, transform.LossyScale);
        var area = Rect.Area;
        var middle = area.Center * new Vector2(scale.X, scale.Y);
        var angle = 0f;
        if (!rotation.IsIdentity)
        {
            var radians = 2f * MathF.Atan2(rotation.Z, rotation.W);
            angle = -float.RadiansToDegrees(radians);
            middle = Vector2.Transform(middle, Matrix3x2.CreateRotation(radians));
        }

        var center = (new Vector2(position.X, position.Y) + middle + _shift) * _canvasScale;
        return new DrawItem(
            graphic,
            new Vector2(center.X, screen.Y - center.Y),
            area.Size,
            new Vector2(scale.X, scale.Y) * _canvasScale,
            angle,
            Alpha,
            Clip,
            Fade);
    }

    private Rect WindowOf(Edges overhang, Vector2 screen)
    {
        var area = Rect.Area;
        var scale = Rect.Transform.LossyScale * _canvasScale;
        var pivot = (Rect.Transform.Position + new Vector3(_shift, 0f)) * _canvasScale;
        var left = pivot.X + ((area.X - overhang.Left) * scale.X);
        var top = screen.Y - pivot.Y - ((area.Top + overhang.Top) * scale.Y);
        return new Rect(left, top, (area.Width + overhang.Width) * scale.X, (area.Height + overhang.Height) * scale.Y);
    }
}
