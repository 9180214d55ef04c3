using System.Numerics;
using Client.Match;
using Scene.Time;

namespace Bench.Control;

/// <summary>Measures from each thing that the user does to the step in which the pitch shows it.</summary>
public sealed class ReactionWatch(UserView user, ControlFigures figures)
{
    private const int Forgotten = 2 * SceneClock.StepsPerSecond;

    // From one lunge to the next somebody runs, but does not tackle.
    private const int Rest = SceneClock.StepsPerSecond / 2;

    private const float Turn = 40f;
    private const float TurnedRound = 135f;

    private static readonly string[] Buttons = ["pass", "lob", "shoot"];

    private readonly List<Expected> _expected = [];
    private bool _beganWithBall;
    private int _lungedAt = int.MinValue / 2;

    /// <summary>After each step.</summary>
    public void Look()
    {
        _lungedAt = HasLunged() ? user.Step : _lungedAt;

        // A press means what it meant when it began.
        _beganWithBall = Buttons.Any(user.WasPressed) ? user.HadBall : _beganWithBall;
        if (!user.IsPlaying)
        {
            _expected.Clear();
            return;
        }

        if (user.WasFree && user.Athlete == user.PreviousAthlete)
        {
            LookAtStick();
            LookAtButtons();
        }

        _expected.RemoveAll(HasEnded);
    }

    private void LookAtStick()
    {
        var (stick, before, athlete) = (user.Stick, user.PreviousStick, user.Athlete);
        if (stick == before || !user.IsFree)
        {
            return;
        }

        if (stick == Vector2.Zero)
        {
            Expect(ControlFigures.StickToStanding, () => user.Way == Vector2.Zero, IsVoid);
            return;
        }

        if (before == Vector2.Zero && user.Way == Vector2.Zero)
        {
            Expect(ControlFigures.StickToMovement, () => user.Way != Vector2.Zero, IsVoid);
        }
        else if (UserView.Degrees(stick, before) > Turn)
        {
            Expect(ControlFigures.TurnOfPath, () => user.Way != Vector2.Zero && UserView.Degrees(user.Way, stick) < Turn / 4f, IsVoid);
        }

        if (UserView.Degrees(user.Heading, stick) is > Turn and var angle)
        {
            Expect(ControlFigures.TurnOfBody, () => UserView.Degrees(user.Heading, stick) < angle / 10f, IsVoid);
        }

        bool IsVoid() => user.Stick != stick || user.Athlete != athlete || !user.IsFree;
    }

    private void LookAtButtons()
    {
        var (athlete, holder, heading) = (user.Athlete, user.Holder, user.Heading);
        if (_beganWithBall && user.HadBall && (user.WasReleased("pass") || user.WasReleased("lob")))
        {
            ExpectBall(ControlFigures.PassAhead, ControlFigures.PassBehind);
        }
        else if (_beganWithBall && user.HadBall && user.WasReleased("shoot"))
        {
            ExpectBall(ControlFigures.ShotAhead, ControlFigures.ShotBehind);
        }
        else if (!_beganWithBall && !user.HasHomeBall && holder is not null && (user.WasReleased("tackle") || user.WasReleased("slide"))
            && user.Step - _lungedAt > Rest)
        {
            var hasLunged = false;
            Expect(ControlFigures.Lunge, HasLunged, () => user.Holder != holder || user.Athlete != athlete || IsPressedAgain());
            Expect(
                ControlFigures.LungeToControl,
                () => (hasLunged |= HasLunged()) && user.IsFree,
                () => user.Athlete != athlete || (!hasLunged && IsPressedAgain()));
        }

        // The first press came to nothing: that is counted as such, and not as a late answer.
        bool IsPressedAgain() => user.WasPressed("tackle") || user.WasPressed("slide");

        void ExpectBall(string ahead, string behind)
        {
            Expect(ahead, () => IsBallAway(0f, Turn), IsVoid);
            Expect(behind, () => IsBallAway(TurnedRound, 180f), IsVoid);
        }

        bool IsBallAway(float from, float to) =>
            user.IsBallFlying && UserView.Degrees(heading, user.BallWay) is var turn && turn >= from && turn <= to;

        // Somebody was quicker, it went another way, or the user has to press once more.
        bool IsVoid() => user.IsBallFlying
            || Buttons.Any(user.WasPressed)
            || user.State == ActionState.DefendBall
            || (user.Holder is not null && user.Holder != athlete);
    }

    private bool HasLunged() => user.State is ActionState.Tackle or ActionState.SlidingTackle;

    private void Expect(string figure, Func<bool> hasCome, Func<bool> isVoid) =>
        _expected.Add(new Expected(figure, user.Step - 1, hasCome, isVoid));

    private bool HasEnded(Expected expected)
    {
        var steps = user.Step - expected.Since;
        if (!expected.HasCome())
        {
            return expected.IsVoid() || steps > Forgotten;
        }

        figures.AddSteps(expected.Figure, steps);
        return true;
    }

    /// <param name="Figure">What is measured.</param>
    /// <param name="Since">The step before the user did something.</param>
    /// <param name="HasCome">Whether the pitch answers.</param>
    /// <param name="IsVoid">Whether it has no reason to any more.</param>
    private sealed record Expected(string Figure, int Since, Func<bool> HasCome, Func<bool> IsVoid);
}
