using System.Numerics;
using Scene.Layout;
using Scene.Objects;

namespace Client.Ui.Toolkit;

public static class TransformExtensions
{
    public static SceneObject? GetFirstChild(this SceneObject parent) => parent.Children is [var first, ..] ? first : null;

    public static SceneObject? GetLastChild(this SceneObject parent) => parent.Children is [.., var last] ? last : null;

    /// <summary>Turns and scales about another point from now on, and stays where it is. One that is missing needs none.</summary>
    public static void SetPivot(this RectTransform? rect, Vector2 pivot)
    {
        if (rect is null)
        {
            return;
        }

        var way = rect.SizeDelta * (pivot - rect.Pivot);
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
}
