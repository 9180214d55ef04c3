using System.Numerics;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>A texture that was drawn.</summary>
/// <param name="Part">Where there is anything in it: left, top, right, bottom, from 0 to 1. The rest is empty.</param>
internal readonly record struct Painting(Texture2D Texture, Vector4 Part)
{
    public static readonly Vector4 Whole = new(0f, 0f, 1f, 1f);

    /// <summary>The part that holds both.</summary>
    public static Vector4 Around(Vector4 a, Vector4 b) =>
        new(MathF.Min(a.X, b.X), MathF.Min(a.Y, b.Y), MathF.Max(a.Z, b.Z), MathF.Max(a.W, b.W));

    public static Painting? Of(Texture2D? texture) => texture is { } whole ? new Painting(whole, Whole) : null;
}
