using System.Numerics;
using Scene;
using Scene.Layout;
using Scene.Widgets;
using Sixaside.Graphics;
using static Sixaside.Ui.Placed;

namespace Sixaside.Ui;

/// <summary>Boxes with round corners, and the ring, the lip and the shadow around them.</summary>
internal sealed class ShapePainter(LayerStack layers)
{
    public void Add(Shape shape, in DrawItem item)
    {
        var (center, size) = (item.Center, Vector2.Abs(item.PixelSize));
        if (item.Angle == 0f)
        {
            // Straight edges lie on whole pixels.
            var (low, high) = (Round(center - (size / 2f)), Round(center + (size / 2f)));
            (center, size) = ((low + high) / 2f, high - low);
        }

        if (size.X <= 0f || size.Y <= 0f)
        {
            return;
        }

        var unit = MathF.Abs(item.Scale.Y);
        var opacity = item.Alpha * shape.Color.A;
        if (shape.Ring is { } ring)
        {
            var width = Shape.RingWidth * unit;
            var reach = (Shape.RingGap * unit) + width;
            var line = new ShapeInstance
            {
                Box = new Vector4(size + new Vector2(2f * reach), (shape.Radius * unit) + reach, width),
                More = new Vector4(shape.Slant, 0f, 0f, 0f),
                Face = new Vector4(0f, 0f, ring.A * opacity, 0f),
                Top = ring.WithAlpha(0f).ToRaylib(),
                Bottom = ring.WithAlpha(0f).ToRaylib(),
                Edge = ring.WithAlpha(1f).ToRaylib(),
            };
            Place(line, center, item);
        }

        // A clear face takes the border's colour, or dark fringes would show between them.
        var (top, bottom) = (shape.Fill.Top, shape.Fill.Bottom);
        top = top.A == 0f ? shape.BorderColor.WithAlpha(0f) : top;
        bottom = bottom.A == 0f ? shape.BorderColor.WithAlpha(0f) : bottom;
        var border = shape.Border > 0f ? MathF.Max(MathF.Round(shape.Border * unit), 1f) : 0f;
        var box = new ShapeInstance
        {
            Box = new Vector4(size, MathF.Min(shape.Radius * unit, MathF.Min(size.X, size.Y) / 2f), border),
            More = new Vector4(shape.Slant, shape.Lip * unit, shape.Shadow * unit, shape.Sunk > 0f ? -shape.Sunk * unit : shape.Shine),
            Face = new Vector4(shape.Split, shape.Glow, opacity, shape.IsSideways ? 1f : 0f),
            Top = Tinted(top, shape.Color),
            Bottom = Tinted(bottom, shape.Color),
            Edge = Tinted(shape.BorderColor, shape.Color),
            Lip = Tinted(shape.LipColor, shape.Color),
        };
        Place(box, center, item);
    }

    /// <summary>The drawn rectangle holds the shape, its lean and its shadow, and a pixel for smooth edges.</summary>
    public void Place(ShapeInstance shape, Vector2 center, in DrawItem item)
    {
        var (half, slant, shadow) = (new Vector2(shape.Box.X, shape.Box.Y) / 2f, shape.More.X, shape.More.Z);
        shape.Area = new Vector4(
            -half.X - (slant * (half.Y + shadow)) - 1f,
            -half.Y - 1f,
            half.X + (slant * half.Y) + 1f,
            half.Y + shadow + 1f);
        (shape.Pivot, shape.Fade) = (Pivot(center, item.Angle), FadeOf(item));
        if (Cut(ref shape.Area, shape.Pivot, item.Clip, out _))
        {
            layers.Add(shape);
        }
    }

    private static Raylib_cs.Color Tinted(Color color, Color by) =>
        new Color(color.R * by.R, color.G * by.G, color.B * by.B, color.A).ToRaylib();
}
