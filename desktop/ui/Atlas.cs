using System.Numerics;
using Raylib_cs;

namespace Sixaside.Ui;

/// <summary>One texture for all letters and icons, each at the size at which it is shown. It fills up as the game shows more.</summary>
internal sealed unsafe class Atlas
{
    private const int Gap = 1;

    private Texture2D _texture;
    private Vector2 _cursor;
    private float _rowHeight;

    public Atlas(int size)
    {
        var image = Raylib.GenImageColor(size, size, Color.Blank);
        _texture = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        Raylib.SetTextureFilter(_texture, TextureFilter.Bilinear);
    }

    public uint Texture => _texture.Id;

    /// <summary>Something did not fit: time to start anew.</summary>
    public bool IsFull { get; private set; }

    public void Clear()
    {
        (_cursor, _rowHeight, IsFull) = (Vector2.Zero, 0f, false);
    }

    /// <summary>Adds a picture and returns where it lies, as a part of the texture: left, top, right, bottom.</summary>
    public Vector4? Add(int width, int height, ReadOnlySpan<Color> pixels)
    {
        var (padded, size) = (new Vector2(width + (2 * Gap), height + (2 * Gap)), _texture.Width);
        if (_cursor.X + padded.X > size)
        {
            _cursor = new Vector2(0f, _cursor.Y + _rowHeight);
            _rowHeight = 0f;
        }

        if (padded.X > size || _cursor.Y + padded.Y > size)
        {
            IsFull = true;
            return null;
        }

        // The clear frame is written too: what lay here before must not shine through at the edges.
        var framed = new Color[(int)(padded.X * padded.Y)];
        for (var y = 0; y < height; y++)
        {
            pixels.Slice(y * width, width).CopyTo(framed.AsSpan(((y + Gap) * (int)padded.X) + Gap));
        }

        fixed (Color* data = framed)
        {
            Raylib.UpdateTextureRec(_texture, new Rectangle(_cursor, padded), data);
        }

        var corner = (_cursor + new Vector2(Gap)) / size;
        _cursor.X += padded.X;
        _rowHeight = MathF.Max(_rowHeight, padded.Y);
        return new Vector4(corner, corner.X + (width / (float)size), corner.Y + (height / (float)size));
    }
}
