namespace Scene.Layout;

internal static class LayoutMeasure
{
    /// <summary>What the contents of a rectangle ask for, or its present size when it holds nothing that has a wish.</summary>
    public static float Wanted(RectTransform rect, Axis axis)
    {
        var wanted = -1f;
        var element = rect.SceneObject.GetComponent<LayoutElement>();
        foreach (var component in rect.SceneObject.Components)
        {
            if (component is IMeasured measured && component is { IsDestroyed: false, IsEnabled: true })
            {
                wanted = Math.Max(wanted, measured.Measure(axis));
            }
        }

        return Math.Max(wanted < 0f ? Now(rect, axis) : wanted, element?.Min(axis) ?? 0f);
    }

    /// <summary>What a layout group reckons with for a child: fitted ones may be about to change.</summary>
    public static float OfChild(RectTransform rect, Axis axis) =>
        rect.SceneObject.GetComponent<ContentFitter>() is { IsEnabled: true } fitter && fitter.Fits(axis)
            ? Wanted(rect, axis)
            : Math.Max(Now(rect, axis), rect.SceneObject.GetComponent<LayoutElement>()?.Min(axis) ?? 0f);

    private static float Now(RectTransform rect, Axis axis) => axis == Axis.Horizontal ? rect.Size.X : rect.Size.Y;
}
