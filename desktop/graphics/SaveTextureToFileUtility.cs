using Raylib_cs;
using StbImageWriteSharp;

namespace Sixaside.Graphics;

/// <summary>What pictures can be saved as.</summary>
internal enum SaveTextureFileFormat
{
    EXR,
    JPG,
    PNG,
    TGA,
}

/// <summary>Saves pictures as files, wherever they are: in memory, in a texture, or drawn into one.</summary>
internal static unsafe class SaveTextureToFileUtility
{
    private const int UsualQuality = 95;

    /// <param name="texture">One that stands upright.</param>
    /// <param name="path">Without the ending, which follows from the format.</param>
    /// <param name="format">Only JPG loses anything.</param>
    /// <param name="jpgQuality">From 1 to 100.</param>
    public static void SaveTexture2DToFile(
        Texture2D texture, string path, SaveTextureFileFormat format, int jpgQuality = UsualQuality)
    {
        var picture = Raylib.LoadImageFromTexture(texture);
        try
        {
            Save(picture, $"{path}.{format.ToString().ToLowerInvariant()}", format, jpgQuality);
        }
        finally
        {
            Raylib.UnloadImage(picture);
        }
    }

    /// <inheritdoc cref="SaveTexture2DToFile"/>
    /// <param name="renderTexture">What was drawn.</param>
    public static void SaveRenderTextureToFile(
        RenderTexture2D renderTexture,
        string path,
        SaveTextureFileFormat format = SaveTextureFileFormat.PNG,
        int jpgQuality = UsualQuality)
    {
        var copy = Copy(renderTexture, PixelsOf(format));
        try
        {
            SaveTexture2DToFile(copy, path, format, jpgQuality);
        }
        finally
        {
            Raylib.UnloadTexture(copy);
        }
    }

    /// <summary>A texture of its own with what was drawn. The caller unloads it.</summary>
    public static Texture2D SaveRenderTextureToTexture(RenderTexture2D renderTexture) =>
        Copy(renderTexture, PixelsOf(SaveTextureFileFormat.EXR));

    /// <param name="picture">Stays as it is.</param>
    /// <param name="path">Its ending says the format.</param>
    public static void SaveImageToFile(Image picture, string path)
    {
        if (!Enum.TryParse(Path.GetExtension(path).TrimStart('.'), ignoreCase: true, out SaveTextureFileFormat format))
        {
            var endings = string.Join(", ", Enum.GetNames<SaveTextureFileFormat>());
            throw new MistakeException($"'{path}' does not end as pictures do: {endings}.");
        }

        Save(picture, path, format, UsualQuality);
    }

    private static void Save(Image picture, string path, SaveTextureFileFormat format, int jpgQuality)
    {
        var copy = Raylib.ImageCopy(picture);
        try
        {
            Raylib.ImageFormat(ref copy, PixelsOf(format));
            using var file = File.Create(path);
            var writer = new ImageWriter();
            const ColorComponents Components = ColorComponents.RedGreenBlueAlpha;
            switch (format)
            {
                case SaveTextureFileFormat.EXR:
                    ExrWriter.Write(new ReadOnlySpan<float>(copy.Data, copy.Width * copy.Height * 4), copy.Width, file);
                    break;
                case SaveTextureFileFormat.JPG:
                    writer.WriteJpg(copy.Data, copy.Width, copy.Height, Components, file, jpgQuality);
                    break;
                case SaveTextureFileFormat.PNG:
                    writer.WritePng(copy.Data, copy.Width, copy.Height, Components, file);
                    break;
                case SaveTextureFileFormat.TGA:
                    writer.WriteTga(copy.Data, copy.Width, copy.Height, Components, file);
                    break;
            }
        }
        finally
        {
            Raylib.UnloadImage(copy);
        }
    }

    // As all that was drawn, it stands upside down.
    private static Texture2D Copy(RenderTexture2D drawn, PixelFormat pixels)
    {
        var picture = Raylib.LoadImageFromTexture(drawn.Texture);
        Raylib.ImageFlipVertical(ref picture);
        Raylib.ImageFormat(ref picture, pixels);
        var copy = Raylib.LoadTextureFromImage(picture);
        Raylib.UnloadImage(picture);
        return copy;
    }

    private static PixelFormat PixelsOf(SaveTextureFileFormat format) =>
        format == SaveTextureFileFormat.EXR ? PixelFormat.UncompressedR32G32B32A32 : PixelFormat.UncompressedR8G8B8A8;
}
