/*
 * Plays a small tutorial of two chapters, read from one JSON text, and checks how it advances,
 * fails, restarts and is written back. TutorialProgressData works on the board inside the
 * tutorial: creating it sets up the chapter there, and the tests then change that same board and
 * ask for the chapter's status. The last tests cover chapters full of nulls and types that are not
 * known.
 */
using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Board.Tutorial;
using Engine.Json;
using Newtonsoft.Json;

namespace Tests.Engine.Board;

public sealed class TutorialTests
{
    /// <summary>
    /// The board starts with "me" alone; "mate" arrives with the first chapter, which also sets the
    /// clock to 40 seconds. The second chapter has nothing but its mission, so its other keys must
    /// be optional.
    /// </summary>
    private const string Document =
        """
        {"board":{"id":"t","size":{"width":56,"height":27},"state":"GameOn","time":{"duration":90},"score":{},"rng":{},
          "ball":{"cords":{"X":10,"Y":10},"possession":"home","holderId":"me"},
          "athletes":[{"id":"me","side":"home","role":"striker","trainables":{},"cords":{"X":10,"Y":10}}]},
         "chapters":[
          {"seconds-left":40,
           "missions":[
            {"athlete":"holder","actions":["run"]},
            {"type":"athlete-action-to-teammate","athlete":"me","actions":["pass-grounded-intent"],"teammates":["mate"]}],
           "fails":[{"type":"lost-ball-possession"},{"type":"fail-match-state","states":["Out"]}],
           "markers":[{"type":"tile","tile":{"X":3,"Y":4},"show-in-fov":true}],
           "athletes":[{"id":"mate","side":"home","role":"midfielder","trainables":{},"cords":{"X":20,"Y":10}}]},
          {"missions":[{"type":"complete-match"}]}]}
        """;

    /// <summary>
    /// xUnit creates a new instance of the class for each test case, so the document is read afresh
    /// and tests may change the tutorial freely.
    /// </summary>
    private readonly TutorialData _tutorial = JsonConvert.DeserializeObject<TutorialData>(Document)!;

    private BoardData Board => _tutorial.Board;

    /// <summary>
    /// Any one way of moving stands for all three, and Pass and Shot for grounded and lofted.
    /// Groups keep the order of the input and are not repeated: Run and Sprint together still give
    /// three entries.
    /// </summary>
    [Theory]
    [InlineData("Run", "Walk,Run,Sprint")]
    [InlineData("Run,Sprint", "Walk,Run,Sprint")]
    [InlineData("Walk,Pass", "Walk,Run,Sprint,PassGrounded,PassLofted")]
    [InlineData("Shot,Tackle", "ShotGrounded,ShotLofted,Tackle")]
    public void One_word_stands_for_all_ways_to_do_it(string actions, string expected) => Assert.Equal(
        expected,
        ActionMissionData.AdjustActions([.. actions.Split(',').Select(Enum.Parse<AthleteActionType>)]).ListToString());

    [Fact]
    public void One_mission_completes_the_chapter_and_the_next_goes_on_from_there()
    {
        var progress = new TutorialProgressData(_tutorial, 0);
        // The teammate is on the tutorial's own board only because the progress was created first.
        Assert.NotNull(Board.GetAthlete("mate"));

        progress.UpdateChapterStatus(Board, [Pass(to: new Vector2(27, 10))], out var isChapterComplete, out _);
        Assert.False(isChapterComplete); // 7 tiles from the teammate

        // Four tiles off on each axis is about 5.7 from the teammate at (20, 10), near enough
        // where 7 was not. The run mission is still open, so one finished mission is enough.
        progress.UpdateChapterStatus(Board, [Pass(to: new Vector2(24, 14))], out isChapterComplete, out var isTutorialComplete);
        Assert.Equal((true, false, 1), (isChapterComplete, isTutorialComplete, progress.CurrentChapterIndex));

        // The first call starts the clock and the second lets 98 seconds pass, more than are left,
        // which ends the match. The index stays at 1, as no chapter follows.
        Board.UpdateTime(1);
        Board.UpdateTime(99);
        progress.UpdateChapterStatus(Board, [], out _, out isTutorialComplete);
        Assert.Equal((true, 1), (isTutorialComplete, progress.CurrentChapterIndex));
    }

    [Fact]
    public void A_chapter_fails_with_the_ball_but_not_after_a_goal()
    {
        var progress = new TutorialProgressData(_tutorial, 0);
        Board.Ball.Possession = AthleteTeamSide.Away;
        Assert.True(progress.IsChapterFail(Board, []));

        // The ball is still with the other side, so it is the goal alone that lifts the failure.
        Board.State = MatchState.Goal;
        Assert.False(progress.IsChapterFail(Board, []));

        Board.State = MatchState.Out;
        // Possession is cleared so that the away team's hold on the ball is not the cause; Out is
        // on the chapter's list of failing states.
        Board.Ball.Possession = null;
        Assert.True(progress.IsChapterFail(Board, []));
    }

    [Fact]
    public void A_chapter_starts_again_with_the_seconds_it_began_with()
    {
        Board.UpdateTime(1);
        var progress = new TutorialProgressData(_tutorial, 0);
        // Moved after the progress was created, to show that a restart brings back the position
        // from the start of the chapter.
        Board.GetAthlete("me")!.Cords = Vector2.Zero;

        var again = progress.RestartChapter();
        // The returned board has a clock of its own, started by this call. Ten seconds later 30 of
        // the chapter's 40 are left; had it gone on from 1, all would be used up.
        again.UpdateTime(50);
        again.UpdateTime(60);

        Assert.Equal(30, again.Time.SecondsLeft, 0.01f);
        Assert.Equal(new Vector2(10, 10), again.GetAthlete("me")!.Cords);
    }

    [Fact]
    public void Missions_and_markers_are_written_as_they_are_read()
    {
        var mission = _tutorial.Chapters[0].Missions[1];
        // Read back through the base type, so the copy gets its class only if the type was written
        // too.
        var copy = JsonConvert.DeserializeObject<TutorialMissionData>(JsonConvert.SerializeObject(mission));
        Assert.Equal(["mate"], Assert.IsType<ActionToTeammateMissionData>(copy).Teammates);

        var marker = Assert.IsType<TileTutorialMarkerData>(_tutorial.Chapters[0].Markers![0]);
        Assert.Equal((true, new Vector2(3, 4)), (marker.ShowInFOV, marker.Tile));
        // A fail rule has no default type, so an empty object is an error.
        Assert.Throws<InvalidOperationException>(() => JsonConvert.DeserializeObject<TutorialFailData>("{}"));
    }

    [Fact]
    public void A_chapter_whose_keys_are_null_can_be_played()
    {
        const string Chapter = """{"adjustments":null,"athletes":null,"fails":null,"missions":null,"ui":null,"seconds-left":null}""";
        // Must be replaced before the progress is created, since that is when the chapter is
        // applied to the board.
        _tutorial.Chapters[0] = JsonConvert.DeserializeObject<TutorialChapterData>(Chapter)!;

        var progress = new TutorialProgressData(_tutorial, 0);

        // Null reads like a missing key: no fail rules, an empty set of controls and no zone,
        // which leaves the athlete free to move anywhere.
        Assert.False(progress.IsChapterFail(Board, []));
        Assert.Empty(progress.CurrentChapter.UI.Controls);
        Assert.Null(progress.CurrentChapter.GetMoveZone("me"));
    }

    /// <summary>
    /// The null states matter only to fail-match-state; the other cases already stop at their type.
    /// </summary>
    [Theory]
    [InlineData(typeof(TutorialMissionData), "zoom", "Unknown TutorialMissionType")]
    [InlineData(typeof(TutorialFailData), "zoom", "Unknown TutorialFailType")]
    [InlineData(typeof(TutorialFailData), "fail-match-state", "states must not be null.")]
    [InlineData(typeof(TutorialMarkerData), "zoom", "Unknown marker type zoom")]
    [InlineData(typeof(BoardCameraEvent), "zoom", "BoardCameraEventType zoom is not supported")]
    public void What_no_lesson_knows_is_refused_in_words(Type record, string type, string expected)
    {
        var json = $$"""{"type":"{{type}}","states":null}""";
        var failure = Assert.ThrowsAny<Exception>(() => JsonConvert.DeserializeObject(json, record));

        Assert.Equal(expected, failure.Message);
    }

    /// <summary>
    /// The event does not name the teammate, so a mission can judge the pass only by where it
    /// lands. Call it after the progress has been created if the chapter is to have its teammate.
    /// </summary>
    private AthleteActionEvent Pass(Vector2 to)
    {
        var action = new AthleteAction("core:pass-grounded-intent", 1, AthleteActionType.PassGroundedIntent, "me", to);
        return new AthleteActionEvent(new ActionEventPayload(
            Board.GetAthlete("me")!,
            action,
            moveTo: null,
            ChallengedEventState.Won,
            BoardActionOutcomeType.Pass,
            secondsLeft: 30,
            buffs: []));
    }
}
