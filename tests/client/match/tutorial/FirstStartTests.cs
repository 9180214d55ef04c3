using System.Numerics;
using Bench.Matches;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Match;
using Client.Match.Actors;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Client.Match.Input;
using Client.Match.Input.Controls;
using Client.Match.Presentation.Cameras;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Presentation.Menu;
using Client.Match.Presentation.Missions;
using Client.Match.Selection;
using Client.Match.Sequence;
using Client.Match.Setup;
using Client.Match.Tutorial;
using Client.Start;
using Engine.Actions.Tutorial;
using Scene.Input;
using Scene.Layout;
using Scene.Rendering;

namespace Tests.Client.Match.Tutorial;

/// <summary>The first start of a new player, up to the first real match.</summary>
public sealed class FirstStartTests
{
    private const int LongestLesson = 30;

    [Fact]
    public void Whoever_does_what_the_cards_say_is_soon_in_the_first_real_match()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        var pupil = new Pupil(match);
        for (var chapter = 2; chapter <= 5; chapter++)
        {
            var before = match.Game.World.Time.Elapsed;
            PlayUntil(match, pupil, chapter);
            Assert.InRange(match.Game.World.Time.Elapsed - before, 1, LongestLesson);
        }

        PlayUntil(match, pupil, () => IsInRealMatch(match));
        Assert.Contains(match.Game.World.All<GBSkillInputButton>(), button => button.SkillId is not null);
        Assert.Empty(match.Game.World.Failures.Failures);

        match.Game.Kill();
        using var later = ClientMatch.OfBeginner(seed: 1, match.Game.DataFolder);
        Assert.True(IsInRealMatch(later));
    }

    [Fact]
    public void Whoever_ends_the_program_begins_the_lessons_anew_and_whoever_leaves_them_has_done_with_them()
    {
        using var first = ClientMatch.OfBeginner(seed: 1);
        var match = first;
        for (var chapter = 2; chapter <= 5; chapter++)
        {
            PlayUntil(match, new Pupil(match), chapter);
            match.Game.Kill();
            match = ClientMatch.OfBeginner(seed: 1, first.Game.DataFolder);
            Assert.Equal(1, ChapterOf(match));
        }

        match.Game.World.Invoke(() => _ = ((IMatchSettingsModuleInternal)match.Module<IMatchSettingsModule>()).OnExitClicked());
        match.Game.Until(() => match.Game.World.All<GBLobbyRoot>().Count == 1, "the lobby");
        Assert.Empty(match.Game.World.Failures.Failures);

        match.Game.Kill();
        using var later = ClientMatch.OfBeginner(seed: 1, first.Game.DataFolder);
        Assert.Single(later.Game.World.All<GBLobbyRoot>());
    }

    [Fact]
    public void Whoever_holds_the_stick_runs_on_when_a_new_chapter_begins()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        var stick = Assert.Single(match.Game.World.All<KORVUJoystick>()).SceneObject.GetComponent<RectTransform>()!;
        var centre = stick.LocalToScreen(stick.Rect.Center);
        match.Game.World.Input.State.FeedPointer(0, centre, isDown: true);
        match.Game.World.Step();
        match.Game.World.Input.State.FeedPointer(0, centre + new Vector2(60f, 0f), isDown: true);
        match.Game.Until(() => ChapterOf(match) == 2, "the second chapter");

        var before = PlaceOfRunner();
        match.Game.World.Step(60);

        Assert.True(PlaceOfRunner() > before + 2f);

        float PlaceOfRunner() => match.Module<IMatchActorsModule>().GetPositionData("tutorial-juno").Position.X;
    }

    [Theory]
    [InlineData(5)]
    [InlineData(11)]
    public void Whoever_presses_everything_but_what_is_asked_for_gets_to_the_first_real_match_too(int seed)
    {
        using var match = ClientMatch.OfBeginner(seed);

        PlayUntil(match, WildUser.WithDeviceOf(match, seed), () => IsInRealMatch(match));

        Assert.Empty(match.Game.World.Failures.Failures);
    }

    [Fact]
    public void Whoever_concedes_in_the_last_lesson_and_does_not_find_the_pass_gets_to_the_first_real_match_too()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        PlayUntil(match, new Pupil(match), chapter: 5);
        match.Game.Until(() => match.Game.World.All<GBMissionObjective>().Any(), "the card");
        match.Game.World.Step(60);

        match.Game.World.Invoke(() =>
        {
            match.Game.World.All<GBMatchBallActor>()[^1].Transform.Position = -Vector3.UnitX * PitchLayout.HalfLength;
            _ = match.Module<IGoalHandler>().HandleGoal(match.Module<IMatchModule>().GetAthleteData("tutorial-rival-midfielder")!);
        });
        match.Game.Until(() => match.Module<IMatchModule>().IsKickOffState, "the kick-off");

        match.Game.Until(() => IsInRealMatch(match), "the first match");
    }

    [Fact]
    public void A_goal_that_a_lesson_has_not_asked_for_is_not_celebrated()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        match.Game.World.Invoke(() =>
        {
            match.Game.World.All<GBMatchBallActor>()[^1].Transform.Position = Vector3.UnitX * PitchLayout.HalfLength;
            _ = match.Module<IGoalHandler>().HandleGoal(match.Module<IMatchModule>().GetAthleteData("tutorial-juno")!);
        });
        match.Game.Until(() => match.Game.World.All<GBMissionFailure>().Any(), "what went wrong");

        Assert.Null(match.Game.Root.GetRecord<GoalCutsceneData>().ScoredAthlete);
        PlayUntil(match, new Pupil(match), chapter: 2);
    }

    [Fact]
    public void In_the_lesson_about_tackles_nobody_runs_out_of_the_picture()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        PlayUntil(match, new Pupil(match), chapter: 4);
        match.Game.World.Step(300);
        foreach (var way in new[] { -Vector2.UnitX, Vector2.UnitY, Vector2.UnitX, -Vector2.UnitY })
        {
            match.Game.World.Input.State.FeedStick(way);
            match.Game.World.Step(300);
            var own = match.Module<IMatchSelectionModule>().SelectedActor!.ID;
            var place = match.Module<IUICameraModule>().Camera.WorldToViewport(match.Module<IMatchActorsModule>().GetPositionData(own).Position);
            Assert.True(place is { X: > 0f and < 1f, Y: > 0f and < 1f }, $"At {place} after {way}.");
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_pass_that_is_still_played_when_a_chapter_has_failed_stops_nobody(bool isByKey)
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        var user = new Pupil(match);
        PlayUntil(match, user, chapter: 2);
        var input = match.Game.World.Input.State;
        match.Game.World.Step(30);
        input.FeedKey(Key.J, isDown: true);
        match.Game.World.Step(5);

        match.Game.World.Invoke(() => match.Module<IMatchModule>().SetGoalieSave(TeamSide.Away));
        match.Game.Until(HasFailed, "what went wrong");
        match.Game.World.Step(24);
        input.FeedKey(Key.J, isDown: false);
        if (!isByKey)
        {
            match.Game.World.Invoke(() => match.Module<IPlayerActionModule>().Pass(0.1f));
        }

        match.Game.Until(() => !HasFailed(), "the picture of the failure");
        match.Game.Until(() => match.Game.World.All<GBMatchInputModule>()[0].SceneObject.GetComponent<CanvasGroup>()!.BlocksTouches, "the buttons");
        Assert.Equal(isByKey, match.Module<IMatchModule>().GetBallData().HolderID == "tutorial-juno");
        PlayUntil(match, user, chapter: 4);

        bool HasFailed() => match.Game.World.All<GBMissionFailure>().Any();
    }

    [Fact]
    public void The_user_has_whoever_has_the_ball_also_after_a_failure()
    {
        using var match = ClientMatch.OfBeginner(seed: 1);
        PlayUntil(match, new Pupil(match), chapter: 3);
        match.Game.Until(() => match.Game.World.All<GBMissionObjective>() is [{ MissionType: MatchMissionType.Kick }], "the card");
        match.Game.World.Step(30);

        var (rules, selection) = (match.Module<IMatchModule>(), match.Module<IMatchSelectionModule>());
        var actors = match.Game.Root.GetRecord<MatchActorsData>();
        for (var pass = 0; pass < 2; pass++)
        {
            var passer = rules.GetBallData().HolderID;
            match.Game.World.Invoke(() => match.Module<IPlayerActionModule>().Pass(0.1f));
            match.Game.Until(() => rules.GetBallData().HolderID is { } holder && holder != passer && selection.HasBall, "the other athlete");
            match.Game.World.Invoke(((TutorialControl)match.Module<IEngineHandler>().Control).RestartChapter);
            match.Game.Until(() => !actors.ActorsActivated, "the failure");
            match.Game.Until(() => actors.ActorsActivated, "the new beginning");
            Assert.True(selection.HasBall);
        }
    }

    [Fact]
    public void A_lesson_that_cannot_begin_gives_way_to_the_lobby()
    {
        using var game = new TestClient(
            serverOptions: options => options with { TeachesNewPlayers = true },
            prepare: client => client.Modules.Replace<IEngineHandler>(new BrokenEngine(client)));
        game.UntilStarted();

        Assert.Single(game.World.All<GBLobbyRoot>());
        game.Expect(failure => failure.Owner.StartsWith(nameof(FirstLessonFlow), StringComparison.Ordinal));
    }

    private static int ChapterOf(ClientMatch match) => match.Game.Root.GetRecord<MatchTutorialData>().CurrentChapterIndex;

    private static bool IsInRealMatch(ClientMatch match) =>
        match.IsIn(MatchState.MatchStart) && match.Module<IMatchModule>().MatchesPlayedIncludingActive == 2;

    private static void PlayUntil(ClientMatch match, KeyboardUser user, int chapter) =>
        PlayUntil(match, user, () => ChapterOf(match) == chapter);

    private static void PlayUntil(ClientMatch match, KeyboardUser user, Func<bool> isOver) => match.Game.Until(
        () =>
        {
            user.Play();
            return isOver();
        },
        $"the next chapter after {ChapterOf(match)}");
}
