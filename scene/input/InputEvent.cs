/*
 * Carries input through the queue of InputState, which drops key and button changes that alter
 * nothing, to InputModule.
 */
using System.Numerics;

namespace Scene.Input;

/// <summary>Something that the window reported.</summary>
internal abstract record InputEvent;

internal sealed record PointerMoved(int Id, Vector2 Position, bool IsDown) : InputEvent;

internal sealed record PointerGone(int Id) : InputEvent;

internal sealed record WheelTurned(Vector2 Steps) : InputEvent;

/// <summary>
/// A repeat can still move the focus, but starts no action.
/// </summary>
internal sealed record KeyChanged(Key Key, bool IsDown, bool IsRepeat = false) : InputEvent;

internal sealed record TextTyped(string Text) : InputEvent;

internal sealed record PadChanged(PadButton Button, bool IsDown) : InputEvent;

/// <summary>
/// Raw value: InputState turns a length of 0.15 into zero, so handlers read its Stick instead.
/// </summary>
internal sealed record StickMoved(Vector2 Stick) : InputEvent;

internal sealed record FocusLost : InputEvent;
