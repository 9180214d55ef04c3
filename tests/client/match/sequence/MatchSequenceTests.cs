using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Bridge;
using Client.Match.Presentation.Celebration;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Sequence;
using Client.Match.Setup;
using Client.Match.Timer;
using Client.Server.Session;
using Scene.Layout;
using EngineState = Engine.Board.MatchState;

namespace Tests.Client.Match.Sequence;

public sealed class MatchSequenceTests
{
    [Theory]
    [InlineData(20, 0, "Throw-in")]
    [InlineData(20, 26, "Throw-in")]
    [InlineData(0, 3, "Corner", "Goal kick")]
    [InlineData(55, 3, "Goal kick", "Corner")]
    public void A_ball_behind_a_line_comes_back_into_play(int x, int y, string byHome, string? byAway = null)
    {
        using var match = new PlayedMatch(playsItself: true);
        match.ReleaseBall();
        match.Game.Do(() =>
        {
            match.Match.UpdateBallPosition(new(x, y));
            match.Pitch.ReportBallLoose();
        });

        var isHomes = match.Match.LastBallOwner!.Side == TeamSide.Home;
        var told = isHomes ? byHome : byAway ?? byHome;
        Assert.Equal(told, match.Game.Module<IEngineHandler>().Control.Board.State == EngineState.Corner ? "Corner" : match.Match.IsOut ? "Throw-in" : "Goal kick");

        var ball = match.Match.GetBallData();
        Assert.Equal(match.Match.GetAthleteData(ball.HolderID!)!.Cords, ball.Cords);
        match.Game.Until(() => match.Match.IsBallInTransition);

        // Otherwise nobody would hear that the ball has come back to whoever put it out.
        Assert.Equal(ball.HolderID, match.Match.LastBallOwner!.ID);
    }

    [Fact]
    public void After_a_ball_that_is_out_nobody_is_seen_on_the_way_to_a_new_place()
    {
        using var match = new PlayedMatch();
        match.KickOff();
        match.ReleaseBall();
        var places = Places();
        match.Game.Do(() =>
        {
            match.Match.UpdateBallPosition(new(20, 0));
            match.Pitch.ReportBallLoose();
        });
        Assert.Contains(places.Zip(Places()), place => Vector3.Distance(place.First, place.Second) > 1f);
        match.Step();
        var cover = match.Game.World.All<CanvasGroup>().Single(group => group.Name == "fadingImage");
        Assert.Equal(1f, cover.Alpha);

        // Whoever restarts play does so before everybody's eyes.
        Assert.InRange(match.StepsUntil(() => match.Match.IsBallInTransition), 50, 90);
        Assert.InRange(cover.Alpha, 0f, 0.3f);

        Vector3[] Places() => [.. match.Game.World.All<GBMatchAthleteActor>().Select(athlete => athlete.Transform.Position)];
    }

    [Fact]
    public void Whoever_is_in_a_tackle_at_the_whistle_takes_the_result_like_all_others()
    {
        using var match = new PlayedMatch(playsItself: true);
        match.Game.Until(() => match.Match.GetAthletesData().Exists(athlete => match.Pitch.GetCurrentState(athlete.ID) == ActionState.Tackle));
        var athletes = match.Game.World.All<GBMatchAthleteActor>().ToList();
        match.Game.EndMatch();

        match.StepsUntil(() => athletes.TrueForAll(athlete => athlete.CurrentState?.State == ActionState.MatchEnd), most: 150);
    }

    [Fact]
    public void From_the_whistle_to_the_result_there_is_always_somebody_to_be_seen()
    {
        using var match = new PlayedMatch(playsItself: true);
        match.Game.EndMatch();

        match.Game.Until(() =>
        {
            var isResultShown = match.Game.World.All<TransitionCutscene>().Count > 0;
            Assert.True(isResultShown || match.Game.World.All<GBMatchAthleteActor>().Any(athlete => athlete.Transform.Position.Y >= 0f));
            return isResultShown;
        });
    }

    [Fact]
    public void No_celebration_that_fails_keeps_the_player()
    {
        using var game = new TestClient(prepare: root =>
        {
            var broken = new BrokenScenes(root);
            root.Modules.Replace<IGoalCutsceneModule>(broken);
            root.Modules.Replace<IMatchEndCelebrationModule>(broken);
            root.Modules.Replace<IMatchEndCutsceneModule>(broken);
        }).UntilStarted();
        game.StartMatch(playsItself: true);
        var clock = game.Module<IMatchTimerModule>();
        var state = game.Root.Controllers.Get<IMatchStateProvider>();

        game.Do(() => game.Module<IGoalHandler>().HandleGoal(game.Module<IMatchModule>().GetAthletesData()[0]).Forget());
        var restart = clock.ElapsedSeconds + 1f;
        game.Until(() => clock.ElapsedSeconds > restart);

        game.EndMatch();
        game.Until(() => state.IsInState(MatchState.MatchCompleted));

        // Without a scene, play begins anew in the middle of a pass.
        Assert.All(game.ExpectAll(), failure => Assert.True(failure.Exception.Message == "broken" || failure.Owner == "PlayWatch"));
    }

    [Fact]
    public void Records_that_cannot_be_sent_keep_nobody_in_a_match()
    {
        using var game = new TestClient().UntilStarted();
        game.Root.GetRecord<SessionData>().Segment["analytics"] = "group-b";

        // Without a match there is no engine to ask.
        game.Complete(() => game.Module<IMatchModule>().ReportFinishedMatch());

        game.Expect(_ => true);
    }

    private sealed class BrokenScenes(BaseClient client)
        : BaseModule(client), IGoalCutsceneModule, IMatchEndCelebrationModule, IMatchEndCutsceneModule
    {
        public override bool IsModuleEnabled => true;

        public Task Setup() => Task.CompletedTask;

        public Task PlayGoalCutscene(AthleteModel scoredAthlete) => throw Broken();

        public Task PlayOutCutscene(TeamSide lastAthleteSide) => throw Broken();

        public Task PlayMatchEnd() => throw Broken();

        public void CleanUp()
        {
        }

        public Task PrepareActors() => throw Broken();

        public Task PlayMatchEndCutscene() => throw Broken();

        public void OnSummaryLoaded()
        {
        }

        private static InvalidOperationException Broken() => new("broken");
    }
}
