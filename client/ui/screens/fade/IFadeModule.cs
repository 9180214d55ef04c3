namespace Client.Ui.Screens.Fade;

/// <summary>
/// Changes what is on the screen: the old picture stays, and then a line crosses it that brings the new one. Where nothing but places
/// change, a colour comes and goes.
/// </summary>
public interface IFadeModule
{
    /// <summary>
    /// Covers the screen with its own picture: <c>using var picture = await _fade.Cover();</c> From then on everything behind it may
    /// change. Nothing can be pressed until the new screen is there, which comes when the last of those who cover it has disposed.
    /// </summary>
    Task<IDisposable> Cover();

    /// <summary>Ends when the line has passed. Awaited before work that would make it jump.</summary>
    Task WaitForReveal();

    /// <summary>Covers the screen with a colour for a moment. Nothing on it can be pressed until the colour is gone.</summary>
    /// <param name="duration">Seconds until then, after which this ends.</param>
    Task Fade(float duration);
}

public interface IFadeModuleInternal
{
    /// <summary>The line has passed.</summary>
    void OnRevealed();
}
