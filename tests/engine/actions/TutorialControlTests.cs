/*
 * Runs a lesson of two chapters through TutorialControl and checks how missions lead on, how fails
 * restart a chapter and what a restart resets. The constructor gathers the control's events in
 * _raised, in the order they occur, so the last entry tells what an action has led to. Each test
 * first lets the pupil run, which completes chapter one and brings in the rival. From then on the
 * pupil's side has to keep the ball, or the chapter starts again.
 */
using System.Numerics;
using Engine.Actions.Tutorial;
using Engine.Board;
using Engine.Board.Events;
using Engine.Board.Tutorial;
using Newtonsoft.Json;

namespace Tests.Engine.Actions;

public sealed class TutorialControlTests
{
    /// <summary>
    /// The rival joins two tiles from the pupil, within the distance of 3 at which the tree "lunge"
    /// picks the out-of-range tackle; farther off it falls through to hold. His power of 1000
    /// against 1 decides a tackle in his favour.
    /// </summary>
    private const string Lessons = """
        {
          "board": {
            "id": "tutorial", "size": { "width": 56, "height": 27 }, "state": "GameOn", "time": { "duration": 90 }, "score": {},
            "rng": { "seed": 7 }, "ball": { "cords": { "X": 20, "Y": 13 }, "holderId": "pupil", "possession": "home" },
            "athletes": [
              { "id": "pupil", "templateId": "t", "side": "home", "role": "striker",
                "cords": { "X": 20, "Y": 13 }, "trainables": { "power": 1 } }
            ]
          },
          "chapters": [
            {
              "missions": [{ "type": "athlete-action", "athlete": "holder", "actions": ["run"] }],
              "fails": [{ "type": "fail-match-state", "states": ["Out"] }]
            },
            {
              "athletes": [
                { "id": "rival", "templateId": "t", "side": "away", "role": "defender",
                  "cords": { "X": 22, "Y": 13 }, "trainables": { "power": 1000 } }
              ],
              "adjustments": { "rival": { "id": "rival", "tree": "lunge" } },
              "missions": [{ "type": "score-goal", "side": "home" }],
              "fails": [{ "type": "lost-ball-possession", "allowed": "home" }]
            }
          ],
          "trees": {
            "lunge": {
              "type": "priority",
              "contexts": [{ "type": "match-up", "match": "ball-holder" }],
              "children": [
                {
                  "node": "task", "type": "tackle-out-of-range",
                  "conditions": [{ "type": "check-distance-to-match-up", "distance": 3, "compare": "lower-than" }]
                },
                { "node": "task", "type": "hold" }
              ]
            }
          }
        }
        """;

    private readonly TutorialControl _control;
    private readonly List<object> _raised = [];

    public TutorialControlTests()
    {
        // The shared configuration lets every role hold, so a tackle picked by the rival proves
        // that the lesson's own tree is in use.
        _control = TutorialControl.Use(TestPitch.CreateConfig(), JsonConvert.DeserializeObject<TutorialData>(Lessons)!);
        _control.OnTutorialNewChapter += _raised.Add;
        _control.OnTutorialRestartChapter += _raised.Add;
        _control.OnTutorialComplete += _raised.Add;
    }

    [Fact]
    public void A_mission_leads_to_the_next_chapter_and_the_last_one_to_the_end()
    {
        // Hold is not among the actions of the mission, so nothing is raised.
        Execute(AthleteActionType.Hold, "pupil", time: 1);
        Assert.Empty(_raised);

        Execute(AthleteActionType.Run, "pupil", time: 10);
        var chapter = Assert.IsType<TutorialNewChapterEvent>(Assert.Single(_raised));
        Assert.Equal("rival", Assert.Single(chapter.Athletes).Id);

        // The rival has joined with stamina and with the tree of the lesson.
        Execute(AthleteActionType.Sprint, "rival", time: 11);
        Assert.Equal(AthleteActionType.TackleOutOfRange, _control.PickActionBehavior("rival", View(11), null).Value!.Type);

        Assert.False(_control.IsMatchComplete());
        // The goal fulfils the last mission, so the match counts as complete from here on. One
        // call returns two GoalEvents.
        var events = _control.Goal(AthleteTeamSide.Home).Value!;
        Assert.Equal(2, events.OfType<GoalEvent>().Count());
        Assert.IsType<TutorialCompleteEvent>(_raised[^1]);
        Assert.True(_control.IsMatchComplete());
    }

    [Fact]
    public void A_failed_chapter_starts_again_with_its_board_and_its_clock()
    {
        Execute(AthleteActionType.Run, "pupil", time: 1);
        Execute(AthleteActionType.Hold, "pupil", time: 11);
        // Kept for the comparison below, because a restart replaces the board object.
        var failedBoard = _control.Board;

        var tackle = Execute(AthleteActionType.TackleIntent, "rival", time: 21).OfType<IntentChallengeAttemptEvent>().Single();
        // The collision gives the ball to the rival, and with it the possession that the chapter
        // allows to the home side alone.
        _control.ExecuteCollisionEvent(tackle, View(21));

        Assert.IsType<TutorialRestartChapterEvent>(_raised[^1]);
        Assert.NotSame(failedBoard, _control.Board);
        Assert.Equal("pupil", _control.Board.Ball.HolderId);

        // The caller's time runs on through the restart, but the first reading after it starts the
        // new board's clock: 30 leaves the full 90 seconds, and 35 leaves 90 - 5 = 85.
        Execute(AthleteActionType.Sprint, "rival", time: 30);
        Assert.Equal(90, _control.Board.Time.SecondsLeft);
        Execute(AthleteActionType.Hold, "rival", time: 35);
        Assert.Equal(85, _control.Board.Time.SecondsLeft);
    }

    [Fact]
    public void After_a_restart_nobody_marks_an_opponent_where_he_was_before()
    {
        Execute(AthleteActionType.Run, "pupil", time: 1);
        var far = new Vector2(40, 13);
        // The view puts the pupil on column 40, 18 tiles from the rival on 22, so the tree falls
        // through to hold.
        var view = new BoardTimeViewData(2, [new AthleteViewData("pupil", far, 90)], new BallViewData(far));
        Assert.Equal(AthleteActionType.Hold, _control.PickActionBehavior("rival", view, null).Value!.Type);

        // Possession is changed straight on the board, without a tackle; the restart is checked
        // once the Hold after it has run.
        _control.Board.SetPossession(_control.Board.GetAthlete("rival")!);
        Execute(AthleteActionType.Hold, "rival", time: 3);

        Assert.IsType<TutorialRestartChapterEvent>(_raised[^1]);
        // This view names no athlete, so the pupil's place must come from the restarted board, two
        // tiles away. A remembered column 40 would give Hold again.
        Assert.Equal(AthleteActionType.TackleOutOfRange, _control.PickActionBehavior("rival", View(4), null).Value!.Type);
    }

    [Fact]
    public void A_tackle_that_a_restart_has_cut_short_does_not_spoil_the_next_one()
    {
        Execute(AthleteActionType.Run, "pupil", time: 1);
        // No collision is reported for this tackle, so its contest is open when the chapter
        // restarts. If it outlived the restart, the next TackleIntent would count as a repeat and
        // be lost.
        Execute(AthleteActionType.TackleIntent, "rival", time: 2);
        _control.Board.SetPossession(_control.Board.GetAthlete("rival")!);
        Execute(AthleteActionType.Hold, "rival", time: 3);
        Assert.IsType<TutorialRestartChapterEvent>(_raised[^1]);

        var tackle = Execute(AthleteActionType.TackleIntent, "rival", time: 4).OfType<IntentChallengeAttemptEvent>().Single();

        Assert.Equal(ChallengedEventState.Won, tackle.State);
    }

    /// <summary>
    /// The ball lies on the pupil's first tile, and no athlete is moved.
    /// </summary>
    private static BoardTimeViewData View(float time) => new(time, [], new BallViewData(new Vector2(20, 13)));

    /// <summary>
    /// The target lies between the pupil on column 20 and the rival on 22, so it suits both. A
    /// refused action fails the test at once with the engine's message.
    /// </summary>
    private List<BoardEvent> Execute(AthleteActionType type, string athleteId, float time)
    {
        var result = _control.ExecuteAction(_control.GetAthleteAction(type, athleteId, new Vector2(21, 13)), View(time));
        Assert.True(result.Ok, result.Error?.Message);

        return result.Value;
    }
}
