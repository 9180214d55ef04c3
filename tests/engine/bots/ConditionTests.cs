/*
 * Runs single bot conditions against one fixed picture of play and checks whether each lets its
 * task go ahead. Every case builds the match anew, gives the ball to the away striker and lets the
 * home defender decide with a tree of one task. The result is read twice, from the state of the
 * tree and from its log. The expected values follow from the positions, so moving an athlete can
 * change many cases at once.
 */
using Engine.Board;
using Engine.Bots.Core;
using Tests.Engine.Actions;

namespace Tests.Engine.Bots;

/// <summary>
/// Several cases sit right on a limit. The ball is exactly 4 tiles away and exactly 90 seconds are
/// left, and lower-than is met by both, while higher-than 90 is not. For ranks, higher-than 1
/// includes rank 1: the defender is first among his team, 4 tiles from the ball against 8, but
/// second among all athletes, since the holder is nearer.
/// </summary>
public sealed class ConditionTests
{
    /// <summary>
    /// The home defender at (12, 13) decides. The away striker holds the ball at (16, 13), the home striker is at (24, 13),
    /// 90 seconds are left.
    /// </summary>
    [Theory]
    [InlineData("{}", false)] // The first match state, kick-off.
    [InlineData("""{ "state": "GameOn" }""", true)]
    [InlineData("""{ "type": "check-match-state-require-pass" }""", false)]
    [InlineData("""{ "type": "check-ball-possession-state", "state": "theirs" }""", true)]
    [InlineData("""{ "type": "check-ball-possession-state", "state": "ours" }""", false)]
    [InlineData("""{ "type": "check-ball-state", "state": "held" }""", true)]
    [InlineData("""{ "type": "check-time-left", "seconds": 90, "compare": "higher-than" }""", false)]
    [InlineData("""{ "type": "check-time-left", "seconds": 90, "compare": "lower-than" }""", true)]
    [InlineData("""{ "type": "check-is-in-area", "areas": ["box", "central-defense-zone"] }""", true)]
    [InlineData("""{ "type": "check-is-ball-in-area", "areas": ["box"] }""", false)]
    [InlineData("""{ "type": "check-is-role", "roles": ["defender"] }""", true)]
    [InlineData("""{ "type": "check-is-holder-role", "roles": ["defender"] }""", false)]
    [InlineData("""{ "type": "check-is-out-of-move-zone" }""", false)]
    [InlineData("""{ "type": "check-ball-proximity-rank", "rank": 1, "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-ball-proximity-rank", "rank": 1, "compare": "higher-than", "group": "all-athletes" }""", false)]
    [InlineData("""{ "type": "check-ball-proximity-rank", "rank": 9, "compare": "higher-than", "group": "opponents" }""", false)]
    [InlineData("""{ "type": "check-block-proximity-rank", "rank": 2, "compare": "lower-than" }""", false)]
    [InlineData("""{ "type": "check-receive-pass-proximity-rank", "rank": 9, "compare": "higher-than" }""", false)] // No pass is flying.
    [InlineData("""{ "type": "check-has-holder-match-up", "rank": 1, "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-distance-to-ball", "distance": 4, "compare": "lower-than" }""", true)]
    [InlineData("""{ "type": "check-distance-to-ball", "distance": 5, "compare": "higher-than" }""", false)]
    [InlineData("""{ "type": "check-distance-to-formation", "distance": 4, "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-distance-to-match-up", "distance": 0, "compare": "higher-than" }""", false)]
    [InlineData("""{ "type": "check-has-defense-position", "level": "high", "compare": "higher-than" }""", true)] // 12 / 18 / 2 + 0.5
    [InlineData("""{ "type": "check-has-defense-position", "level": "very-high", "compare": "higher-than" }""", false)]
    [InlineData("""{ "type": "check-broken-defense-line-level", "level": "very-high", "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-broken-defense-line-level", "level": "extreme", "compare": "higher-than" }""", false)]
    [InlineData("""{ "type": "check-has-tackle", "level": "extreme", "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-has-tackle", "level": "high", "compare": "lower-than", "thresholds": { "low": 9 } }""", false)]
    [InlineData("""{ "type": "check-has-pass", "level": "low", "compare": "higher-than" }""", true)]
    [InlineData("""{ "type": "check-has-shot", "level": "low", "compare": "higher-than" }""", false)] // Ten tiles of reach.
    [InlineData("""{ "type": "check-guarded-level", "level": "extreme", "compare": "higher-than" }""", true)]
    public void A_condition_guards_its_task(string condition, bool isMet)
    {
        // Both stay in variables because the defender decides and the striker gets the ball. They
        // share row 13, so their distance is simply 16 - 12 = 4.
        var (defender, striker) = (TestMatch.Home(AthleteRole.Defender, 12, 13), TestMatch.Away(AthleteRole.Striker, 16, 13));
        // BotMatch starts the clock without letting time pass, and shortens the reach of
        // interceptions to two tiles, which matters to the pass condition.
        var match = new BotMatch(TestPitch.CreateConfig(), defender, TestMatch.Home(AthleteRole.Striker, 24, 13), striker);
        // Has to come before the decision, as the conditions on possession, holder and ball state
        // read it from the board.
        match.GiveBall(striker);

        // With two dollar signs only doubled braces insert a value, so the single ones remain
        // JSON. The task has nothing but the condition, which therefore decides the result.
        var result = match.Decide(defender, $$"""{ "node": "task", "conditions": [{{condition}}] }""");

        // Every state other than Success counts as not met.
        Assert.Equal(isMet, result.State == BTreeNodeState.Success);
        // The log must agree with the state, so a task that fails for another reason does not pass
        // as a failed condition.
        Assert.EndsWith(isMet ? "passed" : "failed", result.Logs[1].Msg, StringComparison.Ordinal);
    }
}
