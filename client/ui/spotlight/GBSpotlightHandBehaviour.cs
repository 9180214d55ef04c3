using Client.Core;
using Scene.Layout;
using Scene.Views;

namespace Client.Ui.Spotlight;

/// <summary>Sends a hand to every element that wants one.</summary>
public sealed class GBSpotlightHandRoot : BaseSceneBehaviour<IUISpotlighterModuleInternal>
{
    [field: ViewPart("canvas")]
    public Canvas Canvas { get; } = null!;

    protected override void ManagedAwake() => SubscribeToEvent<AttachHandToSpotlightableEvent>(e =>
        World.Views.Create<GBSpotlightHandBehaviour>(UISpotlighterData.DefaultHandName, e.Parent).Initialize(_genericModule));
}

/// <summary>A hand beside an element. All of them go together.</summary>
public sealed class GBSpotlightHandBehaviour : BaseSceneBehaviour<IUISpotlighterModuleInternal>
{
    [ViewPart] private readonly RectTransform _hand = null!;
    [ViewPart] private readonly RectTransform _finger = null!;

    private bool _isOnTheOtherSide;

    protected override void ManagedAwake() => SubscribeToEvent<ReturnSpotlightHandEvent>(_ => SceneObject.Destroy());

    // What it points at may still be on its way.
    protected override void LateUpdate()
    {
        if (!_isOnTheOtherSide && _hand.LocalToScreen(_hand.Rect.Min).X < 0f)
        {
            // There is no room on the usual side.
            _isOnTheOtherSide = true;
            _hand.Mirror();
            _finger.Mirror();
        }
    }
}
