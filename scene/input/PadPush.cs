using System.Numerics;
using Scene.Time;

namespace Scene.Input;

/// <summary>
/// What cross and left stick of a gamepad do to the focus: one step at once, and more while they are held, as the window repeats a held key.
/// </summary>
internal sealed class PadPush(GameTime time, FocusNavigator focus, Action<Vector2> move)
{
    private const double SecondsToRepeat = 0.4;
    private const double SecondsBetween = 0.1;

    // A stick trembles. Its push ends well below where it begins, and gives way only to one that is clearly stronger.
    private const float Begins = 0.6f;
    private const float Ends = 0.4f;
    private const float Lead = 1.4f;

    private static readonly Vector2[] Ways = [Vector2.UnitX, -Vector2.UnitX, Vector2.UnitY, -Vector2.UnitY];

    private Vector2 _stickWay;
    private Vector2 _held;
    private IFocusTarget? _focus;
    private double _nextAt;

    /// <summary>A button of the cross. Letting go of it leaves alone what the stick holds.</summary>
    public void Change(Vector2 way, bool isDown)
    {
        if (isDown)
        {
            Begin(way);
        }
        else
        {
            End(way);
        }
    }

    public void Lean(Vector2 stick)
    {
        var way = stick.Length() switch
        {
            < Ends => Vector2.Zero,
            > Begins => Ways.MaxBy(way => Vector2.Dot(stick, way) * (way == _stickWay ? Lead : 1f)),
            _ => _stickWay,
        };
        if (way != _stickWay)
        {
            End(_stickWay);
            _stickWay = way;
            Begin(way);
        }
    }

    public void Advance()
    {
        if (_focus is null || focus.Current != _focus)
        {
            // It has gone elsewhere by itself, as to a popup: nobody has pushed it on from there.
            _held = Vector2.Zero;
        }

        if (_held != Vector2.Zero && time.UnscaledElapsed >= _nextAt)
        {
            _nextAt += SecondsBetween;
            Move();
        }
    }

    public void Stop() => _held = _stickWay = Vector2.Zero;

    private void Begin(Vector2 way)
    {
        if (way != Vector2.Zero)
        {
            (_held, _nextAt) = (way, time.UnscaledElapsed + SecondsToRepeat);
            Move();
        }
    }

    private void End(Vector2 way) => _held = way == _held ? Vector2.Zero : _held;

    private void Move()
    {
        move(_held);
        _focus = focus.Current;
    }
}
