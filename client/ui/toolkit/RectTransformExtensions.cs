using System.Numerics;
using Scene.Layout;

namespace Client.Ui.Toolkit;

public static class RectTransformExtensions
{
    /// <summary>Turns and scales about another point from now on, and stays where it is. One that is missing needs none.</summary>
    public static void SetPivot(this RectTransform? rect, Vector2 pivot)
    {
        if (rect is null)
        {
            return;
        }

        var way = rect.Size * (pivot - rect.Pivot);
        rect.Pivot = pivot;
        rect.AnchoredPosition += way;
    }

    /// <summary>Hangs on another point of its parent from now on, and stays where it is.</summary>
    public static void SetAnchor(this RectTransform rect, Vector2 anchor)
    {
        var (position, size) = (rect.Position, rect.Size);
        (rect.AnchorMin, rect.AnchorMax, rect.SizeDelta) = (anchor, anchor, size);
        rect.Position = position;
    }

    /// <summary>Moves one edge alone, to so far inside its anchor.</summary>
    public static void SetLeft(this RectTransform rect, float value) => rect.OffsetMin = rect.OffsetMin with { X = value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetRight(this RectTransform rect, float value) => rect.OffsetMax = rect.OffsetMax with { X = -value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetTop(this RectTransform rect, float value) => rect.OffsetMax = rect.OffsetMax with { Y = -value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetBottom(this RectTransform rect, float value) => rect.OffsetMin = rect.OffsetMin with { Y = value };
}
