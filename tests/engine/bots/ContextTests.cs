/*
 * Checks how contexts keep a branch of a bot's tree going from one tick to the next. A test parses
 * a small JSON definition into a tree, ticks it for the defender and changes the clock, the ball
 * or a position in between. The progress of a context lives across ticks, so a test must reuse one
 * tree and one match. Expected states therefore depend on the order of the ticks.
 */
using Engine.Board;
using Engine.Bots.Core;
using Tests.Engine.Actions;

namespace Tests.Engine.Bots;

public sealed class ContextTests
{
    private readonly AthleteData _defender = TestMatch.Home(AthleteRole.Defender, 12, 13);
    private readonly AthleteData _striker = TestMatch.Away(AthleteRole.Striker, 16, 13);
    private readonly BotMatch _match;

    public ContextTests() => _match = new BotMatch(TestPitch.CreateConfig(), _defender, _striker);

    [Fact]
    public void A_duration_keeps_its_branch_running_and_then_lets_the_next_one_in()
    {
        // The athlete is of level 1, so a second becomes four.
        var tree = BotMatch.Tree("""{ "node": "task", "type": "hold", "contexts": [ { "seconds": 1 } ] }""");

        // The first tick starts the four seconds. At 3.9 they still run, at 4.1 they are over and
        // that tick fails, which also clears the context: the tick after it starts a new span.
        Assert.Equal(BTreeNodeState.Running, Tick(tree).State);
        _match.Pass(3.9f);
        Assert.Equal(BTreeNodeState.Running, Tick(tree).State);
        _match.Pass(0.2f);
        Assert.Equal(BTreeNodeState.Failure, Tick(tree).State);
        Assert.Equal(BTreeNodeState.Running, Tick(tree).State);
    }

    [Fact]
    public void A_repetition_counts_decisions()
    {
        var tree = BotMatch.Tree("""{ "node": "task", "contexts": [ { "type": "repeat", "count": 2 } ] }""");

        Assert.Equal(
            [BTreeNodeState.Running, BTreeNodeState.Running, BTreeNodeState.Failure, BTreeNodeState.Running],
            Enumerable.Range(0, 4).Select(_ => Tick(tree).State));
    }

    [Fact]
    public void A_mark_lasts_while_the_other_side_has_the_ball()
    {
        var tree = BotMatch.Tree("""
            { "node": "task", "contexts": [ { "type": "match-up" } ],
              "conditions": [ { "type": "check-distance-to-match-up", "distance": 4, "compare": "lower-than" } ] }
            """);
        _match.GiveBall(_striker);

        Assert.Equal(BTreeNodeState.Running, Tick(tree).State);
        Assert.Equal([_striker.Id], _match.View(_defender).TeamSync.GuardedOpponents());

        _match.GiveBall(_defender);
        // Ball and distance both change here: 28 cells lie between the two, against a limit of 4.
        // The failing tick must also give the mark back, or the team would go on counting the
        // striker as guarded.
        _striker.Cords = new(40, 13);
        Assert.Equal(BTreeNodeState.Failure, Tick(tree).State);
        Assert.Empty(_match.View(_defender).TeamSync.GuardedOpponents());
    }

    [Fact]
    public void A_patrol_keeps_near_its_centre()
    {
        const string Patrol = """
            { "node": "task", "type": "walk",
              "contexts": [ { "type": "formation-patrol" } ], "strategies": [ { "type": "move-formation-patrol" } ] }
            """;
        _defender.Cords = new(8, 13); // Its place in the formation.

        var tree = BotMatch.Tree(Patrol);
        var steps = Enumerable.Range(0, 20).Select(_ => tree.Tick(_match.View(_defender), []).Value!.To).ToList();

        Assert.All(steps, step => Assert.True(step.X is 7 or 8 && step.Y is 12 or 13));
        Assert.True(steps.Distinct().Count() > 1);
    }

    /// <summary>
    /// Takes a new view for every tick, so that the tree sees what the test has just changed. The
    /// prefix global:: is needed because Engine alone would mean Tests.Engine inside this
    /// namespace.
    /// </summary>
    private BTreeResult<AthleteAction> Tick(BTree<global::Engine.Bots.AthleteBlackboard, AthleteAction> tree) =>
        tree.Tick(_match.View(_defender), []);
}
