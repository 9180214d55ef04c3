namespace Scene.Widgets;

/// <summary>Catches touches and shows nothing.</summary>
public sealed class TouchArea : Graphic
{
    public TouchArea() => CatchesTouches = true;
}
