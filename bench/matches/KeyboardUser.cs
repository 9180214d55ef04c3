using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors;
using Scene.Input;

namespace Bench.Matches;

/// <summary>Somebody who plays a match, and thinks in keys even with another device in hand.</summary>
public abstract class KeyboardUser(ClientMatch match)
{
    // As long as a finger rests on a key that it only taps.
    private const int TapSteps = 5;

    private readonly HashSet<Key> _held = [];
    private Key? _tapped;
    private int _stepsLeft;

    /// <summary>A key has been pressed and let go.</summary>
    public event Action<Key>? LetGo;

    public IHands Hands { private get; init; } = new KeyHands(match.Game.World.Input.State);

    /// <summary>Before each step of the game.</summary>
    public void Play()
    {
        if (_tapped is { } tapped && --_stepsLeft == 0)
        {
            Feed(tapped, isDown: false);
            _tapped = null;
        }

        Decide();
    }

    protected abstract void Decide();

    protected Vector2 PlaceOf(string athlete) =>
        match.Module<IMatchActorsModule>().GetPositionData(athlete).Position.ConvertXZToVector2();

    protected void Tap(Key key)
    {
        if (_tapped is null)
        {
            Feed(key, isDown: true);
            (_tapped, _stepsLeft) = (key, TapSteps);
        }
    }

    protected void Hold(Key key, bool isHeld)
    {
        if (isHeld ? _held.Add(key) : _held.Remove(key))
        {
            Feed(key, isHeld);
        }
    }

    /// <summary>Four keys give eight directions.</summary>
    protected void Steer(Vector2 direction, bool isSprint = false)
    {
        const float Diagonal = 0.38f;

        var way = direction.Length() > 0.3f ? Vector2.Normalize(direction) : Vector2.Zero;
        Hold(Key.W, way.Y > Diagonal);
        Hold(Key.S, way.Y < -Diagonal);
        Hold(Key.A, way.X < -Diagonal);
        Hold(Key.D, way.X > Diagonal);
        Hold(Key.Shift, isSprint);
    }

    private void Feed(Key key, bool isDown)
    {
        if (Hands.Press(key, isDown) && !isDown)
        {
            LetGo?.Invoke(key);
        }
    }
}
