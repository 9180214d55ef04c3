using Scene.Objects;

namespace Scene.Layout;

/// <summary>Makes its rectangle as large as what it holds wants to be.</summary>
public sealed class ContentFitter : Component, ILayoutController
{
    public bool FitsWidth { get; set; }

    public bool FitsHeight { get; set; }

    public bool Fits(Axis axis) => axis == Axis.Horizontal ? FitsWidth : FitsHeight;

    public void Arrange(Axis axis)
    {
        if (Fits(axis) && SceneObject.GetComponent<RectTransform>() is { } rect)
        {
            rect.SetSize(axis, LayoutMeasure.Wanted(rect, axis));
        }
    }

    protected override void OnEnable() => World.Layout.Mark(this);
}
