using Scene.Assets;

namespace Scene.Text;

/// <summary>One of the game's two ways of lettering, with the habits that belong to it.</summary>
public sealed class Typeface
{
    /// <summary>Names, titles, buttons and numbers: always capitals.</summary>
    public static readonly Typeface Display =
        new("BarlowCondensed_900Black_Italic", 0.92f, [20, 24, 28, 32, 40, 52, 64, 92, 170, 232], isUpper: true);

    /// <summary>Sentences.</summary>
    public static readonly Typeface Text = new("Barlow_600SemiBold", 1.3f, [16, 18, 20, 24], isUpper: false);

    private readonly Lazy<FontFace> _face;

    private Typeface(string file, float lineHeight, float[] sizes, bool isUpper)
    {
        _face = new Lazy<FontFace>(() => Load(file));
        (LineHeight, Sizes, IsUpper) = (lineHeight, sizes, isUpper);
    }

    public FontFace Face => _face.Value;

    /// <summary>Why another font stands in for this typeface's own, once its <see cref="Face"/> was asked for.</summary>
    public Exception? Failure { get; private set; }

    public float LineHeight { get; }

    public bool IsUpper { get; }

    /// <summary>The sizes that are used, smallest first.</summary>
    public IReadOnlyList<float> Sizes { get; }

    /// <summary>Small black letters run together without some air.</summary>
    public float Spacing(float size) => IsUpper && size < 24f ? 1f : 0f;

    /// <summary>The next smaller size in use, or the same when there is none.</summary>
    public float SizeBelow(float size)
    {
        for (var i = Sizes.Count - 1; i >= 0; i--)
        {
            if (Sizes[i] < size)
            {
                return Sizes[i];
            }
        }

        return size;
    }

    // Text in the wrong letters can still be read.
    private FontFace Load(string file)
    {
        try
        {
            return AssetStore.Shared.Need<FontFace>(file);
        }
        catch (ContentException failure)
        {
            Failure = failure;
            return AssetStore.Shared.Need<FontFace>(AssetStore.Shared.Names<FontFace>().First(other => other != file));
        }
    }
}
