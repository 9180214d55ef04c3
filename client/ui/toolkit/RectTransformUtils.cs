using Scene.Layout;

namespace Client.Ui.Toolkit;

public static class RectTransformUtils
{
    /// <summary>Moves one edge alone, to so far inside its anchor.</summary>
    public static void SetLeft(this RectTransform rect, float value) => rect.OffsetMin = rect.OffsetMin with { X = value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetRight(this RectTransform rect, float value) => rect.OffsetMax = rect.OffsetMax with { X = -value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetTop(this RectTransform rect, float value) => rect.OffsetMax = rect.OffsetMax with { Y = -value };

    /// <inheritdoc cref="SetLeft"/>
    public static void SetBottom(this RectTransform rect, float value) => rect.OffsetMin = rect.OffsetMin with { Y = value };
}
