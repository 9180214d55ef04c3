using Scene.Input;

namespace Bench.Matches;

/// <summary>Somebody who has never played: runs one way for seconds, over every line if possible, and hits buttons at random.</summary>
public sealed class StubbornUser(ClientMatch match, int seed) : KeyboardUser(match)
{
    private static readonly Key[] Ways = [Key.D, Key.D, Key.D, Key.A, Key.W, Key.S];
    private static readonly Key[] Buttons = [Key.J, Key.J, Key.K, Key.L, Key.I];

    private readonly Random _random = new(seed);
    private Key _way = Key.D;
    private int _steps;

    protected override void Decide()
    {
        if (_steps++ % 60 != 0)
        {
            return;
        }

        // Every second one knows no other way than forward.
        if (seed % 2 == 0 && _random.Next(6) == 0)
        {
            Hold(_way, isHeld: false);
            _way = Ways[_random.Next(Ways.Length)];
        }

        Hold(_way, isHeld: true);
        Hold(Key.Shift, _random.Next(4) == 0);
        if (_random.Next(3) == 0)
        {
            Tap(Buttons[_random.Next(Buttons.Length)]);
        }
    }
}
