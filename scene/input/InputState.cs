using System.Diagnostics.CodeAnalysis;
using System.Numerics;

namespace Scene.Input;

/// <summary>
/// What is held down at this step, and what has been pressed since the last one. The window feeds it; nothing here knows a window.
/// </summary>
public sealed class InputState
{
    // A worn stick never rests exactly in the middle.
    private const float StickRest = 0.2f;

    // In pixels. Some systems report a mouse again and again while it rests, and a table shakes under quick fingers.
    private const float MouseRest = 8f;

    private readonly Queue<InputEvent> _waiting = new();
    private readonly HashSet<Key> _keys = [];
    private readonly HashSet<Key> _pressedKeys = [];
    private readonly HashSet<PadButton> _buttons = [];

    // Where the mouse lay when anything was last in use.
    private Vector2 _mouseRest;

    /// <summary>Told when the player takes up another device.</summary>
    public event Action? DeviceChanged;

    public Device Device { get; private set; }

    /// <summary>The left stick: x to the right, y upwards, at most 1 long.</summary>
    public Vector2 Stick { get; private set; }

    /// <summary>Where the mouse is, in pixels from the lower left corner.</summary>
    public Vector2 MousePosition { get; private set; }

    public bool IsHeld(Key key) => _keys.Contains(key);

    /// <summary>Pressed in this step, also when it was let go at once.</summary>
    public bool WasPressed(Key key) => _pressedKeys.Contains(key);

    /// <param name="id">0 is the mouse; each finger has its own number.</param>
    /// <param name="position">Pixels from the lower left corner of the window.</param>
    /// <param name="isDown">Whether it touches.</param>
    public void FeedPointer(int id, Vector2 position, bool isDown) => _waiting.Enqueue(new PointerMoved(id, position, isDown));

    /// <summary>A finger was lifted, or the mouse has left the window: nothing is under it any more.</summary>
    public void FeedPointerGone(int id) => _waiting.Enqueue(new PointerGone(id));

    /// <param name="steps">One notch is 1: x to the right, y away from the player.</param>
    public void FeedWheel(Vector2 steps) => _waiting.Enqueue(new WheelTurned(steps));

    public void FeedKey(Key key, bool isDown) => _waiting.Enqueue(new KeyChanged(key, isDown));

    /// <summary>A held key repeats, for moving through text and menus.</summary>
    public void FeedKeyRepeat(Key key) => _waiting.Enqueue(new KeyChanged(key, IsDown: true, IsRepeat: true));

    public void FeedText(string text) => _waiting.Enqueue(new TextTyped(text));

    public void FeedPad(PadButton button, bool isDown) => _waiting.Enqueue(new PadChanged(button, isDown));

    public void FeedStick(Vector2 stick) => _waiting.Enqueue(new StickMoved(stick));

    /// <summary>The player has gone to another window: whatever is held means nothing any more.</summary>
    public void FeedFocusLost() => _waiting.Enqueue(new FocusLost());

    internal bool HasMore => _waiting.Count > 0;

    internal void BeginStep() => _pressedKeys.Clear();

    /// <summary>Takes over the next thing that happened; what changes nothing is passed over.</summary>
    internal bool TryTake([NotNullWhen(true)] out InputEvent? happened)
    {
        while (_waiting.TryDequeue(out happened))
        {
            if (Apply(happened))
            {
                return true;
            }
        }

        return false;
    }

    private bool Apply(InputEvent next)
    {
        switch (next)
        {
            case KeyChanged { IsRepeat: true }:
                return true;
            case KeyChanged key:
                // Escape only leaves: it is no sign that the player goes on with keys.
                Use(Device.Keyboard, key.IsDown && key.Key != Key.Escape);
                if (key.IsDown)
                {
                    _pressedKeys.Add(key.Key);
                }

                return key.IsDown ? _keys.Add(key.Key) : _keys.Remove(key.Key);
            case PadChanged pad:
                Use(Device.Gamepad, pad.IsDown);
                return pad.IsDown ? _buttons.Add(pad.Button) : _buttons.Remove(pad.Button);
            case StickMoved stick:
                var length = stick.Stick.Length();
                Stick = length < StickRest ? Vector2.Zero : stick.Stick / Math.Max(length, 1f);
                Use(Device.Gamepad, Stick != Vector2.Zero);
                return true;
            case FocusLost:
                _keys.Clear();
                _buttons.Clear();
                Stick = Vector2.Zero;
                return true;
            case PointerMoved pointer:
                Use(Device.Mouse, pointer.IsDown || (pointer.Id == 0 && Vector2.Distance(pointer.Position, _mouseRest) > MouseRest));
                MousePosition = pointer.Id == 0 ? pointer.Position : MousePosition;
                return true;
            default:
                return true;
        }
    }

    private void Use(Device device, bool isUsed)
    {
        if (!isUsed)
        {
            return;
        }

        _mouseRest = MousePosition;
        if (device != Device)
        {
            Device = device;
            DeviceChanged?.Invoke();
        }
    }
}
