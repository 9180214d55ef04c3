/*
 * Checks the records of play: what an event reports as outcome, id and analysis row, how buff and
 * camera events pass through JSON, how a challenge ends, and how user input enters an action. The
 * helpers at the end build the inputs. Each call to them makes a new action, so a test may change
 * its own, while the athlete is one static object that they all share.
 */
using System.Numerics;
using Engine.Actions;
using Engine.Actions.Execute;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Tests.Engine.Board;

public sealed class EventTests
{
    /// <summary>
    /// Stands at (3, 4), five tiles west of the point that Run aims at. Its id "a1" is the one by
    /// which the flight test looks up its event.
    /// </summary>
    private static readonly AthleteData Athlete =
        new("a1", "t", AthleteTeamSide.Home, AthleteRole.Striker, 0, 1, new(), new Vector2(3, 4), 90);

    /// <summary>
    /// Losing a challenge turns a Pass into Missed, but OutOfRange survives because it already
    /// names a failure. A won challenge leaves the outcome alone.
    /// </summary>
    [Theory]
    [InlineData(BoardActionOutcomeType.Pass, ChallengedEventState.Lost, BoardActionOutcomeType.Missed)]
    [InlineData(BoardActionOutcomeType.OutOfRange, ChallengedEventState.Lost, BoardActionOutcomeType.OutOfRange)]
    [InlineData(BoardActionOutcomeType.Pass, ChallengedEventState.Won, BoardActionOutcomeType.Pass)]
    public void Who_loses_has_missed(BoardActionOutcomeType outcome, ChallengedEventState state, BoardActionOutcomeType expected) =>
        Assert.Equal(expected, Event(outcome, state).OutcomeType);

    [Fact]
    public void An_event_is_known_by_its_action_and_its_first_gesture()
    {
        // Only the first gesture enters the id, in its dashed spelling, so Exhausted leaves no
        // trace. ModifyActionId swaps the action and keeps the gesture; without gestures the id is
        // the bare action id.
        var action = Event(gestures: [AthleteGestureType.WaveToPass, AthleteGestureType.Exhausted]);

        Assert.Equal("core:run:wave-to-pass", action.Id);
        Assert.Equal("core:walk:wave-to-pass", action.ModifyActionId("core:walk").Id);
        Assert.Equal("core:run", action.ActionId);
        Assert.Equal("core:run", Event().Id);
    }

    [Fact]
    public void The_record_for_analysis_leaves_out_what_is_missing()
    {
        // Sequences are compared in order, so the order of the keys counts as well as their
        // presence.
        var plain = Event().ToAnalysis("match", 0);
        Assert.Equal(
            ["context-id", "event-index", "athlete-id", "role", "role-index", "action-id", "execute-type", "outcome-type", "seconds-left"],
            plain.Keys);
        // The helper leaves 59.996 seconds, which two decimals round up to 60.00.
        Assert.Equal("60.00", plain["seconds-left"]);

        // The score toss carries the 5 that is expected under score-toss. The payload holds 1.5 as
        // well as the pair 0.5 and 3, whose product is also 1.5, hence two figures of 1.50 in the
        // row.
        var toss = new OutcomeTossResult(
            [new TossData("a1", TossType.SuccessToss, 1, 0, 4), new TossData("a1", TossType.ScoreToss, 5, 1, 7)],
            BoardActionOutcomeType.Pass)
        {
            ScorePayload = new TossScorePayload(1.5f, 1, 1, 1, 1, [0.5f, 3]) { Score = 7 },
        };
        var payload = new ActionEventPayload(Athlete, Run(), moveTo: null, ChallengedEventState.Invoke, secondsLeft: 12, toss, buffs: []);
        var scored = new AthleteActionEvent(payload).ToAnalysis("match", 3);
        // Eight keys more than the nine of the plain event, as this one has a toss and a score to
        // report.
        Assert.Equal(17, scored.Count);
        Assert.Equal(
            ("7", "5", "1.50", "1.50"),
            (scored["score"], scored["score-toss"], scored["action-level-factor"], scored["action-special-factor"]));
    }

    [Fact]
    public void A_buff_event_is_written_under_the_type_of_its_buff()
    {
        // Enum members must come out as dashed wire names, SmashTarget as smash-target, and not as
        // member names or numbers.
        var buff = AthleteBuffEvent.Create(Athlete, AthleteBuffType.SmashTarget, AthleteActionType.Tackle, "skill:x", -0.2f, 5);
        var json = JObject.FromObject(buff);

        Assert.Equal(("smash-target", "tackle"), ((string?)json["type"], (string?)json["invoke-action"]));
    }

    [Fact]
    public void A_camera_without_a_type_follows_the_ball()
    {
        // A missing type is no error here, unlike for a tutorial's fail rule, which throws.
        Assert.IsType<BoardCameraFollowBallEvent>(JsonConvert.DeserializeObject<BoardCameraEvent>("{}"));
        var locked = Assert.IsType<BoardCameraAreaLockEvent>(JsonConvert.DeserializeObject<BoardCameraEvent>("""{"type":"area-lock"}"""));
        // The area was not in the input, so "chapter1" is the default that gets written out. The
        // text is compared whole, which also fixes the order of the keys.
        Assert.Equal("""{"type":"area-lock","area":"chapter1"}""", JsonConvert.SerializeObject(locked));
    }

    [Fact]
    public void A_lost_ball_in_flight_stays_contested_and_a_tackle_does_not()
    {
        var origin = new IntentChallengeInvokeEvent("c", Payload(ChallengedEventState.Won));
        var missed = new CollisionChallengeAttemptEvent("c", Payload(ChallengedEventState.Lost));
        var flight = new InTransitionChallenge(origin);

        // False means that the challenge stays open. The lost attempt is remembered all the same,
        // and the next line finds the same instance by athlete and action type.
        Assert.False(flight.ResolveCollision(missed));
        Assert.Same(missed, flight.FindEvent<CollisionEvent>("a1", AthleteActionType.Run));
        // The same flight is used again, so a win after a loss still closes it. A tackle is closed
        // by the loss itself.
        Assert.True(flight.ResolveCollision(new CollisionChallengeAttemptEvent("c", Payload(ChallengedEventState.Won))));
        Assert.True(new TackleChallenge(origin).ResolveCollision(missed));
    }

    /// <summary>An action that no user has asked for has no place for the user's hand.</summary>
    [Fact]
    public void Only_the_users_own_actions_take_the_users_input()
    {
        // Made without an ActionPayload in its constructor, this action accepts input; the one
        // below is given a payload there and answers null.
        var run = Run();
        Assert.Equal((0.1f, -1), (run.TapSeconds, run.JoystickLookAt));
        // Tuple parts are evaluated from left to right, so the second part reads the action after
        // the update and shows that it was changed in place. Input to the right gives 90, as world
        // angles do.
        Assert.Equal((2f, 90), (run.UpdateUserInput(new Vector2(1, 0), 2)!.TapSeconds, run.JoystickLookAt));
        // A null tap keeps the 2 seconds from before, while a null joystick resets the direction
        // to -1.
        Assert.Equal((2f, -1), (run.UpdateUserInput(null, null)!.TapSeconds, run.JoystickLookAt));

        var own = new AthleteAction("core:run", 1, AthleteActionType.Run, "a1", Vector2.Zero, new ActionPayload());
        Assert.Null(own.UpdateUserInput(new Vector2(1, 0), 2));
        Assert.Equal((0.5f, null, -1), (own.TapSeconds, own.JoystickInput, own.JoystickLookAt));
    }

    [Fact]
    public void An_identifier_can_be_read_back()
    {
        // Sixteen bytes take 22 base64 characters once the two padding signs are left off.
        Assert.Equal(new string('A', 22), GuidFactory.ToBase64String(Guid.Empty));
        var id = Guid.Parse("fbffbf3e-ffff-fbff-bfff-fffbffbffffe");
        Assert.Equal(id, GuidFactory.FromBase64String(GuidFactory.ToBase64String(id)));
    }

    private static AthleteAction Run(List<AthleteGestureType>? gestures = null)
    {
        // A null gesture list becomes an empty one before it reaches the payload.
        var run = new AthleteAction("core:run", 1, AthleteActionType.Run, "a1", new Vector2(8, 4));
        run.UpdatePayload(gestures ?? [], events: [], logs: []);
        return run;
    }

    /// <summary>
    /// Only the challenge state varies; Catch stands both in the toss result and as the outcome.
    /// </summary>
    private static ActionEventPayload Payload(ChallengedEventState state) => new(
        Athlete,
        Run(),
        moveTo: null,
        ChallengeActionType.InTransition,
        new OutcomeTossResult([], BoardActionOutcomeType.Catch),
        BoardActionOutcomeType.Catch,
        state,
        rivalId: "b1",
        secondsLeft: 10,
        buffs: [],
        distance: 4);

    private static AthleteActionEvent Event(
        BoardActionOutcomeType outcome = BoardActionOutcomeType.Move,
        ChallengedEventState state = ChallengedEventState.Invoke,
        List<AthleteGestureType>? gestures = null) =>
        new(new ActionEventPayload(Athlete, Run(gestures), moveTo: null, state, outcome, secondsLeft: 59.996f, buffs: []));
}
