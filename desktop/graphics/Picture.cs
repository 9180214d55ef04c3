using Raylib_cs;
using Scene;
using Color = Raylib_cs.Color;

namespace Sixaside.Graphics;

/// <summary>A picture that waits to become a texture. Until then it needs no window, and any thread can make it.</summary>
internal sealed unsafe class Picture
{
    private Color[] _pixels;
    private readonly int _versions;

    /// <param name="pixels">The picture, and <see cref="PixelTexture.Room"/> behind it for the smaller versions.</param>
    public Picture(Color[] pixels, int width, int height)
    {
        (_pixels, Width, Height) = (pixels, width, height);
        _versions = PixelTexture.AddVersions(pixels, width, height);
    }

    public int Width { get; }

    public int Height { get; }

    /// <exception cref="ContentException">There is no such picture.</exception>
    public static Picture Read(string path)
    {
        var image = Raylib.LoadImage(path);
        if (image.Width == 0)
        {
            throw new ContentException($"models/{Path.GetFileName(path)}", 0, "this is no picture.");
        }

        Raylib.ImageFormat(ref image, PixelFormat.UncompressedR8G8B8A8);
        var pixels = new Color[PixelTexture.Room(image.Width, image.Height)];
        new ReadOnlySpan<Color>(image.Data, image.Width * image.Height).CopyTo(pixels);
        Raylib.UnloadImage(image);
        return new Picture(pixels, image.Width, image.Height);
    }

    /// <summary>On the main thread, and once: the texture is all that is left.</summary>
    public Texture2D Load()
    {
        var texture = PixelTexture.Load(_pixels, Width, Height, _versions);
        _pixels = [];
        return texture;
    }
}
