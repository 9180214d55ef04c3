/*
 * Plays a match by key taps and stick and checks what the selected athlete does while the
 * opponents have the ball. Each test first sets up its situation with LoseBall, MeetBall or
 * MissBall, then presses a key and watches the athlete's state, the holder or the selection. Where
 * time matters, StepsUntil counts the steps and the count has to fall into a range. The tests work
 * on _match, which xUnit builds anew for every test case, so nothing carries over from one to the
 * next.
 */
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.States.Challenges;
using Client.Match.Bridge;
using Client.Match.Setup;
using Engine.Board;
using Engine.Board.Events;
using Scene.Input;

namespace Tests.Client.Match.Input;

/// <summary>How an athlete without the ball answers, in steps of a sixtieth of a second.</summary>
public sealed class DefenceControlTests : IDisposable
{
    private readonly PlayedMatch _match = new();

    public void Dispose() => _match.Dispose();

    [Fact]
    public void A_tackle_shows_at_once_even_when_the_ball_is_out_of_reach_and_gives_the_stick_back()
    {
        _match.LoseBall();
        var tackler = _match.Selected;

        _match.Tap(Key.J);
        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(tackler) == ActionState.Tackle), 0, 5);
        // This count starts where the one before ended, so the tackle itself lasts 10 to 56 steps,
        // roughly 0.2 to 0.9 seconds.
        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(tackler) != ActionState.Tackle), 10, 56);
    }

    [Fact]
    public void Whoever_has_missed_the_ball_runs_again_when_he_is_up_and_may_tackle_again()
    {
        MissBall();
        var athlete = _match.Selected;
        // MissBall returns while the missed lunge is still the current state, so this counts only
        // what is left of it.
        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) == ActionState.Move), 12, 30);
        MeetBall();
        _match.Tap(Key.J);
        Assert.InRange(_match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) == ActionState.Tackle), 1, 20);
    }

    [Theory]
    [InlineData(1f)]
    [InlineData(4f)]
    public void A_slide_that_wins_the_ball_reaches_it_from_wherever_it_may_begin(float tiles)
    {
        _match.LoseBall();
        // One toss of the home side's slide is settled as won, so the result does not hang on
        // chance. The ticket has to be there before the key is tapped.
        _match.Game.Module<IEngineHandler>().Control.Board.TossTickets.Add(
            new TossTicket(AthleteTeamSide.Home, "core:slide-tackle-intent", count: 1, ChallengedEventState.Won));
        MeetBall(tiles);
        // Read after MeetBall, because that call changes the holder; read earlier, the last check
        // would compare with the wrong opponent.
        var (athlete, opponent) = (_match.Selected, _match.Holder);

        _match.Tap(Key.K);
        // Waiting for the slide to begin comes first: without it the next wait would be over at
        // once, as the athlete is not sliding yet.
        _match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) == ActionState.SlidingTackle);
        _match.StepsUntil(() => _match.Pitch.GetCurrentState(athlete) != ActionState.SlidingTackle);
        Assert.NotEqual(opponent, _match.Holder);
    }

    [Fact]
    public void The_switch_key_gives_another_athlete_in_the_next_step_and_again_after_a_moment()
    {
        _match.LoseBall();
        var first = _match.Selected;
        _match.Tap(Key.L);
        var second = _match.Selected;
        Assert.NotEqual(first, second);

        // A tap straight after a switch changes nothing; after 18 more steps, 0.3 seconds, the key
        // works again.
        _match.Tap(Key.L);
        Assert.Equal(second, _match.Selected);

        _match.Step(18);
        _match.Tap(Key.L);
        Assert.NotEqual(second, _match.Selected);
    }

    [Fact]
    public void A_tackle_key_that_is_held_runs_after_the_ball()
    {
        _match.LoseBall();
        _match.Hold(Key.J);

        // The selection is read anew in every step, and a missing action counts as not sprinting,
        // so the wait simply goes on over gaps.
        var steps = _match.StepsUntil(() => _match.Actors.GetCurrentAction(_match.Selected)?.GPEAction?.ActionId == "core:sprint");
        Assert.InRange(steps, 10, 30);
    }

    /// <summary>An opponent stands with it where the user's athlete is running, and stays there.</summary>
    private void MeetBall(float tiles = 2f) => _match.Game.Do(() => _match.GiveBall(
        _match.Match.GetAthletesData().Last(athlete => athlete.Side == TeamSide.Away).ID,
        _match.Actors.GetPositionData(_match.Selected).Position + (tiles * _match.Actors.GetSelectedDMV().ConvertVec2ToXZ())));

    /// <summary>Lunges at the ball until one comes too late.</summary>
    private void MissBall()
    {
        _match.LoseBall();
        // A hundred lost tosses are more than one lunge needs, since several may go by before one
        // ends as a miss.
        _match.Game.Module<IEngineHandler>().Control.Board.TossTickets.Add(
            new TossTicket(AthleteTeamSide.Home, "core:tackle-intent", count: 100, ChallengedEventState.Lost));
        // Only the outcome Miss ends the loop. A lunge that ends in another way leads to a new
        // round.
        for (var isMissed = false; !isMissed;)
        {
            // Lets the lunge of the round before run out, or its old outcome would be read again
            // as a new one.
            _match.StepsUntil(() => Lunge() is null, most: 60);
            // The condition does the work: GoForBall steers and taps in every step before it
            // reports. Lunges out of reach are passed over, and the limit of 5400 steps is 90
            // seconds of play.
            _match.StepsUntil(
                () => GoForBall() is { } lunge && lunge.ChallengeActionOutcome != ExecuteActionOutcome.OutOfReach, most: 5400);
            isMissed = Lunge()!.ChallengeActionOutcome == ExecuteActionOutcome.Miss;
        }

        IChallengeExternalState? GoForBall()
        {
            // From the athlete to the ball, flattened to the ground; its length also decides below
            // whether the ball is near enough, under 1.5.
            var way = (_match.BallPlace - _match.Actors.GetPositionData(_match.Selected).Position).ConvertXZToVector2();
            _match.Game.World.Input.State.FeedStick(way.NormalizeOrZero());

            // A restart of his own is played, so that somebody can lose the ball again.
            if ((_match.IsWithOpponent() && way.Length() < 1.5f) || (_match.Match.IsKickOffState && _match.Holder == _match.Selected))
            {
                _match.Tap(Key.J);
            }

            // Read after the tap, so that a lunge which it has already started counts in this same
            // call.
            return Lunge();
        }

        // Looks the actor up afresh, as the selection may have changed, and gives null in any
        // state other than a tackle.
        IChallengeExternalState? Lunge() => _match.Game.World.All<GBMatchAthleteActor>()
            .First(actor => actor.ID == _match.Selected).CurrentState is TackleState lunge ? lunge : null;
    }
}
