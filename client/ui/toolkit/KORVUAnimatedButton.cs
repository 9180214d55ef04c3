using Client.Core.Animation;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Input;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>
/// A button that acts when its animation of letting go has ended. A short tap still shows the whole press; letting go elsewhere shows
/// it too and does nothing.
/// </summary>
public sealed class KORVUAnimatedButton : KORVUButton
{
    [ViewSetting] private readonly string? _pressSound = null;
    private Animator? _animator;
    private PressState _state;
    private bool _wasActionCanceled;

    private enum PressState
    {
        Idle,
        BeingPressed,
        Pressed,
        BeingReleased,
    }

    public bool CanBePressed => _state == PressState.Idle && IsUsable && IsPointerOver;

    /// <summary>Draws attention.</summary>
    public void PumpButton() => _animator.TrySetTrigger("Pump");

    public override void OnPointerDown(PointerEvent touch)
    {
        base.OnPointerDown(touch);
        if (CanBePressed)
        {
            PressButton();
        }
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        base.OnPointerUp(touch);
        _wasActionCanceled = !IsPointerOver;
        if (_state == PressState.Pressed)
        {
            ReleaseButton();
        }
    }

    /// <summary>The click comes from the release alone.</summary>
    public override void OnPointerClick(PointerEvent touch)
    {
    }

    [Operation]
    public void OnPressAnimationFinished()
    {
        _state = PressState.Pressed;
        if (!IsPointerDown)
        {
            ReleaseButton();
        }
    }

    [Operation]
    public void OnReleaseAnimationFinished()
    {
        _state = PressState.Idle;
        if (!_wasActionCanceled)
        {
            PerformClick();
        }
    }

    protected override void OnEnable()
    {
        _animator = SceneObject.GetComponent<Animator>();
        _state = PressState.Idle;
        if (_animator?.Definition is { States: [var rest, ..] })
        {
            // It may have been hidden in the middle of a press.
            _animator.ResetAllTriggers();
            _animator.Play(rest.Name);
        }

        base.OnEnable();
    }

    private void PressButton()
    {
        _state = PressState.BeingPressed;
        Play("Press", OnPressAnimationFinished);
        InterfaceSound.Play(_pressSound);
    }

    private void ReleaseButton()
    {
        _state = PressState.BeingReleased;
        Play("Release", OnReleaseAnimationFinished);
    }

    // An animation that is not there has ended at once.
    private void Play(string trigger, Action finished)
    {
        if (!_animator.TrySetTrigger(trigger))
        {
            finished();
        }
    }
}
