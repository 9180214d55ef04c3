/*
 * Turns requests about interface elements into a broadcast and prepares the hands that point at
 * them. The shorter overloads fill in the missing hand type or sorting order and end in the
 * longest one, which sends UpdateUISpotlightStateEvent; the elements compare the ids themselves.
 * After the game has loaded, the hand root is created, and from then on it answers requests for a
 * hand.
 */
using Client.Core;
using Client.Core.Records;
using Client.Match.Presentation.Cameras;
using Scene.Views;

namespace Client.Ui.Spotlight;

public sealed class UISpotlighterData : BaseDataRecord
{
    public const int SpotlightedUISortingOrder = 450;
    public const string DefaultHandName = "spotlight_default_hand";
    public const string HandRoot = "spotlight_hand_root";

    public override string GetJSONName() => "ui_spotlighter";
}

[RegisteredAs<IUISpotlighterModule>]
public sealed class UISpotlighterModule(BaseClient client)
    : BaseModule<UISpotlighterData>(client), IUISpotlighterModule, IUISpotlighterModuleInternal
{
    [Neighbour] private readonly IUICameraModule _uiCamera = null!;

    public void ChangeElementSpotlightState(string id, SpotlightState state) =>
        ChangeElementsSpotlightState([id], state, SpotlightHandType.None);

    public void ChangeElementsSpotlightState(IReadOnlyList<string> ids, SpotlightState state, SpotlightHandType handType) =>
        ChangeElementsSpotlightState(ids, state, UISpotlighterData.SpotlightedUISortingOrder, handType);

    public void ChangeElementsSpotlightState(
        IReadOnlyList<string> ids, SpotlightState state, int sortingOrder, SpotlightHandType handType) =>
        Broadcaster.Broadcast(new UpdateUISpotlightStateEvent(ids, state, sortingOrder, handType));

    protected override async Task OnGameLoadedAndInitialised()
    {
        // The root creates hands from this view inside an event handler that awaits nothing, so
        // the view is loaded before the root exists.
        await _assetService.PreLoadAsset<ViewTemplate>(UISpotlighterData.DefaultHandName);
        var root = await _assetService.InstantiateAsset<GBSpotlightHandRoot>(UISpotlighterData.HandRoot);
        root.Initialize(this);
        _uiCamera.SetOnUICamera(root.Canvas);
    }
}
