namespace Client.Match.Presentation.Overlay;

/// <summary>Explains the controls during a match: one page for attack, one for defence.</summary>
public interface IOverlayModule
{
    Task CreateOverlay();

    void ShowOverlay();

    /// <summary>To the next page, and after the last one back to the match.</summary>
    void UpdateOverlay();
}

/// <summary>What the view tells.</summary>
public interface IOverlayModuleInternal
{
    void UpdateOverlay();

    /// <summary>Back to the match from any page.</summary>
    void CloseOverlay();

    OverlayState State { get; set; }
}
