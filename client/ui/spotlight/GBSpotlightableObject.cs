/*
 * Applies the spotlight states that are broadcast for its id to one element of the interface.
 * ManagedAwake records the canvas's own sorting, puts the element into the default state and
 * subscribes. Each matching event runs through UpdateSpotlightState, which treats the canvas
 * first, if there is one, and the parts of the element second. Whatever a state has hidden is
 * remembered until the next state arrives, which restores it first.
 */
using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Spotlight;

/// <summary>
/// Gives an element an id by which lessons raise it, hide it or point at it. It needs a canvas of its own to be raised, and a
/// <see cref="SpotlightObjectsGroup"/> for each state in which parts of it go.
/// </summary>
public sealed class GBSpotlightableObject : BaseSelfInjectedSceneBehaviour<IUISpotlighterModuleInternal, IUISpotlighterModule>
{
    [ViewPart] private readonly Canvas? _canvas = null;
    [ViewPart] private readonly SceneObject? _addedSpotlightParent = null;
    private readonly Dictionary<SceneObject, bool> _previousObjectsStates = [];
    private readonly Dictionary<Canvas, bool> _previousCanvasesStates = [];
    private int _originalSortingOrder;
    private bool _isCanvasSetToOverrideSorting;

    public string Id { get; set; } = string.Empty;

    /// <summary>Puts the element back and takes no further part.</summary>
    public void ResetAndDestroy()
    {
        UpdateSpotlightState(SpotlightState.Default, _originalSortingOrder, SpotlightHandType.None);
        Destroy();
    }

    protected override void ManagedAwake()
    {
        (_originalSortingOrder, _isCanvasSetToOverrideSorting) = (_canvas?.Order ?? 0, _canvas?.OverridesSorting == true);
        // With a canvas, this also broadcasts the return of the hands, so an element that awakes
        // ends the hands at other elements too.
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
        if (_canvas is not null)
        {
            UpdateCanvas(_canvas, state, sortingOrder, handType);
        }

        UpdateElements(state);
    }

    private void UpdateElements(SpotlightState state)
    {
        // Restoring has to come before the new group is applied: a part hidden by both states
        // would otherwise be recorded as inactive and never come back.
        foreach (var (part, wasActive) in _previousObjectsStates)
        {
            part.SetActive(wasActive);
        }

        foreach (var (canvas, wasEnabled) in _previousCanvasesStates)
        {
            canvas.IsEnabled = wasEnabled;
        }

        _previousObjectsStates.Clear();
        _previousCanvasesStates.Clear();
        // Of several groups for the same state the last one counts. Without a group the restoring
        // was all there is to do, and no callback runs.
        if (SceneObject.GetComponents<SpotlightObjectsGroup>().LastOrDefault(group => group.SpotlightState == state) is not { } group)
        {
            return;
        }

        foreach (var part in Names(group.Objects).Select(NeedPart))
        {
            // The first entry wins: when a name is listed twice, the part is already inactive the
            // second time, and that must not replace its real state.
            _previousObjectsStates.TryAdd(part, part.IsActive);
            part.SetActive(false);
        }

        foreach (var canvas in Names(group.Canvases).Select(name => NeedPart(name).GetComponent<Canvas>()!))
        {
            _previousCanvasesStates.TryAdd(canvas, canvas.IsEnabled);
            canvas.IsEnabled = false;
        }

        Operations.Call(SceneObject, group.Callback);
    }

    private static string[] Names(string list) => list.Split(' ', StringSplitOptions.RemoveEmptyEntries);

    private SceneObject NeedPart(string name) =>
        SceneObject.Find(name) ?? throw new InvalidOperationException($"'{SceneObject.Name}' has no '{name}' to hide.");

    private void UpdateCanvas(Canvas canvas, SpotlightState state, int sortingOrder, SpotlightHandType handType)
    {
        // Hiding touches neither the sorting nor a hand that is there; the default state puts back
        // the one and sends away the other.
        canvas.IsEnabled = state != SpotlightState.Hide;
        if (state == SpotlightState.Spotlight)
        {
            canvas.SceneObject.SetActive(true);
            (canvas.OverridesSorting, canvas.Order) = (true, sortingOrder);
            if (handType != SpotlightHandType.None)
            {
                // The parent has to be this element or lie below it, because the new hand looks
                // upwards for its GBSpotlightableObject.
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
