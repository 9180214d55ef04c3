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
    // Groups are locked and popups slide in without a change of the tree: look again now and then.
    private const int StepsBetweenLooks = 8;

    private const double SecondsOfLock = 0.5;

    private readonly World _world;
    private readonly PointerRouter _pointers;
    private readonly KeyAim _keys;
    private readonly Hand _enter;
    private readonly PadPush _push;
    private readonly PadPlay _play;
    private readonly Dictionary<string, int> _actionPointers = [];
    private readonly HashSet<string> _heldActions = [];
    private readonly HashSet<string> _pressedActions = [];
    private double _aimedAt;

    // It has come in the place of another one, and cannot be pressed yet. A click on anything else ends that.
    private Selectable? _next;
    private (int Version, Device Device, IFocusTarget? Focus) _seen = (-1, Device.Mouse, null);

    // Keys stand for touches with numbers below zero.
    private int _lastKeyPointer;

    internal InputModule(World world)
    {
        _world = world;
        (_pointers, _keys, _enter) = (new PointerRouter(world), new KeyAim(world), new Hand(world.Time, isPointer: false));
        Focus = new FocusNavigator(world, _enter);
        (_push, _play) = (new PadPush(world.Time, Focus, MoveFocus), new PadPlay(world.Time));
    }

    public InputState State { get; } = new();

    public Bindings Bindings { get; } = AssetStore.Shared.Need<Bindings>("bindings");

    public FocusNavigator Focus { get; }

    /// <summary>An action that nothing on the screen has taken, such as "back" where there is no back button.</summary>
    public event Action<string>? Unhandled;

    /// <summary>
    /// A pointer, a key or a button of the gamepad came down there, also where nothing lies at all. What lies there has heard of it already.
    /// </summary>
    public event Action<SceneObject?>? Touched;

    /// <summary>A button is about to do what it is for.</summary>
    public event Action<Button>? Clicked;

    /// <summary>Off while the game itself plays the user's part, and during changes of the screen.</summary>
    public bool IsEnabled { get; set; } = true;

    /// <summary>The one control that Enter presses. While the screen is locked for a moment, it is still the same.</summary>
    internal Selectable? EnterControl { get; private set; }

    /// <summary>What takes the letters that are typed now.</summary>
    private ITextTarget? Field => Focus.Current is ITextTarget { IsEditing: true } text ? text : null;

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

    /// <summary>What the mouse and Enter would press means something else from now on: the second half of a double press does not count.</summary>
    public void SeeAnew()
    {
        _enter.SeeAnew();
        _pointers.SeeAnew();
    }

    /// <summary>
    /// The control has come in the place of the one that was pressed: whoever presses on means it, too, even before it can be pressed.
    /// </summary>
    public void GoOnWith(Selectable control)
    {
        _next = control;
        if (Focus.IsShown)
        {
            Focus.Set(control);
        }

        _enter.GoOnWith(control);
        _pointers.GoOnWith(control);
    }

    internal void TellClicked(Button button)
    {
        _next = null;
        Clicked?.Invoke(button);
    }

    internal void TellTouched(SceneObject? touched) => Touched?.Invoke(touched);

    internal void Advance()
    {
        State.BeginStep();
        _pressedActions.Clear();
        Look();
        _push.Advance();
        while (State.TryTake(out var happened))
        {
            if (IsEnabled || IsEnd(happened))
            {
                Handle(happened);
            }
            else
            {
                // Whatever comes up when input is free again has to be seen first.
                SeeAnew();
            }

            if (State.HasMore)
            {
                // What one press has opened lies over what the next one would have reached.
                Look();
            }
        }
    }

    private void Look()
    {
        if (_world.Screen.ShownVersion != _world.HierarchyVersion)
        {
            _world.Layout.Run();
        }

        _pointers.Look();
        if (_seen != (_world.Screen.ShownVersion, State.Device, Focus.Current) || Focus.Current?.IsUsable() == false
            || _world.Time.FrameCount % StepsBetweenLooks == 0)
        {
            Focus.Refresh();
            var aim = _keys.Find(Bindings.Submit)?.SceneObject;

            // Enter ends a text first. The gamepad's button leaves it as it is.
            _enter.Meet(Field is null || State.Device == Device.Gamepad ? aim : Focus.Current!.ObjectOf(), isLed: false);
            if (aim is not null || _world.Time.UnscaledElapsed - _aimedAt >= SecondsOfLock)
            {
                (EnterControl, _aimedAt) = (_enter.Knows(aim) ? aim.ControlOf() : null, _world.Time.UnscaledElapsed);
            }

            _seen = (_world.Screen.ShownVersion, State.Device, Focus.Current);
        }

        if (_next.IsAlive() && _world.Screen.Touches(_next.SceneObject))
        {
            var next = _next;
            _next = null;
            if (_enter.HasMissed || _pointers.HasMissed(next))
            {
                _pointers.PressByKey(--_lastKeyPointer, next.SceneObject.GetComponent<RectTransform>()!, Vector2.Zero);
                _pointers.ReleaseByKey(_lastKeyPointer);
            }
        }
    }

    // What was pressed before input was locked still has to be let go.
    private static bool IsEnd(InputEvent happened) =>
        happened is PointerMoved { IsDown: false } or PointerGone or KeyChanged { IsDown: false } or PadChanged { IsDown: false } or FocusLost;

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
            case TextTyped typed when Field is { } field:
                field.OnText(typed.Text);
                break;
            case KeyChanged key:
                HandleKey(key);
                break;
            case PadChanged pad:
                if (Field is not null && _seen.Device != Device.Gamepad)
                {
                    // Whoever has laid the keyboard aside after typing has seen what comes next.
                    _enter.Meet(_keys.Find(Bindings.Submit)?.SceneObject, isLed: true);
                }

                HandleActions(action => Bindings.ButtonOf(action) == pad.Button, pad.IsDown);
                _push.Change(DirectionOf(pad.Button), pad.IsDown);
                break;
            case StickMoved:
                _push.Lean(State.Stick);
                break;
            case FocusLost:
                _heldActions.Clear();
                _actionPointers.Clear();
                _pointers.LeaveAll();
                _push.Stop();
                break;
        }
    }

    private void HandleKey(KeyChanged key)
    {
        // In a field, a J is a letter. Only keys that the field does not use, such as Escape, go on from here.
        if (key.IsDown && Field is { } field && (IsHastyEnter(key) || field.OnKey(key.Key) || key.Key < Key.Escape))
        {
            return;
        }

        if (!key.IsRepeat)
        {
            HandleActions(action => Bindings.KeyOf(action) == Same(key.Key), key.IsDown);
        }

        MoveFocus(key.IsDown ? DirectionOf(key.Key) : Vector2.Zero);
    }

    /// <summary>To end a text is a press like all others: a field that has only now come up has to be seen first.</summary>
    private bool IsHastyEnter(KeyChanged key) =>
        Same(key.Key) == Bindings.KeyOf(Bindings.Submit) && (key.IsRepeat || !_enter.Means(Focus.Current!.ObjectOf()));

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

    private void MoveFocus(Vector2 direction)
    {
        if (direction != Vector2.Zero)
        {
            Focus.Move(direction);
            _enter.Meet(Focus.Current?.ObjectOf(), isLed: true);
        }
    }

    private void HandleActions(Func<string, bool> isMeant, bool isDown)
    {
        // One key may mean several things; what is on the screen decides which of them.
        var actions = Bindings.Actions.Where(isMeant).ToList();
        var wasTaken = false;
        foreach (var action in actions)
        {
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

        if (isDown && !wasTaken)
        {
            actions.ForEach(action => Unhandled?.Invoke(action));
        }
    }

    private bool Press(string action)
    {
        if (action == Bindings.Submit && _actionPointers.ContainsKey(Bindings.Back))
        {
            // Of two ways on, the first one counts.
            return true;
        }

        var pressed = _keys.Find(action);

        // Each of them has to hear of every press, to know what follows quickly.
        var isAnswer = State.Device != Device.Gamepad || _play.Means(action, pressed?.SceneObject);
        var isMeant = (action != Bindings.Submit || _enter.Means(pressed?.SceneObject)) && isAnswer;
        if (pressed?.SceneObject.GetComponent<RectTransform>() is not { } target)
        {
            return false;
        }

        if (!isMeant)
        {
            return true;
        }

        if (action == Bindings.Submit && pressed.SceneObject.ControlOf() is { CanFocus: true } control)
        {
            Focus.Set(control);
        }

        if (!_actionPointers.ContainsKey(action))
        {
            var shortcut = pressed as Shortcut;
            _actionPointers.Add(action, --_lastKeyPointer);
            _pointers.PressByKey(_lastKeyPointer, target, shortcut?.Swipe ?? Vector2.Zero);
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
}
