using System.Numerics;

namespace Scene.Input;

/// <summary>Wants to know about pointers on its object and on what lies in it.</summary>
public interface IPointerTarget
{
    void OnPointerEnter(PointerEvent touch)
    {
    }

    void OnPointerLeave(PointerEvent touch)
    {
    }

    void OnPointerDown(PointerEvent touch)
    {
    }

    void OnPointerUp(PointerEvent touch)
    {
    }

    /// <summary>Down and up on the same object, without a drag of something around it in between.</summary>
    void OnPointerClick(PointerEvent touch)
    {
    }
}

/// <summary>Follows a pointer that moves while it is down.</summary>
public interface IDragTarget
{
    /// <summary>Whether a small movement still counts as a click.</summary>
    bool HasDragThreshold { get; }

    void OnBeginDrag(PointerEvent touch)
    {
    }

    void OnDrag(PointerEvent touch);

    void OnEndDrag(PointerEvent touch)
    {
    }
}

public interface IWheelTarget
{
    void OnWheel(Vector2 steps);
}

/// <summary>How keys and gamepad come to a control.</summary>
public enum FocusRule
{
    Normal,

    /// <summary>It is the first choice when a screen opens.</summary>
    First,

    /// <summary>Only arrows lead there, as to the buttons that sell gems: one Enter too many must not open the shop.</summary>
    Aside,

    /// <summary>It has a key of its own, as the way out of a room has.</summary>
    Never,
}

/// <summary>Can be reached with keys and gamepad.</summary>
public interface IFocusTarget
{
    bool CanFocus { get; }

    FocusRule FocusRule { get; }

    void OnFocusChanged(bool hasFocus, bool isShown);

    /// <summary>An arrow key; true when it meant something here, so that the focus stays.</summary>
    bool OnMove(Vector2 direction);
}

/// <summary>Takes what is typed while it has the focus.</summary>
public interface ITextTarget
{
    bool IsEditing { get; }

    void OnText(string text);

    /// <summary>True when the key meant something here.</summary>
    bool OnKey(Key key);
}
