/*
 * Checks which action a single task node decides on, and where it aims, in small set-up
 * situations. A test places athletes and ball, builds a match, and hands Decide a JSON node, with
 * a player's request or a zone where the task needs one. Decide returns the tree's result, whose
 * value is the action, or null if none was found. The athletes are shared with the match by
 * reference, so a test may still move them after building it.
 */
using System.Numerics;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Geometry;
using Engine.Bots;
using Engine.Bots.Core;
using Tests.Engine.Actions;

namespace Tests.Engine.Bots;

public sealed class TaskTests
{
    /// <summary>
    /// The configured action and the athlete's skill must carry the same id, or the passer would
    /// not own the action that the test expects.
    /// </summary>
    private const string SkillPass = "skill:pass";

    /// <summary>
    /// Self and near stand in row 13, four cells apart, while the opponent waits in a far corner.
    /// xUnit builds the class anew for each case, so moves made by one test do not reach the next.
    /// </summary>
    private readonly AthleteData _self = TestMatch.Home(AthleteRole.Midfielder, 27, 13);
    private readonly AthleteData _near = TestMatch.Home(AthleteRole.Defender, 31, 13);
    private readonly AthleteData _far = TestMatch.Home(AthleteRole.Striker, 27, 22);
    private readonly AthleteData _opponent = TestMatch.Away(AthleteRole.Defender, 50, 2);

    /// <summary>
    /// The athlete starts at x 27, so the way is ballX - 27. Six cells allow a sprint, three turn
    /// it into a run, one turns a run into a walk and none into a hold. Walk and nitro keep their
    /// kind over three cells.
    /// </summary>
    [Theory]
    [InlineData("sprint", 33, AthleteActionType.Sprint)]
    [InlineData("sprint", 30, AthleteActionType.Run)] // Nobody sprints for three steps.
    [InlineData("walk", 30, AthleteActionType.Walk)]
    [InlineData("run", 28, AthleteActionType.Walk)]
    [InlineData("run", 27, AthleteActionType.Hold)]
    [InlineData("nitro", 30, AthleteActionType.Nitro)]
    public void The_length_of_the_way_decides_how_an_athlete_moves(string task, int ballX, AthleteActionType expected)
    {
        var match = Match(_self, _opponent);
        match.Board.Ball.Cords = new Vector2(ballX, 13);

        var action = match.Decide(
            _self, $$"""{ "node": "task", "type": "{{task}}", "strategies": [ { "type": "move-favor-ball" } ] }""").Value!;

        Assert.Equal((expected, new Vector2(ballX, 13)), (action.Type, action.To));
        Assert.Equal(1, match.Board.Rng.Index); // One draw for the target, although there is only one best.
    }

    [Fact]
    public void Nobody_runs_through_somebody_else()
    {
        var blocker = TestMatch.Away(AthleteRole.Striker, 31, 13);
        var match = Match(_self, blocker);
        match.GiveBall(blocker);
        blocker.Cords = new Vector2(30, 13);

        var action = match.Decide(
            _self, """{ "node": "task", "type": "run", "strategies": [ { "type": "move-favor-opponent-gate" } ] }""").Value!;

        // Both checks are needed: the first alone would also pass if the athlete stayed where it
        // was.
        Assert.NotEqual(blocker.Cords, action.To);
        Assert.True(action.To.X > _self.Cords.X);
    }

    [Theory]
    [InlineData(0.1f, 31)] // The near teammate is ahead.
    [InlineData(0.3f, 36)] // The far one too, once it stands there.
    public void A_tap_passes_to_the_teammate_in_its_direction_and_distance(float tapSeconds, int expectedX)
    {
        // Both teammates now stand in row 13, 4 and 9 cells ahead, so direction cannot tell them
        // apart and the length of the tap has to. The accepted range leaves 3 cells on either side
        // of the teammate.
        _far.Cords = new Vector2(36, 13);
        var match = Match(_self, _near, _far, _opponent);
        match.GiveBall(_self);
        var request = new PickActionPayload("core:pass-grounded-intent", new Vector2(1, 0), tapSeconds);

        var action = match.Decide(_self, """{ "node": "task", "type": "tap-pass-grounded" }""", request).Value!;

        Assert.Equal(AthleteActionType.PassGroundedIntent, action.Type);
        Assert.InRange(action.To.X, expectedX - 3, expectedX + 3);
    }

    [Theory]
    [InlineData(270, AthleteActionType.SlideTackleIntent)]
    [InlineData(225, null)]
    public void Bots_slide_only_at_whoever_comes_straight_towards_them(int lookAt, AthleteActionType? expected)
    {
        // The carrier at x 31 has the opponent at x 28 on its lower side, so 270 looks straight at
        // the opponent and 225 is 45 degrees off. It is the opponent who decides here, not the
        // carrier.
        _opponent.Cords = new Vector2(28, 13);
        _near.LookAt = lookAt;
        var match = Match(_near, _opponent);
        match.GiveBall(_near);

        var action = match.Decide(_opponent, """
            { "node": "task", "type": "slide-tackle", "conditions": [
              { "type": "check-has-slide-tackle", "level": "low", "compare": "higher-than", "thresholds": { "low": 0.05 } } ] }
            """).Value;

        // With no slide to make, the decision has no value, so the type is read through a null
        // check and compared with null.
        Assert.Equal(expected, action?.Type);
    }

    /// <summary>The move button asks for no action by name.</summary>
    [Theory]
    [InlineData(30, 10, 30, 10)]
    [InlineData(31, 13, 29, 13)] // Out of the zone that a lesson leaves: to its edge,
    [InlineData(31, 16, 29, 16)] // and along it.
    public void The_stick_alone_moves_the_athlete(int x, int y, int expectedX, int expectedY)
    {
        var match = Match(_self, _opponent);
        // The vector is the cell to go to, unlike in the tap test, where it is a direction.
        var request = new PickActionPayload(string.Empty, new Vector2(x, y), tapSeconds: 0);
        // The first case widens the zone to x 30, so its target lies inside and stays as it is.
        // The others keep the edge at 29: x 31 is cut to 29 while y, within 1 to 25, is left
        // alone.
        var zone = new AreaData(new Vector2(10, 1), new Vector2(Math.Max(expectedX, 29), 25));

        var action = match.Decide(
            _self, """{ "node": "task", "type": "run", "strategies": [ { "type": "joystick-input" } ] }""", request, zone).Value!;

        Assert.Equal(new Vector2(expectedX, expectedY), action.To);
    }

    [Theory]
    [InlineData(31, 20, AthleteActionType.PassGroundedIntent)]
    [InlineData(31, 13, AthleteActionType.PassLoftedIntent)]
    public void A_pass_goes_through_the_air_where_an_opponent_stands_between(int x, int y, AthleteActionType expected)
    {
        // The pass runs along row 13 from x 27 to 35. An opponent at (31, 13) stands in the middle
        // of it and forces a lofted ball, one at (31, 20) is seven rows away and does not.
        _near.Cords = new Vector2(35, 13);
        _opponent.Cords = new Vector2(x, y);
        var match = Match(_self, _near, _opponent);
        match.GiveBall(_self);

        var action = match.Decide(_self, """{ "node": "task", "type": "pass" }""").Value!;

        Assert.Equal(expected, action.Type);
        Assert.InRange(action.To.DistanceTo(_near.Cords), 0, 5);
    }

    [Fact]
    public void A_skill_takes_the_place_of_its_core_action_while_it_is_ready()
    {
        var skill = new OutcomesActionData(
            ActionDataType.Simple, SkillPass, AthleteActionType.PassGroundedIntent, [TestPitch.Level(BoardActionOutcomeType.Pass)], "Pass");
        var passer = TestMatch.Home(AthleteRole.Midfielder, 27, 13, power: 1, new AthleteSkillData(SkillPass, 1));
        var match = new BotMatch(TestPitch.CreateConfig(skill), passer, _near, _opponent);
        match.GiveBall(passer);
        const string Pass = """{ "node": "task", "type": "pass-grounded" }""";

        Assert.Equal(SkillPass, match.Decide(passer, Pass).Value!.ActionId);

        // Only the core action goes on cooldown. The skill is still chosen, so the cooldown of the
        // action it replaces does not hold it back.
        match.Board.AddAthleteActionCooldown(passer.Id, "core:pass-grounded-intent", new AthleteCooldown(90, 80));
        Assert.Equal(SkillPass, match.Decide(passer, Pass).Value!.ActionId);
    }

    /// <summary>With everything on cooldown the tree tries its next child.</summary>
    [Fact]
    public void A_task_without_any_action_fails()
    {
        var match = Match(_self, _near, _opponent);
        match.GiveBall(_self);
        match.Board.AddAthleteActionCooldown(_self.Id, "core:run", new AthleteCooldown(90, 80));

        // The string holds two sibling nodes. The run has no action left and fails, so the bare
        // task after it is tried and yields a hold.
        var result = match.Decide(_self, """{ "node": "task", "type": "run" }, { "node": "task" }""");

        Assert.Equal((BTreeNodeState.Success, AthleteActionType.Hold), (result.State, result.Value!.Type));
    }

    /// <summary>
    /// Puts just the given athletes on the default pitch. The skill test builds its match itself
    /// because it needs another action in the config.
    /// </summary>
    private static BotMatch Match(params AthleteData[] athletes) => new(TestPitch.CreateConfig(), athletes);
}
