using System.Runtime.CompilerServices;
using Raylib_cs;

namespace Sixaside.Graphics;

/// <summary>
/// Makes textures of pixels, together with the smaller versions that are shown from afar. A driver that makes those stops the picture for
/// as long as that takes.
/// </summary>
internal static unsafe class PixelTexture
{
    /// <summary>How many pixels a picture takes with its smaller versions.</summary>
    public static int Room(int width, int height) =>
        width * height + (width > 1 || height > 1 ? Room(Math.Max(width / 2, 1), Math.Max(height / 2, 1)) : 0);

    /// <param name="pixels">The picture, and the room behind it for the smaller versions.</param>
    public static Texture2D Load(Span<Color> pixels, int width, int height) =>
        Load(pixels, width, height, AddVersions(pixels, width, height));

    /// <param name="versions">How many there are, with the picture itself.</param>
    public static Texture2D Load(Span<Color> pixels, int width, int height, int versions)
    {
        var image = new Image { Width = width, Height = height, Mipmaps = versions, Format = PixelFormat.UncompressedR8G8B8A8 };
        fixed (Color* data = pixels)
        {
            image.Data = data;
            return Raylib.LoadTextureFromImage(image);
        }
    }

    /// <summary>Fills the room behind a picture with its smaller versions.</summary>
    /// <returns>How many there are now, with the picture itself.</returns>
    public static int AddVersions(Span<Color> pixels, int width, int height)
    {
        var versions = 1;
        for (; width > 1 || height > 1; versions++)
        {
            var next = pixels[(width * height)..];
            (width, height) = Halve(pixels, width, height, next);
            pixels = next;
        }

        return versions;
    }

    /// <param name="small">Where the smaller version goes. That may be the place of the large one.</param>
    /// <returns>Its size.</returns>
    [MethodImpl(MethodImplOptions.AggressiveOptimization)]
    public static (int Width, int Height) Halve(ReadOnlySpan<Color> large, int width, int height, Span<Color> small)
    {
        var (half, low) = (Math.Max(width / 2, 1), Math.Max(height / 2, 1));
        var (right, below) = (width > 1 ? 1 : 0, height > 1 ? width : 0);
        for (var y = 0; y < low; y++)
        {
            for (var x = 0; x < half; x++)
            {
                var i = (2 * y * below) + (2 * x * right);
                var (a, b, c, d) = (large[i], large[i + right], large[i + below], large[i + below + right]);
                small[(y * half) + x] = new Color(
                    (byte)((a.R + b.R + c.R + d.R) / 4),
                    (byte)((a.G + b.G + c.G + d.G) / 4),
                    (byte)((a.B + b.B + c.B + d.B) / 4),
                    (byte)((a.A + b.A + c.A + d.A) / 4));
            }
        }

        return (half, low);
    }
}
