using Scene.Objects;

namespace Client.Match.Presentation.Cameras;

/// <summary>Which screens lie over which. The order itself is in the record "camera".</summary>
public enum ScreenRenderOrderTag
{
    Default = 0,
    InGameSettings = 1,
    Fade = 2,
    Overlay = 3,
    TeamVsTeam = 4,
    LoadingScreen = 5,
}

/// <summary>Stands on a screen's root. A root without it counts as <see cref="ScreenRenderOrderTag.Default"/>.</summary>
public sealed class RenderOrderTag : Component
{
    public ScreenRenderOrderTag OrderTag { get; set; }
}
