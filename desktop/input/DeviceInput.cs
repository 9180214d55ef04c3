using System.Numerics;
using Raylib_cs;
using Scene.Input;
using Sixaside.Window;

namespace Sixaside.Input;

/// <summary>Tells the game what mouse, keys and gamepads do. The mouse is one finger.</summary>
internal sealed class DeviceInput(InputState state)
{
    private const int Mouse = 0;

    private static readonly Key[] Keys = Enum.GetValues<Key>().Where(key => key != Key.None).ToArray();
    private static readonly PadButton[] Buttons = Enum.GetValues<PadButton>().Where(button => button != PadButton.None).ToArray();

    private readonly HashSet<Key> _heldKeys = [];
    private readonly HashSet<PadButton> _held = [];
    private Vector2 _stick;
    private (Vector2 Place, bool IsDown)? _mouse;
    private Vector2? _shortClick;

    /// <summary>All since the last picture, also of keys that are up again.</summary>
    public static IEnumerable<Key> ListPresses()
    {
        for (var pressed = Raylib.GetKeyPressed(); pressed > 0; pressed = Raylib.GetKeyPressed())
        {
            yield return (Key)pressed;
        }
    }

    public void Read(Stage stage)
    {
        HidePointer(state.Device != Device.Mouse);
        ReadMouse(stage);
        ReadKeys();
        ReadPads();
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

    private void ReadMouse(Stage stage)
    {
        var wheel = Raylib.GetMouseWheelMoveV();
        if (wheel != Vector2.Zero)
        {
            state.FeedWheel(wheel);
        }

        var inside = Raylib.GetMousePosition() - stage.Corner;
        var mouse = (Place: new Vector2(inside.X, stage.Size.Y - inside.Y), IsDown: (bool)Raylib.IsMouseButtonDown(MouseButton.Left));
        ReadShortClick(mouse.Place, mouse.IsDown);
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
    private void ReadShortClick(Vector2 place, bool isDown)
    {
        if (_shortClick is { } clicked && !isDown)
        {
            state.FeedPointer(Mouse, clicked, isDown: true);
            state.FeedPointer(Mouse, clicked, isDown: false);
        }

        var isUnseen = ButtonPresses.Any() && !isDown && _mouse is { IsDown: false } && Raylib.IsWindowFocused();
        _shortClick = isUnseen ? place : null;
    }

    private void ReadKeys()
    {
        // The game's numbers for keys are the window's. Presses come from the window's list of them: a tap that began and ended
        // between two pictures was still a tap. Letters have a list of their own, and an Enter that ends the line comes after them.
        var presses = ListPresses().ToLookup(key => key is Key.Enter or Key.KeypadEnter);
        Press(presses[false]);
        for (var letter = Raylib.GetCharPressed(); letter > 0; letter = Raylib.GetCharPressed())
        {
            state.FeedText(char.ConvertFromUtf32(letter));
        }

        Press(presses[true]);

        foreach (var key in Keys)
        {
            if (Raylib.IsKeyPressedRepeat((KeyboardKey)key))
            {
                state.FeedKeyRepeat(key);
            }

            if (!Raylib.IsKeyDown((KeyboardKey)key) && _heldKeys.Remove(key))
            {
                state.FeedKey(key, isDown: false);
            }
        }
    }

    private void Press(IEnumerable<Key> keys)
    {
        foreach (var key in keys)
        {
            if (!_heldKeys.Add(key))
            {
                state.FeedKey(key, isDown: false);
            }

            state.FeedKey(key, isDown: true);
        }
    }

    // All pads count, so that the player need not know which is the first.
    private void ReadPads()
    {
        const int MostPads = 4;
        var stick = Vector2.Zero;
        foreach (var button in Buttons)
        {
            var isDown = false;
            for (var pad = 0; pad < MostPads; pad++)
            {
                isDown |= Raylib.IsGamepadAvailable(pad) && Raylib.IsGamepadButtonDown(pad, (GamepadButton)button);
            }

            if (isDown ? _held.Add(button) : _held.Remove(button))
            {
                state.FeedPad(button, isDown);
            }
        }

        for (var pad = 0; pad < MostPads; pad++)
        {
            if (Raylib.IsGamepadAvailable(pad))
            {
                var right = Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftX);
                var down = Raylib.GetGamepadAxisMovement(pad, GamepadAxis.LeftY);
                var moved = new Vector2(right, -down);
                stick = moved.LengthSquared() > stick.LengthSquared() ? moved : stick;
            }
        }

        if (stick != _stick)
        {
            _stick = stick;
            state.FeedStick(stick);
        }
    }
}
