using System.Numerics;
using Scene.Assets;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Scene.Input;

/// <summary>
/// Turns what the window reports into touches, key actions, typed text and the way of the focus, at the start of each step.
/// </summary>
public sealed class InputModule
{
    private const string Back = "back";

    private readonly World _world;
    private readonly PointerRouter _pointers;
    private readonly Dictionary<string, int> _actionPointers = [];
    private readonly HashSet<string> _heldActions = [];
    private readonly HashSet<string> _pressedActions = [];
    private Vector2 _lastStick;
    private bool _wasFocusSeen;
    private double _lastPressAt = double.NegativeInfinity;

    // Keys stand for touches with numbers below zero.
    private int _lastKeyPointer;

    internal InputModule(World world)
    {
        _world = world;
        _pointers = new PointerRouter(world);
        Focus = new FocusNavigator(world, State);
    }

    public InputState State { get; } = new();

    public Bindings Bindings { get; } = AssetStore.Shared.Need<Bindings>("bindings");

    public FocusNavigator Focus { get; }

    /// <summary>An action that nothing on the screen has taken, such as "back" where there is no back button.</summary>
    public event Action<string>? Unhandled;

    /// <summary>A pointer, a key or a button of the gamepad came down on a control, whether it can be used or not.</summary>
    public event Action<Selectable>? Pressed;

    /// <summary>The same for whatever lies there, also where that is nothing at all. It has heard of the touch already.</summary>
    public event Action<SceneObject?>? Touched;

    /// <summary>A button is about to do what it is for.</summary>
    public event Action<Button>? Clicked;

    /// <summary>Off while the game itself plays the user's part, and during changes of the screen.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>How long the hand has rested: what nobody listened to counts as well.</summary>
    internal double SecondsSincePress => _world.Time.UnscaledElapsed - _lastPressAt;

    /// <summary>Where the arrows, the running keys or the gamepad's stick point: at most 1 long, y upwards.</summary>
    public Vector2 Direction
    {
        get
        {
            var keys = new Vector2(Way("right", Key.Right) - Way("left", Key.Left), Way("up", Key.Up) - Way("down", Key.Down));
            return keys != Vector2.Zero ? Vector2.Normalize(keys) : IsEnabled ? State.Stick : Vector2.Zero;

            float Way(string action, Key arrow) => IsDown(action) || (IsEnabled && State.IsHeld(arrow)) ? 1f : 0f;
        }
    }

    public bool IsDown(string action) => _heldActions.Contains(action);

    public bool WasPressed(string action) => _pressedActions.Contains(action);

    /// <summary>
    /// Does late what a press of that action would have done: its control was not there at the time. A key that is still held goes on
    /// holding the control. False as long as there is none.
    /// </summary>
    public bool TryPress(string action)
    {
        if (!Press(action))
        {
            return false;
        }

        if (!IsDown(action))
        {
            Release(action);
        }

        return true;
    }

    internal void TellClicked(Button button) => Clicked?.Invoke(button);

    internal void TellPressed(Selectable control) => Pressed?.Invoke(control);

    internal void TellTouched(SceneObject? touched) => Touched?.Invoke(touched);

    internal void Advance()
    {
        State.BeginStep();
        _wasFocusSeen = Focus.IsShown;
        Focus.WasOutOfSight = false;
        _pressedActions.Clear();
        while (State.TryTake(out var happened))
        {
            if (_world.Screen.ShownVersion != _world.HierarchyVersion)
            {
                // What one press has opened lies over what the next one would have reached.
                _world.Layout.Run();
            }

            if (IsEnabled || IsEnd(happened))
            {
                Handle(happened);
            }

            if (happened is PointerMoved { IsDown: true } or KeyChanged { IsDown: true } or PadChanged { IsDown: true })
            {
                _lastPressAt = _world.Time.UnscaledElapsed;
            }
        }

        _pointers.Refresh();
        Focus.Refresh();
    }

    // What was pressed before input was locked still has to be let go.
    private static bool IsEnd(InputEvent happened) =>
        happened is PointerMoved { IsDown: false } or PointerGone or KeyChanged { IsDown: false } or PadChanged { IsDown: false };

    private void Handle(InputEvent happened)
    {
        switch (happened)
        {
            case PointerMoved pointer:
                _pointers.Move(pointer);
                break;
            case PointerGone pointer:
                _pointers.Leave(pointer.Id);
                break;
            case WheelTurned wheel:
                _pointers.Wheel(State.MousePosition, wheel.Steps);
                break;
            case TextTyped typed when Focus.Current is ITextTarget { IsEditing: true } field:
                field.OnText(typed.Text);
                break;
            case KeyChanged key:
                HandleKey(key);
                break;
            case PadChanged pad:
                HandleActions(action => Bindings.ButtonOf(action) == pad.Button, pad.IsDown);
                MoveFocus(pad.IsDown ? DirectionOf(pad.Button) : Vector2.Zero);
                break;
            case StickMoved:
                HandleStick();
                break;
        }
    }

    private void HandleKey(KeyChanged key)
    {
        // While somebody types, a J is a letter. Only what the field leaves, such as Escape, goes on.
        if (key.IsDown && Focus.Current is ITextTarget { IsEditing: true } field && (field.OnKey(key.Key) || key.Key < Key.Escape))
        {
            return;
        }

        if (!key.IsRepeat)
        {
            HandleActions(action => Bindings.KeyOf(action) == Same(key.Key), key.IsDown);
        }

        MoveFocus(key.IsDown ? DirectionOf(key.Key) : Vector2.Zero);
    }

    private static Key Same(Key key) => key switch
    {
        Key.RightShift => Key.Shift,
        Key.RightControl => Key.Control,
        Key.KeypadEnter => Key.Enter,
        _ => key,
    };

    /// <summary>The arrows, and the keys that an athlete runs with: the hand lies there already when a match ends.</summary>
    private Vector2 DirectionOf(Key key) => key switch
    {
        Key.None => Vector2.Zero,
        _ when key == Key.Up || key == Bindings.KeyOf("up") => Vector2.UnitY,
        _ when key == Key.Down || key == Bindings.KeyOf("down") => -Vector2.UnitY,
        _ when key == Key.Left || key == Bindings.KeyOf("left") => -Vector2.UnitX,
        _ when key == Key.Right || key == Bindings.KeyOf("right") => Vector2.UnitX,
        _ => Vector2.Zero,
    };

    private static Vector2 DirectionOf(PadButton button) => button switch
    {
        PadButton.Up => Vector2.UnitY,
        PadButton.Down => -Vector2.UnitY,
        PadButton.Left => -Vector2.UnitX,
        PadButton.Right => Vector2.UnitX,
        _ => Vector2.Zero,
    };

    private void HandleStick()
    {
        // A full push is one step of the focus.
        const float Push = 0.6f;
        var stick = State.Stick;
        var isSideways = MathF.Abs(stick.X) >= MathF.Abs(stick.Y);
        var direction = isSideways ? new Vector2(MathF.Sign(stick.X), 0f) : new Vector2(0f, MathF.Sign(stick.Y));
        if (stick.Length() > Push && _lastStick.Length() <= Push)
        {
            MoveFocus(direction);
        }

        _lastStick = stick;
    }

    private void MoveFocus(Vector2 direction)
    {
        if (direction != Vector2.Zero)
        {
            Focus.Move(direction, _wasFocusSeen);
            _pointers.Choose(Focus.Current);
            (_wasFocusSeen, Focus.WasOutOfSight) = (true, false);
        }
    }

    private void HandleActions(Func<string, bool> isMeant, bool isDown)
    {
        // One key may mean several things; what is on the screen decides which of them.
        var wasTaken = false;
        string? first = null;
        foreach (var action in Bindings.Actions.Where(isMeant))
        {
            first ??= action;
            if (isDown)
            {
                _heldActions.Add(action);
                _pressedActions.Add(action);
                wasTaken = wasTaken || Press(action);
            }
            else
            {
                _heldActions.Remove(action);
                Release(action);
            }
        }

        if (isDown && !wasTaken && first is not null)
        {
            Unhandled?.Invoke(first);
        }
    }

    private bool Press(string action)
    {
        if (action == Bindings.Submit && _actionPointers.ContainsKey(Back))
        {
            // Of two ways on, the first one counts.
            return true;
        }

        var shortcut = FindShortcut(action);
        var target = (shortcut?.SceneObject ?? (_wasFocusSeen || Focus.IsAway ? null : FindSigned(action)))?.GetComponent<RectTransform>();

        // Who sees the focus means what it is on. For all others, the key presses the button that carries its sign.
        if (action == Bindings.Submit && (target is null || _wasFocusSeen) && Focus.Target is { } focused)
        {
            if (Focus.WasOutOfSight || Focus.HasJustGoneOn)
            {
                return true;
            }

            if (!_wasFocusSeen && Focus.Current is Selectable { Costs: true, FocusRule: not FocusRule.First })
            {
                // One price of several: now the player sees which.
                _pointers.Choose(Focus.Current);
                return true;
            }

            (shortcut, target) = (null, focused);
        }

        if (target is null)
        {
            return false;
        }

        if (!_actionPointers.ContainsKey(action))
        {
            _actionPointers.Add(action, --_lastKeyPointer);
            _pointers.PressByKey(_lastKeyPointer, action, target, shortcut?.Swipe ?? Vector2.Zero);
            if (shortcut?.IsQuick == true)
            {
                Release(action);
            }
        }

        return true;
    }

    private void Release(string action)
    {
        if (_actionPointers.Remove(action, out var id))
        {
            _pointers.ReleaseByKey(id);
        }
    }

    private SceneObject? FindSigned(string action) => _world.All<KeySign>().LastOrDefault(sign =>
        sign.Action == action && sign.Control is { } control && _world.Screen.Touches(control.SceneObject))?.Control!.SceneObject;

    /// <summary>Of several in sight, the one that came last: what opened beside a button closes before it leaves the screen.</summary>
    private Shortcut? FindShortcut(string action) => _world.All<Shortcut>().LastOrDefault(shortcut =>
        shortcut.Action == action && _world.Screen.Touches(shortcut.SceneObject));
}
