using Client.Core;
using Client.Core.Animation;
using Client.Ui.Screens.Controls;
using Client.Ui.Screens.Locks;
using Client.Ui.Sound;
using Scene.Animation;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;

namespace Client.Ui.Toolkit;

/// <summary>Acts when it has come up again, and not at all when the finger has left it. It can take a drag for no press.</summary>
public sealed class DoubleActionButton : ExtendedButton
{
    // In units.
    private const float MinDragForCancel = 20f;

    [ViewSetting] private readonly bool _cancelActionWhenDragging = false;
    [ViewSetting] private readonly string? _downSound = null;
    [ViewSetting] private readonly string? _upSound = null;

    // What analytics call it. Without one, it goes by its name.
    [ViewSetting("analyticalContext")] private readonly string _buttonContext = string.Empty;
    private bool _isBeingPressed;
    private bool _isWaitingForUpAnimation;
    private bool _hadDrag;
    private bool _isPointerOutsideButton;
    private IGenericUIModuleInternal? _module;
    private IInputLockModule? _inputLock;

    /// <summary>As "Clicked", and tells which finger it was.</summary>
    public event Action<PointerEvent>? ClickWithEventData;

    /// <summary>Whether the press has become a drag, where that makes a difference.</summary>
    public bool HadDrag => _hadDrag && _cancelActionWhenDragging;

    private bool IsLocked => _inputLock?.IsLocked == true;

    public override void OnPointerDown(PointerEvent touch)
    {
        if (_isWaitingForUpAnimation || !IsUsable)
        {
            return;
        }

        (_isBeingPressed, _hadDrag, _isPointerOutsideButton) = (true, false, false);
        base.OnPointerDown(touch);
        var animator = SceneObject.GetComponent<Animator>();
        animator.TrySetBool("ButtonUpBool", value: false);
        animator.TrySetTrigger("ButtonDownTrigger");
        Play(_downSound);
    }

    public override void OnPointerLeave(PointerEvent touch)
    {
        base.OnPointerLeave(touch);
        _isPointerOutsideButton = true;
        if (!_isBeingPressed)
        {
            // A press that something has cut short leaves the button down.
            SceneObject.GetComponent<Animator>().TrySetBool("ButtonUpBool", value: true);
        }
    }

    public override void OnPointerUp(PointerEvent touch)
    {
        base.OnPointerUp(touch);
        if (_isBeingPressed)
        {
            _isBeingPressed = false;
            Play(_upSound);
            StartRoutine(WaitForUpAnimation(touch, isMeant: !_isPointerOutsideButton && !HadDrag && IsUsable));
        }
    }

    /// <summary>The click comes from the release alone.</summary>
    public override void OnPointerClick(PointerEvent touch)
    {
    }

    public override void OnDrag(PointerEvent touch)
    {
        var way = (touch.Position - touch.PressPosition).Length() / PowerfulCanvasScaler.Fit(World.Screen.Size);
        _hadDrag |= way >= MinDragForCancel;
        base.OnDrag(touch);
    }

    // Both are missing where no client runs, as in the gallery of single views.
    protected override void Awake()
    {
        _module = BaseClient.Instance?.Modules.Find<IGenericUIModule>() as IGenericUIModuleInternal;
        _inputLock = BaseClient.Instance?.Modules.Find<IInputLockModule>();
    }

    protected override void OnEnable()
    {
        // It may have been hidden while it was held.
        SceneObject.GetComponent<Animator>().TrySetBool("ButtonUpBool", value: true);
        base.OnEnable();
    }

    protected override void OnDisable()
    {
        (_isBeingPressed, _isWaitingForUpAnimation) = (false, false);
        base.OnDisable();
    }

    /// <summary>A button that is switched off tells its listeners nothing.</summary>
    protected override void Tell(Action<PointerEvent>? listeners, PointerEvent touch)
    {
        if (IsUsable)
        {
            base.Tell(listeners, touch);
        }
    }

    private void Play(string? clip) => _module?.SoundPlayer.Play(new SimpleEffectDesign { Clip = clip });

    private IEnumerator<Wait> WaitForUpAnimation(PointerEvent touch, bool isMeant)
    {
        var wasLocked = IsLocked;
        _isWaitingForUpAnimation = true;
        var animator = SceneObject.GetComponent<Animator>();
        if (animator.TrySetBool("ButtonUpBool", value: true))
        {
            yield return Wait.For(animator.WaitForAnimationEnd("UpAnimation"));
        }

        _isWaitingForUpAnimation = false;

        // Of two ways that are pressed at once, the first one counts.
        if (isMeant && IsUsable && (wasLocked || !IsLocked))
        {
            PerformClick(touch);
        }
    }

    private void PerformClick(PointerEvent touch)
    {
        ClickWithEventData?.Invoke(touch);
        Click();
        _module?.ReportUIButtonAnalyticEvent(_buttonContext.Length > 0 ? _buttonContext : Name);
    }
}
