namespace Client.Ui.Spotlight;

public enum SpotlightState
{
    Default = 0,

    /// <summary>Above everything else of the screen.</summary>
    Spotlight = 1,

    Hide = 2,
}

public enum SpotlightHandType
{
    None = 0,

    /// <summary>A hand taps beside the element.</summary>
    Default = 1,
}

/// <summary>
/// Picks elements of the interface by the ids of their <see cref="GBSpotlightableObject"/>. A request reaches those that are there at that
/// moment, and nothing is remembered.
/// </summary>
public interface IUISpotlighterModule
{
    void ChangeElementSpotlightState(string id, SpotlightState state);

    void ChangeElementsSpotlightState(IReadOnlyList<string> ids, SpotlightState state, SpotlightHandType handType);

    /// <param name="ids">Whom it is about.</param>
    /// <param name="state">What becomes of them.</param>
    /// <param name="sortingOrder">Where a spotlighted element lies among the canvases.</param>
    /// <param name="handType">Whether a hand points at them.</param>
    void ChangeElementsSpotlightState(IReadOnlyList<string> ids, SpotlightState state, int sortingOrder, SpotlightHandType handType);
}

/// <summary>What the views are bound through; they only listen.</summary>
public interface IUISpotlighterModuleInternal;
