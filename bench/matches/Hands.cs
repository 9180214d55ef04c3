using System.Numerics;
using Client.Match.Input.Controls;
using Scene;
using Scene.Input;
using Scene.Layout;

namespace Bench.Matches;

/// <summary>Does on one device what a player has in mind in terms of keys.</summary>
public interface IHands
{
    /// <returns>False when no hand is free for it, or there was nothing to press.</returns>
    bool Press(Key key, bool isDown);
}

public static class Hands
{
    public static IHands On(Device device, World world) => device switch
    {
        Device.Gamepad => new PadHands(world.Input),
        Device.Mouse => new MouseHands(world),
        _ => new KeyHands(world.Input.State),
    };
}

internal sealed class KeyHands(InputState state) : IHands
{
    public bool Press(Key key, bool isDown)
    {
        state.FeedKey(key, isDown);
        return true;
    }
}

/// <summary>Where the direction keys point together.</summary>
internal sealed class Directions
{
    private static readonly Dictionary<Key, Vector2> Ways = new()
    {
        [Key.W] = Vector2.UnitY,
        [Key.S] = -Vector2.UnitY,
        [Key.A] = -Vector2.UnitX,
        [Key.D] = Vector2.UnitX,
    };

    private readonly HashSet<Key> _held = [];

    public Vector2 Way { get; private set; }

    /// <summary>False for a key that is no direction.</summary>
    public bool TryPress(Key key, bool isDown)
    {
        if (!Ways.ContainsKey(key))
        {
            return false;
        }

        _ = isDown ? _held.Add(key) : _held.Remove(key);
        var way = _held.Aggregate(Vector2.Zero, (sum, held) => sum + Ways[held]);
        Way = way == Vector2.Zero ? way : Vector2.Normalize(way);
        return true;
    }
}

internal sealed class PadHands(InputModule input) : IHands
{
    private readonly Directions _stick = new();

    public bool Press(Key key, bool isDown)
    {
        if (_stick.TryPress(key, isDown))
        {
            input.State.FeedStick(_stick.Way);
        }
        else if (input.Bindings.Actions.FirstOrDefault(action => input.Bindings.KeyOf(action) == key) is { } action)
        {
            input.State.FeedPad(input.Bindings.ButtonOf(action), isDown);
        }

        return true;
    }
}

/// <summary>One pointer for everything: it leaves the stick to press a button, and goes back to it.</summary>
internal sealed class MouseHands(World world) : IHands
{
    private const int Mouse = 0;

    private readonly Directions _stick = new();
    private Vector2 _place;
    private Key? _pressed;
    private bool _hasHit;

    public bool Press(Key key, bool isDown)
    {
        if (_stick.TryPress(key, isDown))
        {
            if (_pressed is null)
            {
                HoldStick();
            }

            return true;
        }

        if (_pressed != (isDown ? null : key))
        {
            return false;
        }

        Move(_place, isDown: false);
        _pressed = isDown ? key : null;
        if (!isDown)
        {
            HoldStick();
            return _hasHit;
        }

        _hasHit = false;
        if (FindButton(key) is { } button)
        {
            _hasHit = true;
            var middle = button.SceneObject.GetComponent<RectTransform>()!;
            Move(middle.LocalToScreen(middle.Rect.Center), isDown: false);
            Move(_place, isDown: true);
            Move(_place + (button.Swipe * PowerfulCanvasScaler.Fit(world.Screen.Size)), isDown: true);
        }

        return true;
    }

    private void HoldStick()
    {
        if (_stick.Way == Vector2.Zero || world.All<KORVUJoystick>() is not [{ Background: { } background }, ..])
        {
            Move(_place, isDown: false);
            return;
        }

        var middle = background.LocalToScreen(background.Rect.Center);
        Move(middle, isDown: true);
        Move(middle + (_stick.Way * background.Size * PowerfulCanvasScaler.Fit(world.Screen.Size)), isDown: true);
    }

    private Shortcut? FindButton(Key key) => world.All<Shortcut>().FirstOrDefault(shortcut =>
        world.Input.Bindings.KeyOf(shortcut.Action) == key
        && shortcut.SceneObject.GetComponent<RectTransform>() is { } rect
        && world.Screen.Hit(rect.LocalToScreen(rect.Rect.Center)) is { } hit
        && hit.SceneObject.GetComponentInParent<Shortcut>()?.SceneObject == shortcut.SceneObject);

    private void Move(Vector2 place, bool isDown)
    {
        _place = place;
        world.Input.State.FeedPointer(Mouse, place, isDown);
    }
}
