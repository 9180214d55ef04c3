using Scene.Input;
using Scene.Layout;

namespace Bench.Matches;

/// <summary>
/// Hits every key there is at any moment, several at once, for a blink or for seconds. Nobody plays like that for long, but everybody does
/// it once, and a match has to bear it.
/// </summary>
public sealed class WildUser : KeyboardUser
{
    private static readonly Key[] Ways = [Key.W, Key.A, Key.S, Key.D, Key.Shift];
    private static readonly Key[] Buttons = [Key.J, Key.K, Key.L, Key.I];
    private static readonly Key[] Others =
        [Key.Escape, Key.Escape, Key.Tab, Key.Enter, Key.Space, Key.Up, Key.Down, Key.Left, Key.Right];

    private readonly Screen _screen;
    private readonly Random _random;
    private readonly Dictionary<Key, int> _heldFor = [];
    private readonly int _longestGap;
    private readonly Key _favourite;
    private int _gap;

    public WildUser(ClientMatch match, int seed)
        : base(match)
    {
        _screen = match.Game.World.Screen;
        _random = new Random(seed);

        // Some hammer, others let things happen in between.
        _longestGap = 2 << _random.Next(6);
        _favourite = Buttons[_random.Next(Buttons.Length)];
    }

    /// <summary>Keyboard, gamepad and mouse in turn.</summary>
    public static WildUser WithDeviceOf(ClientMatch match, int seed) =>
        new(match, seed) { Hands = Matches.Hands.On((Device)(seed % 3), match.Game.World) };

    protected override void Decide()
    {
        foreach (var (key, steps) in _heldFor)
        {
            _heldFor[key] = steps - 1;
            if (steps <= 1)
            {
                _heldFor.Remove(key);
                Hold(key, isHeld: false);
            }
        }

        for (; _gap <= 0; _gap += _random.Next(_longestGap))
        {
            var keys = _random.Next(20) switch { 0 => Others, < 8 => Ways, _ => Buttons };
            var key = keys[_random.Next(keys.Length)];
            if (keys == Buttons && _random.Next(2) == 0)
            {
                // Nobody stays in a menu while a match goes on.
                key = _screen.Hit(_screen.Size / 2f) is null ? _favourite : Key.Escape;
            }

            _heldFor.TryAdd(key, _random.Next(1, 3 << _random.Next(6)));
            Hold(key, isHeld: true);
        }

        _gap--;
    }
}
