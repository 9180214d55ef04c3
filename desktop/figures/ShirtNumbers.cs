using System.Globalization;
using System.Numerics;
using System.Text;
using Raylib_cs;

namespace Sixaside.Figures;

/// <summary>The numbers on the backs: white digits with an ink edge, painted when first worn.</summary>
internal sealed unsafe class ShirtNumbers(Font font)
{
    private const int Size = 128;
    private const int EdgeWidth = 6;
    private const int EdgeSteps = 16;

    private readonly Dictionary<int, Texture2D> _textures = [];

    public Texture2D Of(int number)
    {
        if (!_textures.TryGetValue(number, out var texture))
        {
            _textures.Add(number, texture = Paint(number));
        }

        return texture;
    }

    // On the processor: a render texture in the middle of a frame would wreck its camera.
    private Texture2D Paint(int number)
    {
        var digits = number.ToString(CultureInfo.InvariantCulture);
        var high = digits.Length > 1 ? 150f : 176f;
        var corner = new Vector2(Size / 2f) - (Raylib.MeasureTextEx(font, digits, high, 0f) / 2f);
        var image = Raylib.GenImageColor(Size, Size, Color.Blank);
        fixed (byte* text = Encoding.ASCII.GetBytes(digits + '\0'))
        {
            for (var i = 0; i < EdgeSteps; i++)
            {
                var (sin, cos) = MathF.SinCos(i * MathF.Tau / EdgeSteps);
                Raylib.ImageDrawTextEx(&image, font, (sbyte*)text, corner + (EdgeWidth * new Vector2(cos, sin)), high, 0f, Color.Black);
            }

            Raylib.ImageDrawTextEx(&image, font, (sbyte*)text, corner, high, 0f, Color.White);
        }

        var texture = Raylib.LoadTextureFromImage(image);
        Raylib.UnloadImage(image);
        Raylib.GenTextureMipmaps(ref texture);
        Raylib.SetTextureFilter(texture, TextureFilter.Trilinear);
        return texture;
    }
}
