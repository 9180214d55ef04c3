using Client.Ui.Spotlight;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tutorial.Objects;

/// <summary>
/// Points at something until the player presses it. With a button of its own it waits for that. Without one it never stands in the way:
/// whoever presses anything else has another idea, and the lesson goes on as well.
/// </summary>
public sealed class GbWaitForButtonPressTutorialObject : GBTutorialUIObject
{
    [ViewPart] private readonly Button? _button = null;
    [ViewSetting] private readonly bool _spotlight = true;
    [ViewSetting] private readonly SpotlightState _state = SpotlightState.Spotlight;
    [ViewSetting] private readonly SpotlightHandType _hand = SpotlightHandType.Default;
    [ViewSetting] private readonly int _order = UISpotlighterData.SpotlightedUISortingOrder;

    private IReadOnlyList<string> _spotlightIds = [];
    private Shortcut? _key;
    private bool _hasOwnIdea;

    protected override bool CompletesByItself => true;

    public override void Prepare(TutorialEvent tutorialEvent) => _spotlightIds = tutorialEvent.Targets;

    protected override void OnExecute()
    {
        base.OnExecute();
        World.Input.Focus.Moved += OnFocusMoved;
        if (_button is not null)
        {
            _button.Clicked += CompleteExecution;
        }
        else
        {
            World.Input.Touched += OnTouched;
            World.Input.Unhandled += OnUnhandled;
        }

        if (_spotlight && _module.Find(_spotlightIds) is { } target)
        {
            StartRoutine(PointAt(target));
        }
    }

    protected override void OnExecutionCompleted()
    {
        _key?.Destroy();
        if (_spotlight)
        {
            _module.ChangeSpotlight(_spotlightIds, SpotlightState.Default, _order, SpotlightHandType.None, delaySeconds: 0);
        }
    }

    protected override void ManagedCleanup()
    {
        World.Input.Touched -= OnTouched;
        World.Input.Unhandled -= OnUnhandled;
        World.Input.Focus.Moved -= OnFocusMoved;
        base.ManagedCleanup();
    }

    private void OnTouched(SceneObject? touched)
    {
        // Who presses the coach while he speaks only wants him to come to the end.
        if (touched?.GetComponentInParent<GbNarratorTutorialObject>() is not { IsTalking: true })
        {
            CompleteExecution();
        }
    }

    private void OnUnhandled(string action)
    {
        if (action == "back")
        {
            CompleteExecution();
        }
    }

    private void OnFocusMoved() => _hasOwnIdea = true;

    private IEnumerator<Wait> PointAt(SceneObject target)
    {
        // Whoever has the mouse in hand sees no focus: then the key belongs to the button that carries its sign.
        _key = target.AddComponent<Shortcut>();
        _key.Action = Bindings.Submit;
        var control = target.GetComponent<Selectable>();
        while (target.IsAlive() && target.IsActiveInHierarchy)
        {
            // Whatever else appears on the screen sends all hands away.
            if (target.GetComponentInChildren<GBSpotlightHandBehaviour>() is null)
            {
                _module.ChangeSpotlight(_spotlightIds, _state, _order, _hand, delaySeconds: 0);
            }

            // Keys press it as well, until the player looks for something else.
            if (!_hasOwnIdea && control?.CanFocus == true)
            {
                World.Input.Focus.Set(control);
            }

            yield return Wait.NextStep;
        }

        CompleteExecution();
    }
}
