using System.Numerics;
using System.Runtime.InteropServices;
using Scene;
using Scene.Layout;
using Scene.Widgets;
using Sixaside.Graphics;
using static Sixaside.Ui.Placed;

namespace Sixaside.Ui;

/// <summary>Texts, with each letter on whole pixels, and the ink that titles stand on.</summary>
internal sealed class TextPainter(LayerStack layers, Atlas atlas)
{
    // The ink that a title stands on, once more and so much lower.
    private const float OutlineDrop = 0.07f;

    private readonly Lettering _lettering = new(atlas);
    private readonly List<SpriteInstance> _letters = [];

    public void Add(Label label, in DrawItem item, Vector2 window)
    {
        if (label.Text.Length == 0)
        {
            return;
        }

        if (label.Outline is { } ink)
        {
            foreach (var drop in (ReadOnlySpan<float>)[OutlineDrop, 0f])
            {
                Collect(label, item, window, drop * label.Layout.FontSize, label.OutlineWidth, ink);
            }
        }

        Collect(label, item, window, drop: 0f, outline: 0f, ink: null);
        PutOnLayer();
    }

    /// <summary>What was collected so far goes on its layer, even in the middle of a text.</summary>
    public void PutOnLayer()
    {
        layers.Add(CollectionsMarshal.AsSpan(_letters), atlas.Texture);
        _letters.Clear();
    }

    public void Forget(AtlasBand band) => _lettering.Forget(band);

    /// <param name="drop">By how many units they stand lower than the text itself.</param>
    /// <param name="outline">How far they reach around the text, in units.</param>
    /// <param name="ink">The one colour of them all, or none for the text's own colours.</param>
    private void Collect(Label label, in DrawItem item, Vector2 window, float drop, float outline, Color? ink)
    {
        var rest = item.RestScale(window);
        var stretch = item.Scale / rest;
        var reach = (int)MathF.Round(outline * rest * Lettering.Steps);
        var corner = (label.LayoutCorner - (item.Size / 2f) + new Vector2(0f, drop)) * item.Scale;
        var (pivot, fade) = (Pivot(item.Center, item.Angle), FadeOf(item));
        foreach (var letter in label.Layout.Letters)
        {
            var size = Math.Max((int)MathF.Round(letter.Size * rest), 1);
            var place = corner + (letter.Origin * item.Scale);
            var step = 0;
            if (item.Angle == 0f)
            {
                var fine = MathF.Round((item.Center.X + place.X) * Lettering.Steps);
                var whole = MathF.Floor(fine / Lettering.Steps);
                step = (int)(fine - (whole * Lettering.Steps));
                place = new Vector2(whole, MathF.Round(item.Center.Y + place.Y)) - item.Center;
            }

            if (_lettering.Find(label.Typeface.Face, size, letter.Codepoint, step, reach) is not { } glyph)
            {
                continue;
            }

            var start = place + (glyph.Offset * stretch);
            var end = start + (glyph.Size * stretch);
            var area = new Vector4(start, end.X, end.Y);
            if (Cut(ref area, pivot, item.Clip, out var shares))
            {
                var own = ink ?? letter.Color;
                var tint = (own ?? label.Color).WithAlpha((own?.A ?? 1f) * label.Color.A * item.Alpha);
                var source = Part(glyph.Source, shares);
                _letters.Add(new SpriteInstance { Area = area, Pivot = pivot, Source = source, Tint = tint.ToRaylib(), Fade = fade });
            }
        }
    }
}
