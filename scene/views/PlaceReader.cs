using System.Numerics;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Views;

/// <summary>
/// Reads where an element hangs and how large it is. "x" and "y" count inwards from the edge that it hangs on, so a margin is written
/// as what it is; from the middle they count to the right and upwards.
/// </summary>
internal static class PlaceReader
{
    /// <param name="element">The element.</param>
    /// <param name="node">What it becomes.</param>
    /// <param name="hasContentSize">Whether it knows by itself how large it should be.</param>
    public static void Read(ContentElement element, ViewNode node, bool hasContentSize)
    {
        var words = element.Text("anchor")?.Split(' ', StringSplitOptions.RemoveEmptyEntries) ?? [];
        var (width, height) = (ReadSize(element, "width"), ReadSize(element, "height"));
        var fillsWidth = width.IsFill
            || words.Contains("wide")
            || (!hasContentSize && width.Length is null && !width.Fits && !HasAny(words, "left", "right"));
        var fillsHeight = height.IsFill
            || words.Contains("tall")
            || (!hasContentSize && height.Length is null && !height.Fits && !HasAny(words, "top", "bottom"));
        var anchor = new Vector2(Along(words, "left", "right"), Along(words, "bottom", "top"));
        if (words.FirstOrDefault(word => word is not ("left" or "right" or "top" or "bottom" or "center" or "wide" or "tall")) is { } wrong)
        {
            throw element.Fail($"'anchor' has '{wrong}'; it can be left, right, top, bottom, center, wide and tall.");
        }

        var pivot = Lengths.ReadVector(element, "pivot") ?? anchor;
        var margin = Lengths.ReadEdges(element, "margin") ?? default;
        var offset = new Vector2(element.Number("x", 0f), element.Number("y", 0f));
        var position = new Vector2(anchor.X == 1f ? -offset.X : offset.X, anchor.Y == 1f ? -offset.Y : offset.Y);
        var scale = element.Number("scale", 1f);
        var angle = element.Number("angle", 0f);
        node.Do(owner =>
        {
            var rect = new RectTransform();
            owner.Add(rect);
            rect.AnchorMin = new Vector2(fillsWidth ? 0f : anchor.X, fillsHeight ? 0f : anchor.Y);
            rect.AnchorMax = new Vector2(fillsWidth ? 1f : anchor.X, fillsHeight ? 1f : anchor.Y);
            rect.Pivot = pivot;
            rect.SizeDelta = new Vector2(
                fillsWidth ? -margin.Width : width.Length ?? 0f,
                fillsHeight ? -margin.Height : height.Length ?? 0f);
            rect.AnchoredPosition = position + new Vector2(
                fillsWidth ? (margin.Left * (1f - pivot.X)) - (margin.Right * pivot.X) : 0f,
                fillsHeight ? (margin.Bottom * (1f - pivot.Y)) - (margin.Top * pivot.Y) : 0f);
            if (scale != 1f)
            {
                owner.Transform.LocalScale = new Vector3(scale);
            }

            if (angle != 0f)
            {
                owner.Transform.LocalRotation = Turn.Euler(0f, 0f, -angle);
            }
        });

        var (fitsWidth, fitsHeight) = (!fillsWidth && width.Length is null, !fillsHeight && height.Length is null);
        if (fitsWidth || fitsHeight)
        {
            node.Add<ContentFitter>(fitter => (fitter.FitsWidth, fitter.FitsHeight) = (fitsWidth, fitsHeight));
        }

        ReadWishes(element, node);
    }

    private static void ReadWishes(ContentElement element, ViewNode node)
    {
        var (grow, isIgnored) = (element.Number("grow", 0f), element.Flag("floats"));
        var (minWidth, minHeight) = (element.Number("minWidth", 0f), element.Number("minHeight", 0f));
        if (grow != 0f || isIgnored || minWidth != 0f || minHeight != 0f)
        {
            node.Add<LayoutElement>(wish =>
                (wish.Grow, wish.IsIgnored, wish.MinWidth, wish.MinHeight) = (grow, isIgnored, minWidth, minHeight));
        }

        if (element.Number("alpha") is { } alpha)
        {
            node.Add<CanvasGroup>(group => group.Alpha = alpha);
        }
    }

    private static (float? Length, bool Fits, bool IsFill) ReadSize(ContentElement element, string attribute) =>
        element.Text(attribute) switch
        {
            null => (null, false, false),
            "fit" => (null, true, false),
            "fill" => (null, false, true),
            _ => (element.Number(attribute), false, false),
        };

    private static bool HasAny(string[] words, string one, string other) => words.Contains(one) || words.Contains(other);

    private static float Along(string[] words, string low, string high) => words.Contains(low) ? 0f : words.Contains(high) ? 1f : 0.5f;
}
