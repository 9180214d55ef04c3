using System.Numerics;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Bench.Monkey;

/// <summary>Presses whatever there is, with fingers, keys and a gamepad, now in haste and now at leisure.</summary>
/// <param name="world">What it plays with.</param>
/// <param name="random">Its mind.</param>
/// <param name="pressed">How often it has pressed what: it likes what is new.</param>
internal sealed class Monkey(World world, Random random, Dictionary<string, int> pressed)
{
    private const int Fingers = 3;
    private const int Tries = 3;

    private static readonly Key[] Keys =
    [
        Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Enter, Key.Enter, Key.Space, Key.Tab, Key.Up, Key.Down, Key.Left, Key.Right,
        Key.W, Key.A, Key.S, Key.D, Key.J, Key.K, Key.L, Key.I, Key.Shift, Key.Backspace,
    ];

    private static readonly PadButton[] Buttons = [.. Enum.GetValues<PadButton>().Where(button => button != PadButton.None)];

    private readonly Dictionary<object, (int Steps, Action LetGo)> _held = [];

    /// <summary>What a press reaches.</summary>
    public List<Selectable> Controls => [.. world.All<Selectable>().Where(control => control.IsUsable && IsOnTop(control))];

    public static string NameOf(Selectable control) => $"{ScreenOf(control).Name}/{control.Name}";

    public static SceneObject ScreenOf(Component part)
    {
        var screen = part.SceneObject;
        for (var above = screen.Parent; above?.GetComponentInParent<Canvas>() is not null; above = above.Parent)
        {
            screen = above;
        }

        return screen;
    }

    /// <summary>Before each step: lets go of what was held long enough.</summary>
    public void Advance()
    {
        foreach (var (thing, (steps, letGo)) in _held)
        {
            _held[thing] = (steps - 1, letGo);
            if (steps == 0)
            {
                _held.Remove(thing);
                letGo();
            }
        }
    }

    /// <returns>What it has pressed.</returns>
    public string PressAnything() => random.Next(20) switch
    {
        < 10 => PressControl(),
        10 or 11 => $"{PressControl()} and {PressControl()}",
        12 => $"{PressControl()} and {PressKey()}",
        13 => $"{PressKey()} and {PressKey()}",
        14 => Drag(),
        15 => Type(),
        16 => PressPad(),
        _ => PressKey(),
    };

    public string Press(Key key, int steps = 2)
    {
        Hold(key, steps, isDown => world.Input.State.FeedKey(key, isDown));
        return key.ToString();
    }

    public string Press(Selectable control, int steps = 2)
    {
        var name = NameOf(control);
        pressed[name] = pressed.GetValueOrDefault(name) + 1;
        Touch(PlaceOf(control), PlaceOf(control), steps);
        return name;
    }

    private string PressKey() => Press(Keys[random.Next(Keys.Length)], HoldSteps());

    private string PressPad()
    {
        var direction = new Vector2(random.Next(-1, 2), random.Next(-1, 2));
        Hold("stick", HoldSteps(), isDown => world.Input.State.FeedStick(isDown ? direction : Vector2.Zero));
        var button = Buttons[random.Next(Buttons.Length)];
        Hold(button, HoldSteps(), isDown => world.Input.State.FeedPad(button, isDown));
        return $"pad's {button} with the stick at {direction}";
    }

    private string PressControl()
    {
        var controls = Controls;
        if (controls.Count == 0)
        {
            return PressKey();
        }

        var choice = Enumerable.Range(0, Tries).Select(_ => controls[random.Next(controls.Count)]);
        return Press(choice.MinBy(control => pressed.GetValueOrDefault(NameOf(control)))!, HoldSteps());
    }

    private string Drag()
    {
        var (from, to) = (AnyPlace(), AnyPlace());
        Touch(from, to, steps: 10);
        world.Input.State.FeedWheel(new Vector2(0f, random.Next(-3, 4)));
        return $"drag from {from:0} to {to:0}";
    }

    private string Type()
    {
        var text = new string((char)random.Next(' ', 'ƒ'), random.Next(1, 30));
        world.Input.State.FeedText(text);
        return $"\"{text}\"";
    }

    private void Touch(Vector2 from, Vector2 to, int steps)
    {
        for (var finger = 0; finger < Fingers; finger++)
        {
            var id = finger;
            if (Hold(id, steps, isDown => world.Input.State.FeedPointer(id, isDown ? from : to, isDown)))
            {
                world.Input.State.FeedPointer(id, to, isDown: true);
                return;
            }
        }
    }

    private bool Hold(object thing, int steps, Action<bool> feed)
    {
        if (!_held.TryAdd(thing, (steps, () => feed(false))))
        {
            return false;
        }

        feed(true);
        return true;
    }

    private int HoldSteps() => random.Next(1, 3 << random.Next(6));

    private Vector2 AnyPlace() => new Vector2(random.NextSingle(), random.NextSingle()) * world.Screen.Size;

    private static Vector2 PlaceOf(Selectable control)
    {
        var rect = control.SceneObject.GetComponent<RectTransform>()!;
        return rect.LocalToScreen(rect.Rect.Center);
    }

    private static bool IsOnTop(Selectable control) => control.World.Screen.Touches(control.SceneObject, PlaceOf(control));
}
