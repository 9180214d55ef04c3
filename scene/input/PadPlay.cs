using Scene.Objects;
using Scene.Time;

namespace Scene.Input;

/// <summary>
/// In a match, A and B of a gamepad play the ball; everywhere else they answer. Whoever still taps them at the whistle means the ball until the
/// buttons rest: that presses only what the player has had time to read. Whether it also decides, as about the next match, is up to the
/// <see cref="Hand"/>: quick taps do not, calm presses do.
/// </summary>
internal sealed class PadPlay(GameTime time)
{
    private const double SecondsToRest = 1.0;
    private const double SecondsToRead = 3.0;

    private double _tappedAt = double.NegativeInfinity;

    // What the taps would have pressed, and since when.
    private SceneObject? _answer;
    private double _answeredAt;

    /// <summary>Whether a button counts for what it would press.</summary>
    public bool Means(string action, SceneObject? pressed)
    {
        var now = time.UnscaledElapsed;
        if (action is not (Bindings.Submit or Bindings.Back or "skip"))
        {
            if (pressed is not null)
            {
                // Whoever opens the menu or the help has stopped playing.
                (_tappedAt, _answer) = (action is "menu" or "help" ? double.NegativeInfinity : now, null);
            }

            return true;
        }

        if (now - _tappedAt >= SecondsToRest)
        {
            return true;
        }

        _tappedAt = now;
        if (pressed is not null && pressed != _answer)
        {
            (_answer, _answeredAt) = (pressed, now);
        }

        var isMeant = pressed is null || now - _answeredAt >= SecondsToRead;
        if (isMeant && action == Bindings.Submit && pressed.ControlOf() is { CanFocus: true })
        {
            // Whoever has taken a prize takes the next one, too.
            _tappedAt = double.NegativeInfinity;
        }

        return isMeant;
    }
}
