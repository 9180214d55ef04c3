using System.Numerics;
using Raylib_cs;
using Scene.Input;
using Sixaside.Window;

namespace Sixaside.Input;

/// <summary>Tells the game what mouse, keys and gamepads do. The mouse is one finger.</summary>
internal sealed class DeviceInput(InputState state)
{
    private const int Mouse = 0;

    // No system lets a key wait longer before it repeats.
    private const double SecondsToRepeat = 1.0;

    private static readonly Key[] Keys = Enum.GetValues<Key>().Where(key => key != Key.None).ToArray();
    private static readonly PadButton[] Buttons = Enum.GetValues<PadButton>().Where(button => button != PadButton.None).ToArray();

    private readonly HashSet<Key> _heldKeys = [];
    private readonly HashSet<PadButton> _heldButtons = [];
    private Vector2 _stick;
    private bool _hasOldStick;
    private int? _pad;
    private int _pads;
    private (Vector2 Place, bool IsDown)? _mouse;
    private Vector2? _shortClick;
    private bool _isClickOver = true;
    private double _wasAwayAt;
    private bool _hasOldKeys;

    /// <summary>Hears what is not meant for the game.</summary>
    private static InputState Nobody => new();

    private bool IsPadGone => _pad is { } pad && !Raylib.IsGamepadAvailable(pad);

    /// <summary>All since the last picture, also of keys that are up again.</summary>
    public static IEnumerable<Key> ListPresses()
    {
        for (var pressed = Raylib.GetKeyPressed(); pressed > 0; pressed = Raylib.GetKeyPressed())
        {
            yield return (Key)pressed;
        }
    }

    /// <summary>
    /// For every picture, also while the game rests: so it is known what was pressed elsewhere, and that is no press here, however long it
    /// is held.
    /// </summary>
    /// <param name="stage">Where the game lies in the window; nowhere while it rests.</param>
    public void Read(Stage? stage)
    {
        var hasFocus = (bool)Raylib.IsWindowFocused();
        HidePointer(hasFocus && stage is not null && state.Device != Device.Mouse);
        ReadMouse(stage);

        var now = Raylib.GetTime();
        _wasAwayAt = hasFocus ? _wasAwayAt : now;
        _hasOldKeys = !hasFocus || (_hasOldKeys && now - _wasAwayAt < SecondsToRepeat && AnyKey.IsDown());
        ReadKeys(stage is null || (hasFocus && _hasOldKeys) ? Nobody : state);

        // The window hears of them also when they play another game.
        ReadPads(stage is null || !hasFocus ? Nobody : state);
    }

    /// <summary>Whoever comes back to a match already holds what is to happen next.</summary>
    public void TakeUp()
    {
        foreach (var key in _heldKeys)
        {
            state.FeedKey(key, isDown: true);
        }

        foreach (var button in _heldButtons)
        {
            state.FeedPad(button, isDown: true);
        }

        _hasOldStick = false;
        state.FeedStick(_stick);
    }

    /// <summary>Whether the gamepad that was in use is gone: its cable is out, or its battery empty. Told once.</summary>
    public bool HasLostPad()
    {
        var isLost = state.Device == Device.Gamepad && IsPadGone;
        _pad = isLost ? null : _pad;
        return isLost;
    }

    /// <summary>Over the pitch, the arrow is in the way of players without a hand on the mouse.</summary>
    private static void HidePointer(bool isHidden)
    {
        if (isHidden == Raylib.IsCursorHidden())
        {
            return;
        }

        if (isHidden)
        {
            Raylib.HideCursor();
        }
        else
        {
            Raylib.ShowCursor();
        }
    }

    private void ReadMouse(Stage? here)
    {
        var hasClicked = ButtonPresses.Any();
        var isHeld = (bool)Raylib.IsMouseButtonDown(MouseButton.Left);
        if (here is not { } stage)
        {
            (_mouse, _shortClick, _isClickOver) = (null, null, !isHeld);
            return;
        }

        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero)
        {
            state.FeedWheel(wheel);
        }

        _isClickOver |= !isHeld;
        var inside = Raylib.GetMousePosition() - stage.Corner;
        var mouse = (Place: new Vector2(inside.X, stage.Size.Y - inside.Y), IsDown: isHeld && _isClickOver);
        ReadShortClick(mouse.Place, isHeld, hasClicked);
        if (!Raylib.IsCursorOnScreen() && !mouse.IsDown)
        {
            if (_mouse is not null)
            {
                state.FeedPointerGone(Mouse);
                _mouse = null;
            }
        }
        else if (_mouse != mouse)
        {
            state.FeedPointer(Mouse, mouse.Place, mouse.IsDown);
            _mouse = mouse;
        }
    }

    /// <summary>
    /// A press that the window has not shown, not even in the picture after it, was over between two pictures: it counts all the same.
    /// </summary>
    private void ReadShortClick(Vector2 place, bool isDown, bool hasClicked)
    {
        if (_shortClick is { } clicked && !isDown)
        {
            state.FeedPointer(Mouse, clicked, isDown: true);
            state.FeedPointer(Mouse, clicked, isDown: false);
        }

        var isUnseen = hasClicked && !isDown && _mouse is { IsDown: false } && Raylib.IsWindowFocused();
        _shortClick = isUnseen ? place : null;
    }

    private void ReadKeys(InputState listener)
    {
        // The game's numbers for keys are the window's. Presses come from the window's list of them: a tap that began and ended
        // between two pictures was still a tap. Letters have a list of their own, and an Enter that ends the line comes after them.
        var presses = ListPresses().ToLookup(key => key is Key.Enter or Key.KeypadEnter);
        Press(presses[false], listener);
        for (var letter = Raylib.GetCharPressed(); letter > 0; letter = Raylib.GetCharPressed())
        {
            listener.FeedText(char.ConvertFromUtf32(letter));
        }

        Press(presses[true], listener);

        foreach (var key in Keys)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                listener.FeedKeyRepeat(key);
            }

            if (!Raylib.IsKeyDown((KeyboardKey)key) && _heldKeys.Remove(key))
            {
                listener.FeedKey(key, isDown: false);
            }
        }
    }

    private void Press(IEnumerable<Key> keys, InputState listener)
    {
        foreach (var key in keys)
        {
            if (!_heldKeys.Add(key))
            {
                listener.FeedKey(key, isDown: false);
            }

            listener.FeedKey(key, isDown: true);
        }
    }

    // All pads count, so that the player need not know which is the first.
    private void ReadPads(InputState listener)
    {
        const int MostPads = 4;
        const float Push = 0.5f;
        if (_heldButtons.Count > 0 && IsPadGone)
        {
            // Nobody has let them go.
            _heldButtons.Clear();
            listener.FeedFocusLost();
        }

        var (stick, pads) = (Vector2.Zero, 0);
        for (var pad = 0; pad < MostPads; pad++)
        {
            if (Raylib.IsGamepadAvailable(pad))
            {
                pads++;
                var right = Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftX);
                var down = Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftY);
                var moved = new Vector2(right, -down);
                if (moved.LengthSquared() > stick.LengthSquared())
                {
                    // The stick of a gamepad that nobody holds trembles, too.
                    (stick, _pad) = (moved, moved.Length() > Push ? pad : _pad);
                }
            }
        }

        var isNew = pads > _pads;
        _pads = pads;
        foreach (var button in Buttons)
        {
            var isDown = false;
            for (var pad = 0; pad < MostPads; pad++)
            {
                if (Raylib.IsGamepadAvailable(pad) && Raylib.IsGamepadButtonDown(pad, (GamepadButton)button))
                {
                    (isDown, _pad) = (true, pad);
                }
            }

            if (isDown ? _heldButtons.Add(button) : _heldButtons.Remove(button))
            {
                // The press that has woken a gamepad up is none for the game.
                (isDown && isNew ? Nobody : listener).FeedPad(button, isDown);
            }
        }

        // A held stick trembles: where it was pushed elsewhere, that is no new push.
        _hasOldStick = stick.Length() > Push && (_hasOldStick || listener != state);
        if (stick != _stick)
        {
            _stick = stick;
            (_hasOldStick ? Nobody : listener).FeedStick(stick);
        }
    }
}
