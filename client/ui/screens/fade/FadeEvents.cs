namespace Client.Ui.Screens.Fade;

/// <summary>The next picture covers the screen.</summary>
public sealed record CoverComingEvent;

/// <summary>The picture is there.</summary>
public sealed record CoverEvent;

/// <summary>A line takes the picture away.</summary>
public sealed record RevealEvent;

/// <param name="Duration">Seconds until the colour goes again.</param>
public sealed record FadeEvent(float Duration);
