using Client.Core;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Spotlight;

/// <summary>Sends a hand to every element that wants one.</summary>
public sealed class GBSpotlightHandRoot : BaseSceneBehaviour<IUISpotlighterModuleInternal>
{
    [field: ViewPart("canvas")]
    public Canvas Canvas { get; } = null!;

    protected override void ManagedAwake() => SubscribeToEvent<AttachHandToSpotlightableEvent>(e =>
        World.Views.Create<GBSpotlightHandBehaviour>(UISpotlighterData.DefaultHandName, e.Parent).Initialize(_genericModule));
}

/// <summary>A hand beside an element, which keys press as long as it is there. All of them go together.</summary>
public sealed class GBSpotlightHandBehaviour : BaseSceneBehaviour<IUISpotlighterModuleInternal>
{
    [ViewPart] private readonly RectTransform _hand = null!;
    [ViewPart] private readonly RectTransform _finger = null!;
    [ViewPart] private readonly SceneObject _ring = null!;

    private bool _isOnTheOtherSide;
    private bool _isOffer;
    private Selectable? _control;
    private Selectable? _wayOut;
    private Shortcut? _key;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<ReturnSpotlightHandEvent>(_ => SceneObject.Destroy());

        var element = SceneObject.GetComponentInParent<GBSpotlightableObject>()!.SceneObject;
        if (element.GetComponent<Selectable>() is { FocusRule: FocusRule.Aside })
        {
            // Pressing on must not take an offer: the next key only sends the coach away, so nothing has the focus until the hand has gone.
            World.Input.Focus.IsAway = _isOffer = true;
            return;
        }

        // A player with a mouse sees no focus. The submit key then presses this button, which carries the sign of the key.
        _key = element.AddComponent<Shortcut>();
        _key.Action = Bindings.Submit;
        _control = element.GetComponent<Selectable>();
        if (_control is { FocusRule: FocusRule.Never })
        {
            // The way out has a key of its own, but now it is what comes next.
            _wayOut = _control;
            _wayOut.FocusRule = FocusRule.Normal;
        }

        World.Input.Focus.Moved += LeaveFocus;
    }

    protected override void ManagedCleanup()
    {
        // A double click where the coach has pointed counts once.
        World.Input.SeeAnew();
        if (_isOffer)
        {
            World.Input.Focus.IsAway = false;
        }

        _key?.Destroy();
        if (_wayOut is not null)
        {
            _wayOut.FocusRule = FocusRule.Never;
        }

        World.Input.Focus.Moved -= LeaveFocus;
    }

    protected override void Update()
    {
        if (_control?.CanFocus == true)
        {
            World.Input.Focus.Set(_control);
        }

        // The focus has a line of its own.
        _ring.SetActive(_control?.ShowsFocus != true);
    }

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

    /// <summary>The player looks for something else.</summary>
    private void LeaveFocus() => _control = null;
}
