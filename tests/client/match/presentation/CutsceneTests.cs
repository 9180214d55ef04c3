using System.Numerics;
using Client.Core;
using Client.Core.Controllers;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Celebration;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Sequence;
using Client.Match.Teams;
using Scene.Input;
using Scene.Rendering;
using Scene.Widgets;

namespace Tests.Client.Match.Presentation;

public sealed class CutsceneTests
{
    [Fact]
    public void A_goal_is_celebrated_by_the_scorer_and_the_next_one_too()
    {
        using var game = new TestClient().UntilStarted();
        SetUp(game);
        var scorer = game.Module<IMatchModule>().GetAthletesData()
            .First(athlete => athlete is { Side: TeamSide.Home, Role: not AthleteRole.Goalkeeper });
        var figures = game.World.All<Figure>().Count;

        Task cutscene = null!;
        game.Do(() => cutscene = game.Module<IGoalCutsceneModule>().PlayGoalCutscene(scorer));
        game.Step(90);

        Assert.Equal(figures + 1, game.World.All<Figure>().Count);
        var scene = game.World.All<TransitionCutscene>()[0].SceneObject;
        var burst = scene.Descend(includeInactive: true).First(part => part.Name == "GoalBurst");
        Assert.All(burst.GetComponentsInChildren<Effect>(), effect => Assert.True(effect.Colors is not null || effect.ColorOverLifetime is not null));
        var actor = scene.Descend(includeInactive: true).First(part => part.Name == "originActorParent");
        var place = game.Module<IUICameraModule>().Camera.WorldToViewport(actor.Transform.Position);
        Assert.InRange(place.X, 0.4f, 0.8f);

        game.Until(() => cutscene.IsCompleted);
        game.Step();
        Assert.Equal(figures, game.World.All<Figure>().Count);
        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);

        // Nobody else needs to show the pitch again.
        game.Step(30);
        Assert.Empty(game.World.All<KeptPicture>());

        // Before the view for it is there.
        game.Do(() => cutscene = game.Module<IGoalCutsceneModule>().PlayGoalCutscene(scorer));
        game.Until(() => game.World.All<TransitionCutscene>().Any());
        game.Step(60);
        game.Do(() => game.World.All<Button>().Single(button => button.Name == "skipButton").OnPointerClick(new PointerEvent(0)));
        game.Step(3);
        Assert.True(cutscene.IsCompleted);
        Assert.Null(game.Module<IUICameraModule>().Camera.ShownLayers);
    }

    [Theory]
    [InlineData(PitchLayout.HalfLength, TeamSide.Home)]
    [InlineData(-PitchLayout.HalfLength, TeamSide.Away)] // None of them has had the ball yet.
    public void Nobody_is_celebrated_for_a_goal_against_his_own_side(float x, TeamSide side)
    {
        using var match = new PlayedMatch();
        var unlucky = match.Match.GetAthletesData().First(athlete => athlete.Side != side);
        match.Game.Do(() =>
        {
            match.Ball.Transform.Position = Vector3.UnitX * x;
            _ = match.Game.Module<IGoalHandler>().HandleGoal(unlucky);
        });
        match.Step(60);
        Assert.Equal(side, match.Game.Root.GetRecord<GoalCutsceneData>().ScoredAthlete?.Side);
    }

    [Fact]
    public void Escape_skips_the_scene_of_a_goal_straight_to_the_kick_off()
    {
        using var match = new PlayedMatch();
        match.Game.Do(() => match.GiveBall(match.Selected, new Vector3(14f, 0f, 0f)));
        match.Step(120);
        match.Game.Do(() => _ = match.Game.Module<IGoalHandler>().HandleGoal(match.Match.GetAthleteData(match.Selected)!));
        match.Game.Until(() => match.Game.World.All<TransitionCutscene>().Any());
        match.Step(60);
        match.Tap(Key.Escape);
        match.Game.Until(() => !match.Game.World.All<TransitionCutscene>().Any());
        match.Step(2);
        Assert.InRange(match.Game.Module<IUICameraModule>().Camera.WorldToViewport(match.BallPlace).X, 0.4f, 0.6f);

        match.Step(30);
        Assert.DoesNotContain(match.Game.World.All<Button>(), button => button.Name == "playOnButton");
    }

    [Fact]
    public void A_match_that_is_left_during_a_cutscene_takes_it_along()
    {
        using var game = new TestClient().UntilStarted();
        SetUp(game);
        var scorer = game.Module<IMatchModule>().GetAthletesData()[^1];
        Task cutscene = null!;
        game.Do(() => cutscene = game.Module<IGoalCutsceneModule>().PlayGoalCutscene(scorer));
        game.Step(90);

        game.Do(() => _ = game.Root.Controllers.Get<IMatchStateController>().OnMatchStateChanged(MatchState.MatchCompleted));
        game.Until(() => cutscene.IsCompleted);
        game.Step();

        Assert.Empty(game.World.All<GBGoalCutsceneModule>());
        Assert.True(game.Module<IUICameraModule>().Camera.IsActiveAndEnabled);
    }

    [Fact]
    public void A_ball_that_is_out_is_worth_a_banner_and_no_more()
    {
        using var game = new TestClient().UntilStarted();
        SetUp(game);
        var place = game.Module<IUICameraModule>().Camera.Transform.Position;
        game.Complete(async () =>
        {
            var cutscene = game.Module<IGoalCutsceneModule>().PlayOutCutscene(TeamSide.Away);
            Assert.Equal(place, game.Module<IUICameraModule>().Camera.Transform.Position);
            await cutscene;
        });
        Assert.Empty(game.World.All<TransitionCutscene>());
        Assert.Empty(game.World.All<KeptPicture>());
    }

    [Fact]
    public void After_the_whistle_there_is_confetti_and_then_the_result()
    {
        using var game = new TestClient().UntilStarted();
        SetUp(game);
        Task celebration = null!;
        game.Do(() =>
        {
            game.Module<IMatchModule>().ReportGoal(TeamSide.Home);
            celebration = game.Module<IMatchEndCelebrationModule>().PlayMatchEnd();
        });
        for (; !celebration.IsCompleted; game.Step())
        {
            // Beyond the stands there is nothing to see.
            Assert.InRange(game.Module<IUICameraModule>().Camera.Transform.Position.X, -22f, 22f);
        }

        // Of all the paper that is there for one kit or another, what flies has the winners' colour.
        var paper = Assert.Single(game.World.All<GBMatchEndCelebrationVfx>()).SceneObject.GetComponentsInChildren<Effect>().ToList();
        Assert.NotEmpty(paper);
        Assert.All(paper, effect => Assert.Equal(
            game.Root.GetRecord<MatchTeamsData>().GetTeamColorForCurrentId(TeamSide.Home).UIPrimaryColor, effect.Colors![0]));
        Task result = null!;
        game.Complete(game.Module<IMatchEndCutsceneModule>().PrepareActors);
        game.Do(() => result = game.Module<IMatchEndCutsceneModule>().PlayMatchEndCutscene());
        game.Until(() => game.World.All<Label>().Any(label => label is { Name: "winnerName", Text: "YOU" }));
        game.Until(() => result.IsCompleted);
        game.Step();

        Assert.Empty(game.World.All<GBMatchEndCelebrationVfx>());
        Assert.Empty(game.World.All<GBMatchEndUI>());
    }

    [Fact]
    public void A_scene_that_cannot_begin_holds_nobody()
    {
        using var game = new TestClient().UntilStarted();
        SetUp(game);
        var nobodysColors = new TeamColorData { SequenceColors = [] };
        var goal = new ShowMatchCutsceneEvent(TransitionCutsceneType.GoalHome, nobodysColors);
        var end = new ShowMatchEndCutsceneEvent(TransitionCutsceneType.WinHome, nobodysColors);
        game.Do(() => ((IModule)game.Module<IGoalCutsceneModule>()).Broadcaster.Broadcast(goal));
        game.Do(() => ((IModule)game.Module<IMatchEndCutsceneModule>()).Broadcaster.Broadcast(end));

        Assert.True(goal.Tcs.Task.IsCompleted);
        Assert.True(end.Tcs.Task.IsCompleted);
        game.ExpectAll();
    }

    private static void SetUp(TestClient game) => game.Complete(async () =>
    {
        await game.Module<IMatchServerModule>().InitMatch("play/easy");
        await game.Module<IMatchSequenceModule>().SetupMatch();
    });
}
