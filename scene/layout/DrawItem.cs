using System.Numerics;
using Scene.Widgets;

namespace Scene.Layout;

/// <summary>One thing to draw, resolved as far as possible: whoever draws needs no look at the tree.</summary>
/// <param name="Graphic">What it is.</param>
/// <param name="Center">The middle of its rectangle in the window: pixels, with y downwards.</param>
/// <param name="Size">Its rectangle's size in units, before <paramref name="Scale"/>.</param>
/// <param name="Scale">Pixels in a unit, along its own two axes.</param>
/// <param name="Angle">Degrees clockwise.</param>
/// <param name="Alpha">The opacity of all groups around it.</param>
/// <param name="Clip">What may be touched and seen: pixels, with y downwards from <see cref="Rect.Y"/>.</param>
public readonly record struct DrawItem(
    Graphic Graphic, Vector2 Center, Vector2 Size, Vector2 Scale, float Angle, float Alpha, Rect? Clip)
{
    public Vector2 PixelSize => Size * Scale;
}
