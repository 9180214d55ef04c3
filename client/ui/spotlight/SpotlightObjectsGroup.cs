using Scene.Objects;

namespace Client.Ui.Spotlight;

/// <summary>Beside a <see cref="GBSpotlightableObject"/>: what of the element goes while it is in one of its states, and what is called.</summary>
public sealed class SpotlightObjectsGroup : Component
{
    public SpotlightState SpotlightState { get; set; }

    /// <summary>Names of parts of the element, with spaces between them.</summary>
    public string Objects { get; set; } = string.Empty;

    /// <summary>The same for canvases: they are switched off, and their objects stay.</summary>
    public string Canvases { get; set; } = string.Empty;

    /// <summary>Operations, as in <see cref="Scene.Animation.Operations"/>.</summary>
    public string Callback { get; set; } = string.Empty;
}
