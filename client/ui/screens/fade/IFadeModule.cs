namespace Client.Ui.Screens.Fade;

/// <summary>
/// Changes what is on the screen: the old picture stays, and then a line crosses it that brings the new one. Where nothing but places
/// change, a colour comes and goes.
/// </summary>
public interface IFadeModule
{
    /// <summary>Covers the screen with its own picture. Once this has ended, everything behind it may change.</summary>
    Task Cover();

    /// <summary>Shows what is there now. On a screen that is not covered nothing happens.</summary>
    void Reveal();

    /// <summary>Covers the screen with a colour for a moment. Nothing on it can be pressed until the colour is gone.</summary>
    /// <param name="duration">Seconds until then, after which this ends.</param>
    Task Fade(float duration);
}

/// <summary>The view only listens.</summary>
public interface IFadeModuleInternal;
