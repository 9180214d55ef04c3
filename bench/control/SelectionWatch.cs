using System.Numerics;
using Client.Match;
using Client.Match.Bridge;
using Scene.Time;

namespace Bench.Control;

/// <summary>Watches whether the right athlete gets the control, and how long nobody has it.</summary>
public sealed class SelectionWatch(UserView user, ControlFigures figures)
{
    // Until somebody sees that it is the wrong one.
    private const int JudgedAfter = SceneClock.StepsPerSecond * 3 / 10;
    private const int TooSoon = SceneClock.StepsPerSecond / 2;

    // In tiles. Who is so much nearer to the ball is the one that the user would rather have.
    private const float ClearlyNearer = 2f;

    private int _switchedAt = int.MinValue / 2;
    private int _wonAt;
    private string? _holder;
    private string? _winner;
    private int _refusedSteps;

    /// <summary>After each step.</summary>
    public void Look()
    {
        if (!user.IsPlaying)
        {
            (_winner, _holder, _refusedSteps) = (null, user.Holder, 0);
            return;
        }

        LookAtSwitch();
        LookAtWinner();
        LookAtRefusal();
    }

    private void LookAtSwitch()
    {
        // A pass takes the control along: that is no switch but what the user wanted.
        var isWanted = user.WasPressed("switch") || user.State == ActionState.ReceivePass;
        if (user.PreviousAthlete is { Length: > 0 } previous && previous != user.Athlete && !isWanted)
        {
            figures.Add(ControlFigures.HastySwitches, user.Step - _switchedAt <= TooSoon);
            _switchedAt = user.Step;
        }
        else if (user.Step == _switchedAt + JudgedAfter)
        {
            figures.Add(ControlFigures.WrongSwitches, IsWrong());
        }
    }

    private bool IsWrong()
    {
        if (user.HasHomeBall)
        {
            return user.Holder != user.Athlete;
        }

        var ball = user.BallPlace;
        var distance = Vector2.Distance(user.Place, ball) - ClearlyNearer;
        return user.Rules.GetAthletesData().Exists(other =>
            other is { Side: TeamSide.Home, Role: not AthleteRole.Goalkeeper }
            && user.CanRun(other.ID)
            && Vector2.Distance(user.PlaceOf(other.ID), ball) < distance);
    }

    private void LookAtWinner()
    {
        if (user.Holder != _holder)
        {
            _holder = user.Holder;

            // A goalkeeper first gets up with the ball.
            (_winner, _wonAt) = (user.HasHomeBall && user.StateOf(_holder!) != ActionState.GKSave ? _holder : null, user.Step);
        }

        if (user.IsBallFree)
        {
            // For the rules it may be won when the leg goes out. The user waits from the touch on.
            _wonAt = user.Step;
        }

        if (_winner is not null && user.Athlete == _winner && user.IsFree)
        {
            figures.AddSteps(ControlFigures.Winner, user.Step - _wonAt);
            _winner = null;
        }
    }

    private void LookAtRefusal()
    {
        figures.Add(ControlFigures.Refused, user.IsRefused);
        if (user.IsRefused)
        {
            figures.Add(ControlFigures.RefusedBy(user.State), isSo: true);
        }

        if (!user.IsFree)
        {
            _refusedSteps++;
        }
        else if (_refusedSteps > 0)
        {
            figures.AddSteps(ControlFigures.Refusal, _refusedSteps);
            _refusedSteps = 0;
        }
    }
}
