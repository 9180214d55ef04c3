using System.Numerics;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>
/// Smooths the edges in some places of a picture that is being drawn. Where no graphics card helps, a window that smooths them
/// everywhere takes twice as long to fill.
/// </summary>
internal sealed class EdgeSmoother
{
    // Pixels beside a place that its own edges are mixed with.
    private const int Reach = 4;

    private readonly ShaderProgram _shader = new("texture.vert", "smooth.frag");
    private RenderTexture2D _copy;

    /// <param name="places">In whole pixels, with y downwards.</param>
    /// <param name="canvas">The framebuffer that is drawn to, 0 for the window's own.</param>
    /// <param name="width">Of the whole picture.</param>
    /// <param name="height">Of the whole picture.</param>
    public void Smooth(IReadOnlyList<Rectangle> places, uint canvas, int width, int height)
    {
        if (places.Count == 0)
        {
            return;
        }

        if ((_copy.Texture.Width, _copy.Texture.Height) != (width, height))
        {
            Raylib.UnloadRenderTexture(_copy);
            _copy = PaintedTexture.Canvas(width, height);
            Raylib.SetTextureFilter(_copy.Texture, TextureFilter.Bilinear);
            Rlgl.EnableFramebuffer(canvas);
        }

        // A shader cannot read the picture that it paints, so it reads a copy, which stands upside down like all that was drawn. One copy
        // around all places costs less than one of each, for they wait for each other.
        var low = new Vector2(places.Min(place => place.X), height - places.Max(place => place.Y + place.Height)) - new Vector2(Reach);
        var high = new Vector2(places.Max(place => place.X + place.Width), height - places.Min(place => place.Y)) + new Vector2(Reach);
        low = Vector2.Max(low, Vector2.Zero);
        var size = Vector2.Min(high, new Vector2(width, height)) - low;
        Rlgl.DrawRenderBatchActive();
        PixelCopy.Copy(canvas, (int)low.X, (int)low.Y, (int)size.X, (int)size.Y, _copy.Id, (int)low.X, (int)low.Y);
        Rlgl.EnableFramebuffer(canvas);
        Raylib.BeginShaderMode(_shader.Shader);
        foreach (var place in places)
        {
            var source = new Rectangle(place.X, height - place.Y - place.Height, place.Width, -place.Height);
            Raylib.DrawTexturePro(_copy.Texture, source, place, Vector2.Zero, 0f, Color.White);
        }

        Raylib.EndShaderMode();
    }
}
