/*
 * Checks what the athletes on the pitch do: which action each has, who is selected, how bodies
 * keep apart, how the board follows them, how they join and how they take a goal. Many of the
 * tests start a PlayedMatch, bring it into open play with FreePlay, make actions with Give or
 * ActionOf, and then run the game or ask the pitch and the actors directly. Calls that must see
 * each other's effect with no step between them share one Do.
 */
using Bench;
using System.Numerics;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Debugging;
using Client.Match.Actors.States.Challenges;
using Client.Match.Actors.States.Goalkeeper;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Field;
using Client.Match.Presentation.Cameras;
using Client.Match.Setup;
using Engine.Board;
using Scene.Objects;
using Scene.Rendering;
using AthleteRole = Client.Match.Bridge.AthleteRole;

namespace Tests.Client.Match.Actors;

public sealed class MatchActorsTests
{
    [Fact]
    public void Whoever_finishes_gets_the_next_action_but_keeps_an_answer_that_has_come_meanwhile()
    {
        using var match = new PlayedMatch();
        var (computer, user) = FreePlay(match);

        match.Game.Do(() =>
        {
            // He finishes the very action he has, and must have one again at once, before any step
            // is run.
            Give(match, computer, ActionState.Idle, "core:hold");
            match.Pitch.CompleteAction(computer, "core:hold");
            Assert.NotNull(match.Actors.GetCurrentAction(computer));

            // Another athlete's pass is on its way to this one, who was still tackling.
            var answer = Give(match, computer, ActionState.ReceivePass, "core:receive-pass-intent");
            // This name does not match the pending answer, so completing it must leave the answer
            // alone. The Guid shows that it is the same action and not another of its kind.
            match.Pitch.CompleteAction(computer, "core:tackle-intent");
            Assert.Equal(answer, match.Actors.GetCurrentAction(computer)?.Guid);

            // What was given up is withdrawn only if it is still the same.
            match.Pitch.RemoveAction(computer, "core:hold");
            Assert.NotNull(match.Actors.GetCurrentAction(computer));
            match.Pitch.RemoveAction(computer, "core:receive-pass-intent");
            Assert.Null(match.Actors.GetCurrentAction(computer));

            // The user's athlete waits for the user, and while play rests everybody waits.
            Give(match, user, ActionState.Idle, "core:hold");
            match.Pitch.CompleteAction(user, "core:hold");
            Assert.Null(match.Actors.GetCurrentAction(user));
            match.Actors.StopActors();
            // With the actors stopped, even the computer's athlete, who got a new action above, is
            // left without one.
            match.Pitch.CompleteAction(computer, null);
            Assert.Null(match.Actors.GetCurrentAction(computer));
        });
    }

    [Fact]
    public void Balls_bounce_off_everybody_however_slowly_they_were_made()
    {
        using var game = new TestClient(
            serverOptions: options => options with { TeachesNewPlayers = true }, prepare: SlowComputer.Prepare);
        game.Until(() => game.IsInMatch);

        var bodies = game.World.All<GBAthleteBodyColliders>();

        // Assert.All passes on an empty collection, so there must be bodies first.
        Assert.NotEmpty(bodies);
        Assert.All(bodies, body => Assert.Equal(Layers.AthleteBodyParts, body.SceneObject.Layer));
    }

    [Fact]
    public void Nobody_is_seen_in_somebody_else_and_the_one_with_the_ball_keeps_his_place()
    {
        using var match = new PlayedMatch();
        var bodies = match.Game.World.All<GBMatchAthleteActor>();
        var holder = bodies.Single(body => body.ID == match.Holder);
        var other = bodies.First(body => body != holder);
        var place = holder.Transform.Position;
        // The other is put about 0.14 from the holder, much nearer than the 0.6 that the figures
        // must have between them in the end.
        other.Transform.Position = place + new Vector3(0.1f, 0f, 0.1f);

        match.Game.Step(30);

        Assert.InRange(Vector3.Distance(other.FigurePlace, holder.FigurePlace), 0.6f, 1f);
        // The holder's figure may give way by up to 0.2, but his transform must not move at all.
        // What is seen and where he counts as standing are thus two places.
        Assert.InRange(Vector3.Distance(place, holder.FigurePlace), 0f, 0.2f);
        Assert.Equal(place, holder.Transform.Position);
    }

    [Theory]
    [InlineData(5f)] // Past each other.
    [InlineData(0f)] // To the same spot, where only one can stand.
    public void Two_who_run_at_each_other_both_arrive(float beyond)
    {
        using var match = new PlayedMatch();
        FreePlay(match);
        // The selected athlete and the receiver of the ball are left out, since either could be
        // given something else to do during the run.
        var pair = match.Game.World.All<GBMatchAthleteActor>()
            .Where(body => body.ID != match.Pitch.GetSelectedAthlete() && body.ID != match.Pitch.GetBallReceiver()).Take(2).ToArray();
        var runs = new ActionViewData[pair.Length];
        for (var i = 0; i < pair.Length; i++)
        {
            // The first runs from X -1 to the right, the second from X 1 to the left. With 5 their
            // targets are 5 and -5, so they must pass each other; with 0 both are sent to X 0.
            var (way, run) = (i == 0 ? 1f : -1f, runs[i] = ActionOf(pair[i].ID, ActionState.Move, "core:run"));
            pair[i].Transform.Position = new Vector3(-way, 0f, 9f);
            match.Game.Do(() => match.Actors.StartAction(run, new Vector3(beyond * way, 0f, 9f)));
        }

        match.Game.Step(120);
        // A run that is over is no longer the current action. Guids are compared, because the next
        // action may well be another move.
        Assert.All(runs, run => Assert.NotEqual(run.Guid, match.Actors.GetCurrentAction(run.AthleteID)?.Guid));
    }

    [Fact]
    public void States_that_start_by_themselves_never_see_what_is_pending()
    {
        using var match = new PlayedMatch();
        var (computer, _) = FreePlay(match);
        match.Game.Do(() =>
        {
            var run = Give(match, computer, ActionState.Move, "core:run");

            // Only the question for Move gets the pending run. PickUpBall is answered with None
            // and Steal with parameters of its own kind, although the run is still pending.
            Assert.Equal(run, match.Pitch.GetActionStateData(computer, ActionState.Move)?.Guid);
            Assert.Equal(ActionState.None, match.Pitch.GetActionStateData(computer, ActionState.PickUpBall)?.State);
            Assert.IsType<StealStateParameters>(match.Pitch.GetActionStateData(computer, ActionState.Steal)?.Parameters);
            var stop = ActionOf(computer, ActionState.Move, "core:stop");
            Assert.Equal(ExecuteActionOutcome.Success, match.Pitch.ExecuteIntent(stop, ActionState.Move));
        });
    }

    [Fact]
    public void Only_the_last_of_several_selections_takes_effect()
    {
        using var match = new PlayedMatch();
        var (_, user) = FreePlay(match);
        var selected = new List<string>();
        ((global::Client.Core.IModule)match.Actors).Broadcaster.Add<ActorSelectedEvent>(e => selected.Add(e.ActorId));
        match.Game.Do(() =>
        {
            // Two delayed selections are followed by an immediate one. The 30 steps outlast the
            // delay of 0.1 seconds, so a selection that had not been replaced would show up in the
            // list.
            match.Actors.SelectTeammate("first", delay: 0.1f);
            match.Actors.SelectTeammate("second", delay: 0.1f);
            match.Pitch.ClearAction(user);
            match.Actors.SelectTeammate(user, delay: 0f);
        });
        match.Game.Step(30);

        Assert.Equal([user], selected);
    }

    /// <summary>An action of somebody who is tired has another name for the engine's ranges. It is the same action.</summary>
    [Fact]
    public void Who_is_tired_uses_his_skill_for_as_long()
    {
        const string Glide = "skill:slipstream";

        using var match = new PlayedMatch();
        var user = match.Selected;
        var skills = match.Game.Module<ISkillStateModule>();
        match.Game.Do(() =>
        {
            // The skill goes onto the engine's board first, so that the refresh after it can bring
            // it to the match.
            match.Game.Module<IEngineHandler>().Control.Board.Athletes[user].Skills.Add(new(Glide, Level: 1));
            match.Match.RefreshBoard();
        });

        var usual = Use();
        Assert.Equal(usual, Use(AthleteGestureType.Exhausted));

        int Use(params AthleteGestureType[] gestures)
        {
            // Starts the skill and counts steps until it is no longer active. The second call
            // therefore begins only when the first use has run out, and the two counts can be
            // compared.
            match.Game.Do(() => skills.CreateActiveSkill(ActionOf(user, ActionState.Move, Glide, gestures)));
            var steps = 0;
            for (; skills.GetActiveSkill()?.IsActive == true; steps++)
            {
                match.Step();
            }

            return steps;
        }
    }

    [Fact]
    public void The_board_follows_athletes_in_play_and_the_ball_always()
    {
        using var match = new PlayedMatch();
        var (computer, _) = FreePlay(match);
        var field = match.Game.Module<IFieldModule>();
        match.Game.Do(() =>
        {
            var athlete = match.Match.GetAthleteData(computer)!;
            var (there, elsewhere) = (field.GetPositionOfTile(new Vector2Int(20, 5)), field.GetPositionOfTile(new Vector2Int(30, 9)));
            // The turn of -90 degrees is expected on the board as 270, the same facing within one
            // full turn.
            match.Pitch.UpdateAthleteWorldPosition(computer, new WorldPositionData(there, Turn.Euler(0f, -90f, 0f), Vector3.One));
            Assert.Equal((new Vector2Int(20, 5), 270), (athlete.Cords, athlete.Rotation));

            match.Actors.StopActors();
            // With the actors stopped the update must change nothing, so the tile stays (20, 5).
            // The same update counts again once the stop is marked as one for debugging.
            match.Pitch.UpdateAthleteWorldPosition(computer, new WorldPositionData(elsewhere, Quaternion.Identity, Vector3.One));
            Assert.Equal(new Vector2Int(20, 5), athlete.Cords);
            match.Game.Root.GetRecord<MatchActorsData>().StoppedByDebug = true;
            match.Pitch.UpdateAthleteWorldPosition(computer, new WorldPositionData(elsewhere, Quaternion.Identity, Vector3.One));
            Assert.Equal(new Vector2Int(30, 9), athlete.Cords);
            // The holder is cleared first, so the ball's tile comes from the position given here
            // and not from an athlete.
            match.Match.GetBallData().HolderID = null;
            match.Pitch.UpdateBallPosition(elsewhere);
            Assert.Equal(new Vector2Int(30, 9), match.Match.GetBallData().Cords);
        });
    }

    [Fact]
    public void Whoever_looks_for_a_fault_reads_what_athletes_do_but_not_every_step()
    {
        using var match = new PlayedMatch();
        var actors = (MatchActorsModule)match.Actors;
        var told = new List<DebugInfoEvent>();
        actors.Broadcaster.Add<DebugInfoEvent>(told.Add);
        match.Game.Do(() =>
        {
            var tackle = ActionOf("someone", ActionState.Tackle, "core:tackle-intent");
            actors.ReportPickedAction(tackle, "someone");
            actors.ReportExecuteAction(tackle, ExecuteActionOutcome.Catch, isIntent: true);
            actors.ReportPickedAction(ActionOf("someone", ActionState.Move, "core:run"), "someone");
        });

        // The list is compared whole and in order, so the picked run, which was reported last,
        // must have left no entry.
        Assert.Equal(
            [
                "GPE Action Picked for ID someone, Type: Tackle From: (10, 10) To: (10, 10)",
                "GPE Executing Intent: Tackle for Athlete: someone with ID: core:tackle-intent From: (10, 10) To: (10, 10) "
                + "State Tackle Outcome Catch",
            ],
            told.Select(info => info.Log));
    }

    [Fact]
    public void Somebody_who_joins_a_match_runs_in_from_outside_the_picture_and_can_be_followed()
    {
        using var game = new TestClient().UntilStarted();
        var (board, actors) = (game.Module<IMatchModule>(), game.Module<IMatchActorsModule>());
        AthleteModel newcomer = null!;
        // The order matters: the newcomer is taken out of the data before the actors are made and
        // put back once the camera is ready. He alone is then missing from the pitch, and
        // IntroduceNewActors finds his data when it brings him in.
        game.Complete(async () =>
        {
            await game.Module<IMatchServerModule>().InitMatch("play/easy");
            await game.Module<IEngineHandler>().InitAsMatch();
            await board.InitMatch();
            await game.Module<IFieldModule>().CreateField(board.FieldName);
            newcomer = board.GetAthletesData().Find(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Midfielder })!;
            board.GetAthletesData().Remove(newcomer);
            await actors.InitActorsForMatch();
            await game.Module<IMatchCameraModule>().SetupMatchCamera(isGoingToPerformZoomOut: false);
            game.Module<IMatchCameraModule>().PrepareForMatch();
            board.GetAthletesData().Add(newcomer);
            await actors.IntroduceNewActors([newcomer.ID]);
        });
        var camera = game.Module<IUICameraModule>().Camera;
        var place = game.Module<IFieldModule>().GetPositionOfTile(newcomer.Cords);
        // The picture runs from 0 to 1 across its width, so he must start beyond its left or right
        // edge.
        Assert.NotInRange(camera.WorldToViewport(actors.GetPositionData(newcomer.ID).Position).X, 0f, 1f);

        game.Until(() => Vector3.Distance(actors.GetPositionData(newcomer.ID).Position, place) < 1f);
        game.Do(() => game.Module<IMatchCameraModule>().FollowAthlete(newcomer.ID));
        game.Step(120);

        // The middle of the picture is 0.5, so the camera must have caught up with him within the
        // 120 steps.
        Assert.Equal(0.5f, camera.WorldToViewport(actors.GetPositionData(newcomer.ID).Position).X, 0.05f);
    }

    [Fact]
    public void Everybody_shows_in_an_own_way_how_they_take_a_goal_until_play_begins_anew()
    {
        string[] glad = ["Celebrate", "PointUp", "Plane"];
        string[] sorry = ["HandsOnHead", "Lose", "WaveOff"];
        using var match = new PlayedMatch();
        match.KickOff();
        match.Hold(global::Scene.Input.Key.D).Step(10);
        match.Game.Do(() =>
        {
            match.Ball.DetachBallFromAthlete();
            // Half a unit beyond the line at positive X is a goal for the home team, so its
            // players must be glad and the others sorry.
            match.Ball.Transform.Position = Vector3.UnitX * (PitchLayout.HalfLength + 0.5f);
        });
        match.Game.Step(20);
        Assert.All(Players(), player => Assert.Contains(player.Animator.Pose.Clip, player.Side == TeamSide.Home ? glad : sorry));
        // One clip for each team would make two, so a third shows that players of the same team
        // differ as well.
        Assert.True(Players().DistinctBy(player => player.Animator.Pose.Clip).Count() > 2, "They are no choir.");

        match.Game.Until(() => match.Game.Root.GetRecord<MatchActorsData>().ActorsActivated);
        Assert.All(Players(), player => Assert.DoesNotContain(player.Animator.Pose.Clip, glad.Concat(sorry)));

        // The query runs anew at each call and so reads the present poses. Goalkeepers and figures
        // without data in the match are left out.
        IEnumerable<GBMatchAthleteActor> Players() => match.Game.World.All<GBMatchAthleteActor>()
            .Where(player => match.Match.GetAthleteData(player.ID)?.Role is not (null or AthleteRole.Goalkeeper));
    }

    /// <summary>
    /// Ends the kick-off with a tap on J and only then reads the selection, which may have changed
    /// meanwhile. The computer's athlete is a home defender other than the user's, so both belong
    /// to one team.
    /// </summary>
    private static (string Computer, string User) FreePlay(PlayedMatch match)
    {
        match.Tap(global::Scene.Input.Key.J);
        match.Game.Until(() => !match.Match.IsKickOffState);
        var user = match.Selected;
        var defender = match.Match.GetAthletesData()
            .First(athlete => athlete is { Side: TeamSide.Home, Role: AthleteRole.Defender } && athlete.ID != user);
        return (defender.ID, user);
    }

    /// <summary>
    /// Starts the action and returns its Guid, by which a test can tell it from another with the
    /// same name.
    /// </summary>
    private static Guid Give(PlayedMatch match, string athlete, ActionState state, string actionId)
    {
        var action = ActionOf(athlete, state, actionId);
        match.Actors.StartAction(action);
        return action.Guid;
    }

    /// <summary>
    /// State and action name are given separately, so a test can pair them as it needs. Both tiles
    /// are (10, 10), which is why the expected log lines read from (10, 10) to (10, 10).
    /// </summary>
    private static ActionViewData ActionOf(string athlete, ActionState state, string actionId, params AthleteGestureType[] gestures)
    {
        var action = new AthleteAction(actionId, 1, AthleteActionType.Hold, athlete, new Vector2(10f, 10f));
        action.Gestures.AddRange(gestures);
        return new ActionViewData(state, athlete, new Vector2Int(10, 10), new Vector2Int(10, 10), action, range: 0f);
    }
}
