using System.Numerics;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Presentation.Missions;
using Engine.Actions.Tutorial;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Board.Tutorial;
using Engine.Bots;
using Newtonsoft.Json;
using Sixaside.Samples;

namespace Tests.Content.Match;

/// <summary>Plays the guided first match from chapter to chapter, as a beginner who does what the markers say.</summary>
public sealed class FirstMatchTests
{
    private readonly ConfigSuite _config = ShippedMatches.ReadConfig();
    private readonly TutorialData _script;
    private readonly TutorialControl _control;
    private float _clock = 1;

    public FirstMatchTests()
    {
        var file = Path.Combine(ShippedMatches.ContentFolder, "match", "TutorialMocks", "mock-default-tutorial.json");
        _script = JsonConvert.DeserializeObject<TutorialData>(File.ReadAllText(file))!;
        _control = TutorialControl.Use(_config, _script);
        _control.OnTutorialRestartChapter += _ => Assert.Fail("A beginner must not fail here.");
    }

    private BoardData Board => _control.Board;

    private TutorialProgressData Progress => _control.Tutorial;

    [Fact]
    public void Every_chapter_can_be_completed_by_what_it_asks_for()
    {
        Run("tutorial-juno", new Vector2(39, 13));
        Assert.Equal(1, Progress.CurrentChapterIndex);

        Press("tutorial-juno", "core:pass-grounded-intent", new Vector2(1, 0));
        Assert.Equal(2, Progress.CurrentChapterIndex);
        Assert.Equal("tutorial-rika", Board.GetBallHolder()?.Id);

        Press("tutorial-rika", "core:tap-shot", new Vector2(1, 0));
        _control.Goal(AthleteTeamSide.Home);
        Assert.Equal((3, 1), (Progress.CurrentChapterIndex, Board.Score.Home));

        // The rivals kick off and then let themselves be tackled.
        var rival = Board.GetBallHolder()!;
        Decide(rival.Id);
        Assert.Equal((MatchState.GameOn, AthleteTeamSide.Away), (Board.State, Board.Ball.Possession));
        var juno = Board.GetAthlete("tutorial-juno")!;
        juno.Cords = Board.GetBallHolder()!.Cords + Vector2.UnitX;
        Press(juno.Id, "core:tackle-intent", Vector2.Zero);
        Assert.Equal(4, Progress.CurrentChapterIndex);

        Assert.Equal(8, Board.Athletes.Count);
        Assert.Equal(40, Progress.CurrentChapter.SecondsLeft);
        foreach (var athlete in Board.Athletes.Keys.ToList())
        {
            Decide(athlete);
        }
    }

    /// <summary>Whoever is missing is not missed until a player waits for them.</summary>
    [Fact]
    public void Every_chapter_names_only_what_there_is()
    {
        var cards = new MatchMissionFactory();
        var known = _script.Board.Athletes.Keys.ToHashSet();
        Assert.Empty(_script.Chapters[0].Athletes);
        foreach (var chapter in _script.Chapters)
        {
            known.UnionWith(chapter.Athletes.Select(athlete => athlete.Id));
            var guides = chapter.Guides.Concat(chapter.Missions).ToList();
            var athletes = chapter.Adjustments.Keys
                .Concat(guides.OfType<ActionMissionData>().Select(mission => mission.AthleteId).Where(id => id != "holder"))
                .Concat(guides.OfType<ActionToTeammateMissionData>().SelectMany(mission => mission.Teammates))
                .Concat((chapter.Markers ?? []).OfType<AthletesTutorialMarkerData>().SelectMany(marker => marker.Athletes))
                .Append(chapter.InitialSelection ?? known.First());
            Assert.Subset(known, athletes.ToHashSet());
            Assert.Subset(_script.Trees.Keys.ToHashSet(), chapter.Adjustments.Values.Select(adjustment => adjustment.TreeId!).ToHashSet());
            var places = guides.OfType<ActionToAreaMissionData>().SelectMany(mission => (Vector2[])[mission.AreaTo.From, mission.AreaTo.To])
                .Concat((chapter.Markers ?? []).OfType<TileTutorialMarkerData>().Select(marker => marker.Tile))
                .Concat(chapter.Athletes.Select(athlete => athlete.Cords));
            Assert.All(places, place => Assert.True(_config.Presets(AthleteTeamSide.Home).Areas[BoardAreas.MoveZone].IsInside(place)));
            Assert.DoesNotContain(MatchMissionType.None, chapter.Guides.Select(cards.GetTypeOf));
            Assert.Contains(chapter.UI.Controls, control => control.ActionType == AthleteActionType.Run);
            Assert.All(
                chapter.UI.Controls.Where(control => control.ActionType != AthleteActionType.Run),
                control => Assert.NotEqual(InputButtonType.Move, control.ActionType.ToButtonType()));
        }
    }

    private void Run(string athleteId, Vector2 target)
    {
        for (var i = 0; i < 20 && Progress.CurrentChapterIndex == 0; i++)
        {
            Press(athleteId, "core:run", target);
        }
    }

    private void Press(string athleteId, string button, Vector2 stick) => Do(athleteId, new PickActionPayload(button, stick, 0.1f));

    private void Decide(string athleteId) => Do(athleteId, null);

    /// <summary>Does what the athlete decides, and all contacts that follow from it.</summary>
    private void Do(string athleteId, PickActionPayload? press)
    {
        _clock += 0.5f;
        var decision = _control.PickActionBehavior(athleteId, View(), press);
        Assert.True(decision.Ok, decision.Error?.Message);
        var executed = _control.ExecuteAction(decision.Value, View());
        Assert.True(executed.Ok, executed.Error?.Message);

        var intents = executed.Value.OfType<IntentChallengeEvent>().Where(e => e.State == ChallengedEventState.Won).ToList();
        foreach (var intent in intents.Where(e => e.ActionType != AthleteActionType.DefendBallIntent))
        {
            Assert.True(_control.ExecuteCollisionEvent(intent, View()).Ok);
        }

        if (decision.Value.Type is AthleteActionType.Run)
        {
            Board.GetAthlete(athleteId)!.Cords = decision.Value.To;
        }
    }

    private BoardTimeViewData View() => new(_clock, [], new BallViewData(Board.GetBallHolder()?.Cords ?? Board.Ball.Cords));
}
