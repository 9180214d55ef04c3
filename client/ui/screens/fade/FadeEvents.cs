namespace Client.Ui.Screens.Fade;

/// <summary>The next picture covers the screen. Nothing on it can be pressed from now on.</summary>
public sealed record CoverComingEvent;

/// <param name="IsCovered">Whether the old picture stays or goes.</param>
public sealed record PictureEvent(bool IsCovered);

/// <param name="Duration">Seconds until the colour goes again.</param>
public sealed record FadeEvent(float Duration);
