/*
 * Follows each released key until an action answers it or half a second has passed. Note, called
 * by the player's LetGo event, stores the press with the situation of that moment; Look, called
 * after each step, settles the waiting presses and adds one sample for each to the figures.
 */
using Bench.Matches;
using Client.Match;
using Scene.Input;
using Scene.Time;

namespace Bench.Control;

/// <summary>Watches whether anything comes of what the user presses, and in what the others are lost.</summary>
public sealed class PressWatch
{
    // Later than that, nobody takes it for an answer.
    private const int Patience = SceneClock.StepsPerSecond / 2;

    private readonly UserView _user;
    private readonly ControlFigures _figures;
    private readonly List<Pressed> _pressed = [];
    private (string Athlete, ActionState State) _last;

    public PressWatch(UserView user, KeyboardUser player, ControlFigures figures)
    {
        (_user, _figures) = (user, figures);
        player.LetGo += Note;
    }

    /// <summary>After each step.</summary>
    public void Look()
    {
        if (!_user.IsPlaying)
        {
            // Presses still waiting when play stops are dropped uncounted, as nothing could answer
            // them.
            _pressed.Clear();
            return;
        }

        var now = (_user.Athlete, _user.State);
        // An action that was already running is no answer; it takes a new one, another state or
        // another athlete.
        var isNew = now != _last || _user.HasNewAction;
        _last = now;
        _pressed.RemoveAll(press =>
        {
            // What counts as an answer depends on who had the ball at the time of the press, not
            // on who has it now.
            var isAnswered = isNew && (press.IsWithBall
                ? _user.State is ActionState.Pass or ActionState.Kick
                : _user.State is ActionState.Tackle or ActionState.SlidingTackle);
            if (isAnswered || _user.Step - press.Step > Patience)
            {
                _figures.Add(ControlFigures.LostPresses, !isAnswered);
                if (!isAnswered)
                {
                    _figures.Add(ControlFigures.LostIn(press.Situation), isSo: true);
                }

                return true;
            }

            return false;
        });
    }

    private void Note(Key key)
    {
        // Another athlete comes with the press, not when the key is let go.
        if (_user.IsPlaying && (key is Key.J or Key.K || (key == Key.L && _user.Holder == _user.Athlete)))
        {
            var isWithBall = _user.Holder == _user.Athlete;
            // Tells apart the user's own ball, a mate's, nobody's and the opponents'.
            var ball = isWithBall ? "ball" : _user.HasHomeBall ? "mates" : _user.Holder is null ? "free" : "theirs";
            var situation = $"{key} {ball} {_user.State}";
            _pressed.Add(new Pressed(key, _user.Step, _user.Athlete, isWithBall, situation));
        }
    }

    private sealed record Pressed(Key Key, int Step, string Athlete, bool IsWithBall, string Situation);
}
