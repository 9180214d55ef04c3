using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Ui.Spotlight;

/// <summary>
/// Gives an element an id by which lessons raise it, hide it or point at it. It needs a canvas of its own to be raised, and may have
/// states named like those of <see cref="SpotlightState"/> that say what else changes.
/// </summary>
public sealed class GBSpotlightableObject : BaseSelfInjectedSceneBehaviour<IUISpotlighterModuleInternal, IUISpotlighterModule>
{
    private const string Usual = "default";

    [ViewPart] private readonly Canvas? _canvas = null;
    [ViewPart] private readonly States? _states = null;
    [ViewPart] private readonly SceneObject? _addedSpotlightParent = null;
    private int _originalSortingOrder;
    private bool _isCanvasSetToOverrideSorting;

    public string Id { get; set; } = string.Empty;

    /// <summary>Operations that are called with that state, with spaces between them. The others are alike.</summary>
    public string OnDefault { get; set; } = string.Empty;

    public string OnSpotlight { get; set; } = string.Empty;

    public string OnHide { get; set; } = string.Empty;

    /// <summary>Puts the element back and takes no further part.</summary>
    public void ResetAndDestroy()
    {
        UpdateSpotlightState(SpotlightState.Default, _originalSortingOrder, SpotlightHandType.None);
        Destroy();
    }

    protected override void ManagedAwake()
    {
        (_originalSortingOrder, _isCanvasSetToOverrideSorting) = (_canvas?.Order ?? 0, _canvas?.OverridesSorting == true);
        UpdateSpotlightState(SpotlightState.Default, _originalSortingOrder, SpotlightHandType.None);
        SubscribeToEvent<UpdateUISpotlightStateEvent>(e =>
        {
            if (e.ElementsIds.Contains(Id))
            {
                UpdateSpotlightState(e.SpotlightState, e.SortingOrder, e.HandType);
            }
        });
    }

    private void UpdateSpotlightState(SpotlightState state, int sortingOrder, SpotlightHandType handType)
    {
        // One that its view does not mention looks as usual.
        var name = state.ToString().ToLowerInvariant();
        if (_states?.Names.Contains(Usual) == true)
        {
            _states.Show(_states.Names.Contains(name) ? name : Usual);
        }

        if (_canvas is not null)
        {
            UpdateCanvas(_canvas, state, sortingOrder, handType);
        }

        var calls = state switch { SpotlightState.Spotlight => OnSpotlight, SpotlightState.Hide => OnHide, _ => OnDefault };
        foreach (var operation in calls.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            Operations.Call(SceneObject, operation);
        }
    }

    private void UpdateCanvas(Canvas canvas, SpotlightState state, int sortingOrder, SpotlightHandType handType)
    {
        canvas.IsEnabled = state != SpotlightState.Hide;
        if (state == SpotlightState.Spotlight)
        {
            canvas.SceneObject.SetActive(true);
            (canvas.OverridesSorting, canvas.Order) = (true, sortingOrder);
            if (handType != SpotlightHandType.None)
            {
                _broadcaster.Broadcast(new AttachHandToSpotlightableEvent(_addedSpotlightParent ?? SceneObject));
            }
        }
        else if (state == SpotlightState.Default)
        {
            (canvas.OverridesSorting, canvas.Order) = (_isCanvasSetToOverrideSorting, _originalSortingOrder);
            _broadcaster.Broadcast(new ReturnSpotlightHandEvent());
        }
    }
}
