/*
 * Plays out tackles, slides and steals between two athletes and checks that both figures, the
 * holder of the ball and the engine agree on the outcome. One test watches whole matches with
 * different seeds; the others give the ball to a chosen athlete, put an opponent near him and wait
 * for the state they need. StayWithHolder is called inside many of the wait conditions, so asking
 * the condition also moves the thief and keeps the holder running. Several tests first put toss
 * tickets on the engine's board, before the challenge that they are meant for.
 */
using System.Numerics;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.States.Challenges;
using Client.Match.Bridge;
using Client.Match.Setup;
using Scene.Rendering;
using AthleteAction = Engine.Board.AthleteAction;
using AthleteActionType = Engine.Board.AthleteActionType;
using AthleteTeamSide = Engine.Board.AthleteTeamSide;
using ChallengedEventState = Engine.Board.Events.ChallengedEventState;
using TossTicket = Engine.Board.TossTicket;

namespace Tests.Client.Match.Actors.States;

public sealed class ChallengeTests
{
    /// <summary>
    /// How long after the start of a challenge both animators are read, so that the holder has had
    /// time to react.
    /// </summary>
    private const int StepsUntilBothShowIt = 5;
    private const float Beside = 1f;

    [Fact]
    public void Both_sides_of_a_challenge_tell_the_same_story()
    {
        // Not every match has a tackle that both take part in for long enough.
        for (var (seed, told) = (1, 0); told == 0; seed++)
        {
            // Seeds 1 to 10 each get a match. The check fails when the loop comes round with 11,
            // after ten matches without a challenge to compare.
            Assert.True(seed <= 10, "Nobody challenges anybody.");
            told = CountStories(seed);
        }
    }

    /// <summary>
    /// Plays one match to its end and returns how many challenges were compared; 0 makes the caller
    /// try the next seed.
    /// </summary>
    private static int CountStories(int seed)
    {
        using var match = new PlayedMatch(playsItself: true, seed);
        var running = new List<(GBMatchAthleteActor Challenger, GBMatchAthleteActor Holder, int Since)>();
        var told = 0;
        for (var step = 0; !match.IsIn(MatchState.MatchEnd); step++)
        {
            // Read before the step, because the ball can change hands within it and the challenger
            // would then be taken for the holder.
            var holder = match.Game.World.All<GBMatchAthleteActor>().FirstOrDefault(actor => actor.ID == match.Pitch.GetAthleteWithBall());
            match.Step();
            foreach (var actor in match.Game.World.All<GBMatchAthleteActor>())
            {
                // A challenge is listed once for as long as it lasts. Without a holder there is no
                // other side to compare, so it is not listed in that step.
                if (holder is not null && IsChallenging(actor) && !running.Exists(challenge => challenge.Challenger == actor))
                {
                    running.Add((actor, holder, step));
                }
            }

            // Due exactly once: a challenge listed in step 100 is looked at in step 105. It may
            // have ended in this very step, which is why the challenger is asked again below.
            foreach (var challenge in running.Where(challenge => challenge.Since + StepsUntilBothShowIt == step))
            {
                // Gives "TackleState" or "SlidingTackleState", the animator value that holds the
                // outcome. The holder is asked for the same name, since he shows his side of the
                // same kind of challenge.
                var choice = $"{challenge.Challenger.CurrentState?.State}State";

                // Who comes too late has no part in what the holder defends himself against, and a skill has one picture for all outcomes.
                if (IsChallenging(challenge.Challenger)
                    && match.Actors.GetCurrentAction(challenge.Challenger.ID) is { GPEAction: var action } && !action.IsSkill()
                    && challenge.Holder.CurrentState?.State == ActionState.DefendBall
                    && Outcome(challenge.Challenger, choice) != ChallengeAnimationOutcome.OutOfReach)
                {
                    told++;
                    Assert.Contains(Outcome(challenge.Holder, choice), OthersSide(Outcome(challenge.Challenger, choice)));
                }
            }

            // Whoever is done leaves the list, so that his next challenge is listed as a new one.
            running.RemoveAll(challenge => !IsChallenging(challenge.Challenger));
        }

        return told;
    }

    [Fact]
    public void Whose_opponent_gets_away_lets_him_run_and_is_free_at_once()
    {
        const float Escaped = 3f;
        const int StepsBesideHim = 5;

        using var match = new PlayedMatch(playsItself: true);
        var (thief, steps) = (GetThief(match), 0);
        // Counts steps in a row in the steal and starts again from 0 when it breaks off. The thief
        // is put back beside the holder each time, so that the distance does not end the steal
        // early.
        match.Game.Until(() =>
        {
            steps = thief.CurrentState is StealState ? steps + 1 : 0;
            StayWithHolder(match, thief, Beside);
            return steps == StepsBesideHim;
        });

        // Moved away once and not put back any more: the steal has to end by itself within three
        // steps.
        StayWithHolder(match, thief, Escaped);
        Assert.InRange(match.StepsUntil(() => thief.CurrentState is not StealState), 1, 3);
        Assert.NotEqual(ActionState.DefendBall, match.Pitch.GetCurrentState(match.Holder!));
    }

    [Fact]
    public void Who_has_stolen_the_ball_carries_it_off_past_an_opponent_who_falls_behind()
    {
        using var match = new PlayedMatch(playsItself: true);
        var thief = GetThief(match);
        // The tickets are for the away side, to which the thief belongs, and are there before he
        // first comes near the holder.
        match.Game.Module<IEngineHandler>().Control.Board.TossTickets.Add(
            new TossTicket(AthleteTeamSide.Away, "core:press-intent", count: 100));
        var victim = string.Empty;
        match.Game.Until(() =>
        {
            StayWithHolder(match, thief, Beside);
            // Keeps the last holder other than the thief. When the wait ends the thief already has
            // the ball, and the victim could no longer be read from Holder.
            victim = match.Holder == thief.ID ? victim : match.Holder;
            return thief.CurrentState is StealState && match.Holder == thief.ID;
        });
        // Taken when the ball is his but the steal still runs, so the distance below is what he
        // covers in the rest of it.
        var place = thief.Transform.Position;
        Assert.Equal(ActionState.DefendBall, match.Pitch.GetCurrentState(victim!));
        match.Game.Until(() => thief.CurrentState is not StealState);

        Assert.InRange(thief.Transform.Position.GroundDistanceTo(place), 1f, 2.5f);
        Assert.True(match.Ball.IsAttachedTo(thief.SceneObject));
    }

    [Theory]
    [InlineData(TeamSide.Home)] // The user.
    [InlineData(TeamSide.Away)]
    public void Who_has_missed_a_steal_is_free_soon_though_his_opponent_stays_with_him(TeamSide side)
    {
        using var match = new PlayedMatch();
        match.KickOff();
        // The ball goes to an outfield player of the other side, so that the thief has an opponent
        // in both cases.
        match.Game.Do(() => match.GiveBall(
            match.Match.GetAthletesData().First(athlete => athlete.Side != side && athlete.Role != AthleteRole.Goalkeeper).ID, Vector3.Zero));
        // For the home side it must be the selected athlete, as the user's own is the case to
        // test; for the away side any outfield player will do.
        var thief = match.Game.World.All<GBMatchAthleteActor>().First(actor => side == TeamSide.Home
            ? actor.ID == match.Selected
            : actor.Side == side && match.Match.GetAthleteData(actor.ID)!.Role != AthleteRole.Goalkeeper);
        match.Game.Until(() =>
        {
            StayWithHolder(match, thief, Beside);
            return thief.CurrentState is StealState;
        });

        // He is busy with somebody else's tackle when it comes to that.
        var holder = match.Match.GetAthleteData(match.Holder!)!;
        var defence = new AthleteAction(
            "core:defend-ball-intent", level: 1, AthleteActionType.DefendBallIntent, holder.ID, holder.Cords.ToVector2());
        match.Game.Do(() =>
        {
            var actions = match.Game.Root.Factories.Get<IActionFactory>();
            match.Actors.StartAction(actions.Create(ActionState.DefendBall, holder.ID, holder.Cords, holder.Cords, defence, range: 0f));
            match.Actors.ForceUpdate(holder.ID);
        });

        // The thief stays beside the holder in every check, so distance cannot be what frees him.
        // 20 to 40 steps are a third to two thirds of a second.
        Assert.InRange(
            match.StepsUntil(() =>
            {
                StayWithHolder(match, thief, Beside);
                return thief.CurrentState is not StealState;
            }),
            20,
            40);
    }

    [Fact]
    public void A_goalkeeper_who_has_failed_to_steal_the_ball_saves_the_shot_that_follows()
    {
        using var match = new PlayedMatch(playsItself: true);
        var shooter = match.Match.GetAthletesData().Find(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Striker })!.ID;
        var keeper = match.Game.World.All<GBMatchAthleteActor>().First(actor =>
            actor.Side == TeamSide.Away && match.Match.GetAthleteData(actor.ID)!.Role == AthleteRole.Goalkeeper);
        // A single ticket with the outcome Lost, for the one steal that the keeper is to fail.
        match.Game.Module<IEngineHandler>().Control.Board.TossTickets.Add(
            new TossTicket(AthleteTeamSide.Away, "core:press-intent", count: 1, ChallengedEventState.Lost));
        match.Game.Do(() => match.GiveBall(shooter, Vector3.UnitX * (PitchLayout.HalfLength - 4f)));
        match.Game.Until(() =>
        {
            StayWithHolder(match, keeper, Beside);
            return match.Pitch.GetCurrentState(shooter) == ActionState.DefendBall;
        });
        // The case to test is an overlap: the shooter has finished defending and can kick while
        // the keeper is still in his failed steal. The next line makes sure that it has come
        // about.
        match.Game.Until(() => match.Pitch.GetCurrentState(shooter) != ActionState.DefendBall);
        Assert.IsType<StealState>(keeper.CurrentState);

        match.Game.Do(() =>
        {
            match.Actors.StartAction(match.Match.DecideActionForButtonPress(shooter, UserInputAction.Kick, pressSeconds: 0.1f, Vector2.UnitX)!);
            match.Actors.ForceUpdate(shooter);
        });

        // Checked without waiting, so the save has to take the place of the steal as soon as the
        // shot has started.
        Assert.Equal(ActionState.GKSave, keeper.CurrentState?.State);
    }

    /// <summary>There is no room to slide past him.</summary>
    [Fact]
    public void A_slide_at_somebody_on_the_line_wins_the_ball_all_the_same()
    {
        using var match = new PlayedMatch(playsItself: true);
        var thief = GetThief(match);
        var holder = match.Game.World.All<GBMatchAthleteActor>().First(actor => actor.ID == match.Holder);
        match.Game.Module<IEngineHandler>().Control.Board.TossTickets.Add(
            new TossTicket(AthleteTeamSide.Away, "core:slide-tackle-intent", count: 100));
        var place = new Vector3(0f, 0f, 12.45f);
        match.Game.Do(() =>
        {
            Put(holder, place);
            // The thief stands 2.5 units nearer the middle, so his slide goes outwards, towards
            // the line.
            Put(thief, place - (2.5f * Vector3.UnitZ));
        });
        // The slide is to begin from rest, with the thief idle and no pass still being received.
        match.Game.Until(() => thief.CurrentState?.State == ActionState.Idle && match.Pitch.GetAthletesWithState(ActionState.ReceivePass).Count == 0);
        match.Game.Do(() =>
        {
            // UnitY on the flat pitch is the way along Z in space, from the thief to the holder's
            // place.
            var slide = match.Match.DecideActionForButtonPress(thief.ID, UserInputAction.SlidingTackle, pressSeconds: -1f, Vector2.UnitY)!;
            match.Actors.StartAction(slide, place);
        });

        match.StepsUntil(() => match.Holder == thief.ID, most: 60);

        // Moves the figure and tells the match its tile as well; with only one of them the two
        // would disagree about where he is.
        void Put(GBMatchAthleteActor actor, Vector3 place)
        {
            actor.Transform.Position = place;
            match.Match.UpdateAthletePosition(actor.ID, match.Pitch.GetClosestTileTo(place), rotation: 0);
        }
    }

    /// <summary>An opponent has the ball, and nobody decides anything but what the test says.</summary>
    private static GBMatchAthleteActor GetThief(PlayedMatch match)
    {
        // The last outfield player of the home side gets the ball, and the first one of the away
        // side is returned as the thief.
        match.Game.Do(() => match.GiveBall(
            match.Match.GetAthletesData().Last(athlete => athlete is { Side: TeamSide.Home, Role: not AthleteRole.Goalkeeper }).ID, Vector3.Zero));
        return match.Game.World.All<GBMatchAthleteActor>().First(actor =>
            actor.Side == TeamSide.Away && match.Match.GetAthleteData(actor.ID)!.Role != AthleteRole.Goalkeeper);
    }

    /// <summary>
    /// Puts the thief beside the holder, on the side towards the middle of the pitch: with the
    /// holder at Z 5 and a distance of 1 he stands at 4, with the holder at -5 at -4. Does nothing
    /// while nobody has the ball or the thief has it himself.
    /// </summary>
    private static void StayWithHolder(PlayedMatch match, GBMatchAthleteActor thief, float distance)
    {
        if (match.Pitch.GetAthleteWithBall() is not { } holder || holder == thief.ID)
        {
            return;
        }

        var place = match.Actors.GetPositionData(holder).Position;
        thief.Transform.Position = place with { Z = place.Z - (distance * (place.Z < 0f ? -1f : 1f)) };
        // A holder who stands or runs is sent 3 units further along X at each call, so he keeps
        // moving. In other states, such as defending the ball, he is left alone so as not to break
        // them off.
        if (match.Pitch.GetCurrentState(holder) is ActionState.None or ActionState.Idle or ActionState.Move)
        {
            var tile = match.Match.GetAthleteData(holder)!.Cords;
            var way = new MovePayload(holder, tile, tile, Vector2.Zero, TypeOfMovement.Run, PressSeconds: -1f);
            match.Game.Do(() => match.Actors.StartAction(match.Match.CreateActionDataForMovement(way)!, place + (Vector3.UnitX * 3f)));
        }
    }

    private static bool IsChallenging(GBMatchAthleteActor actor) =>
        actor.CurrentState?.State is ActionState.Tackle or ActionState.SlidingTackle;

    /// <summary>
    /// The animator keeps the outcome as a float, which is turned back into the enum here.
    /// </summary>
    private static ChallengeAnimationOutcome Outcome(GBMatchAthleteActor actor, string choice) =>
        (ChallengeAnimationOutcome)actor.Animator.GetFloat(choice);

    /// <summary>
    /// The outcomes that the holder may show for one of the challenger's; front and back need not
    /// match. Any other outcome gives an empty list, so the caller's Contains fails on it.
    /// </summary>
    private static ChallengeAnimationOutcome[] OthersSide(ChallengeAnimationOutcome challenger) => challenger switch
    {
        ChallengeAnimationOutcome.Success => [ChallengeAnimationOutcome.OpponentLoseFront, ChallengeAnimationOutcome.OpponentLoseBack],
        ChallengeAnimationOutcome.FailOriginFront or ChallengeAnimationOutcome.FailOriginBack =>
            [ChallengeAnimationOutcome.FailOpponentFront, ChallengeAnimationOutcome.FailOpponentBack],
        _ => [],
    };
}
