/*
 * Carries state requests from the module to the elements, and hand requests from the elements to
 * the hand views.
 */
using Scene.Objects;

namespace Client.Ui.Spotlight;

public sealed record UpdateUISpotlightStateEvent(
    IReadOnlyList<string> ElementsIds, SpotlightState SpotlightState, int SortingOrder, SpotlightHandType HandType);

public sealed record AttachHandToSpotlightableEvent(SceneObject Parent);

public sealed record ReturnSpotlightHandEvent;
