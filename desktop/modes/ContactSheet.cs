using Raylib_cs;
using Sixaside.Graphics;

namespace Sixaside.Modes;

/// <summary>Many pictures on one, each small and with its name below.</summary>
/// <param name="columns">So many belong together in a row. 0: as many as there is room for.</param>
internal sealed class ContactSheet(int columns)
{
    private const int PictureHeight = 270;
    private const int CaptionHeight = 24;
    private const int Gap = 8;

    // As much as a screen in each of the usual sizes takes.
    private const int Width = 2000;

    private readonly List<(Image Picture, string Caption, int X, int Y)> _cells = [];
    private int _x = Gap;
    private int _y = Gap;

    public void Add(Image picture, string caption)
    {
        var copy = Raylib.ImageCopy(picture);
        Raylib.ImageResize(ref copy, picture.Width * PictureHeight / picture.Height, PictureHeight);
        if (_x + copy.Width > Width || (columns > 0 && _cells.Count > 0 && _cells.Count % columns == 0))
        {
            (_x, _y) = (Gap, _y + PictureHeight + CaptionHeight + Gap);
        }

        _cells.Add((copy, caption, _x, _y));
        _x += copy.Width + Gap;
    }

    public void Write(string path)
    {
        var sheet = Raylib.GenImageColor(Width, _y + PictureHeight + CaptionHeight, new Color(24, 24, 28, 255));
        foreach (var (picture, caption, x, y) in _cells)
        {
            var whole = new Rectangle(0f, 0f, picture.Width, picture.Height);
            Raylib.ImageDraw(ref sheet, picture, whole, new Rectangle(x, y, picture.Width, picture.Height), Color.White);
            Raylib.ImageDrawText(ref sheet, caption, x, y + PictureHeight + 4, 20, Color.White);
            Raylib.UnloadImage(picture);
        }

        SaveTextureToFileUtility.SaveImageToFile(sheet, path);
        Raylib.UnloadImage(sheet);
    }
}
