namespace Scene.Widgets;

/// <summary>Catches touches and shows nothing.</summary>
public sealed class TouchArea : Graphic
{
    /// <summary>In units, both ways. A smaller control still catches the touches around it that nothing else wants.</summary>
    public const float Smallest = 44f;

    public bool IsOfControl { get; set; }

    public TouchArea() => CatchesTouches = true;
}
