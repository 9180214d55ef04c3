namespace Client.Match.Presentation.Overlay;

/// <summary>Explains the controls during a match.</summary>
public interface IOverlayModule
{
    Task CreateOverlay();
}
