using System.Numerics;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Widgets;

public enum ControlState
{
    Rest,
    Hover,
    Pressed,
    Off,
}

/// <summary>A control: it knows whether it can be used, and what pointers and the focus do to it.</summary>
public abstract class Selectable : Component, IPointerTarget, IFocusTarget
{
    private bool _wasUsable = true;

    /// <summary>The state or the focus changed: the moment to look different.</summary>
    public event Action? StateChanged;

    public bool IsInteractable
    {
        get;
        set
        {
            if (field != value)
            {
                field = value;
                _wasUsable = IsUsable;
                Changed();
            }
        }
    } = true;

    /// <summary>Interactable, and no group around it says otherwise.</summary>
    public bool IsUsable
    {
        get
        {
            if (!IsInteractable || !IsActiveAndEnabled)
            {
                return false;
            }

            for (var current = SceneObject; current is not null; current = current.Parent)
            {
                if (current.GetComponent<CanvasGroup>() is { IsEnabled: true, IsInteractable: false })
                {
                    return false;
                }
            }

            return true;
        }
    }

    public bool IsPointerOver { get; private set; }

    public bool IsPointerDown { get; private set; }

    public bool HasFocus { get; private set; }

    /// <summary>Whether the focus line is to be seen: not while the mouse is in use.</summary>
    public bool ShowsFocus { get; private set; }

    public FocusRule FocusRule { get; set; }

    /// <summary>A press cannot be taken back, as where it spends savings without a question: see <see cref="Hand"/>.</summary>
    public bool IsDecision { get; set; }

    /// <summary>What is heard when it is pressed: names of sounds, with spaces between them.</summary>
    public string Sound { get; set; } = string.Empty;

    public bool CanFocus => FocusRule != FocusRule.Never && IsUsable;

    public ControlState State => !IsUsable ? ControlState.Off
        : IsPointerDown ? ControlState.Pressed
        : IsPointerOver ? ControlState.Hover
        : ControlState.Rest;

    public virtual void OnPointerEnter(PointerEvent touch)
    {
        IsPointerOver = true;
        Changed();
    }

    public virtual void OnPointerLeave(PointerEvent touch)
    {
        IsPointerOver = false;
        Changed();
    }

    public virtual void OnPointerDown(PointerEvent touch)
    {
        IsPointerDown = true;
        if (CanFocus && !touch.IsKey)
        {
            World.Input.Focus.Set(this);
        }

        Changed();
    }

    public virtual void OnPointerUp(PointerEvent touch)
    {
        IsPointerDown = false;
        Changed();
    }

    public virtual void OnPointerClick(PointerEvent touch)
    {
    }

    public virtual bool OnMove(Vector2 direction) => false;

    public virtual void OnFocusChanged(bool hasFocus, bool isShown)
    {
        HasFocus = hasFocus;
        ShowsFocus = hasFocus && isShown;
        World.Screen.OrderVersion++;
        Changed();
    }

    protected override void OnEnable()
    {
        _wasUsable = IsUsable;
        Changed();
    }

    protected override void OnDisable()
    {
        // A control that goes away under the finger comes back at rest.
        (IsPointerOver, IsPointerDown) = (false, false);
        Changed();
    }

    protected override void Update() => RefreshUsable();

    protected void Changed()
    {
        // What would show it is being taken apart as well.
        if (this.IsAlive())
        {
            StateChanged?.Invoke();
        }
    }

    // A group further up may have been locked, for which there is no event.
    private void RefreshUsable()
    {
        var isUsable = IsUsable;
        if (isUsable != _wasUsable)
        {
            _wasUsable = isUsable;
            Changed();
        }
    }
}
