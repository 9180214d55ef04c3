using Scene.Layout;

namespace Scene.Widgets;

/// <summary>
/// What the player saw when <see cref="Screen.KeepPicture"/> was called last. It can be taken away from the left, along the slant.
/// </summary>
public sealed class KeptPicture : Graphic
{
    /// <summary>Where it begins, halfway up: units to the right of the middle. Without it, all of it shows.</summary>
    public float? Edge
    {
        get;
        set
        {
            field = value;

            // From then on the player sees what comes.
            CatchesTouches = value is null;
        }
    }
}
