using Client.Ui.Spotlight;
using Scene.Input;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Tutorial.Objects;

/// <summary>Waits until its button is pressed. Meanwhile it can raise or hide what the lesson is about.</summary>
public sealed class GbWaitForButtonPressTutorialObject : GBTutorialUIObject
{
    [ViewPart] private readonly Button _button = null!;
    [ViewSetting] private readonly bool _spotlight;
    [ViewSetting] private readonly SpotlightState _state;
    [ViewSetting] private readonly int _order = UISpotlighterData.SpotlightedUISortingOrder;

    protected override bool CompletesByItself => true;

    protected override void OnExecute()
    {
        base.OnExecute();
        _button.Clicked += CompleteExecution;
        if (_spotlight)
        {
            _module.ChangeSpotlight(Targets, _state, _order, SpotlightHandType.None, delaySeconds: 0);
        }
    }
}

/// <summary>
/// As large as the screen and never in the way: a press goes to the control below it, and counts as one of this button, too. So does a key
/// to go on or back where nothing takes it.
/// </summary>
public sealed class ScreenButton : Button
{
    public ScreenButton() => FocusRule = FocusRule.Never;

    protected override void OnEnable()
    {
        base.OnEnable();
        World.Input.Touched += OnTouched;
        World.Input.Unhandled += OnUnhandled;
    }

    protected override void OnDisable()
    {
        World.Input.Touched -= OnTouched;
        World.Input.Unhandled -= OnUnhandled;
        base.OnDisable();
    }

    private void OnTouched(SceneObject? touched)
    {
        // Who presses the coach while he speaks only wants him to come to the end.
        if (touched?.GetComponentInParent<GbNarratorTutorialObject>() is not { IsTalking: true })
        {
            Click();
        }
    }

    private void OnUnhandled(string action)
    {
        if (action is Bindings.Submit or Bindings.Back)
        {
            Click();
        }
    }
}
