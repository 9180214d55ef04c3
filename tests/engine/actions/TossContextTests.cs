/*
 * Pins down the random draws of TossContext, whose place in the sequence is kept in BoardRngData.
 * A seed and an index are enough to continue a match with the same draws, which is why the tests
 * watch the index as closely as the results.
 */
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;

namespace Tests.Engine.Actions;

public sealed class TossContextTests
{
    [Fact]
    public void Draws_of_a_seed_never_change_and_go_on_after_a_restart()
    {
        var rng = new BoardRngData(seed: 0, index: 0);
        var context = new TossContext(rng);

        // The literal numbers fix the generator itself: another algorithm would change how a
        // stored match goes on.
        Assert.Equal([72, 81, 76], Draw(context, 3));
        Assert.Equal(3, rng.Index);

        // The new context has to skip the three used draws; starting over, it would give 72 first.
        var restored = new TossContext(new BoardRngData(seed: 0, rng.Index));
        Assert.Equal(Draw(context, 5), Draw(restored, 5));
    }

    [Fact]
    public void An_outcome_is_drawn_by_weight_and_a_single_one_is_certain()
    {
        var rng = new BoardRngData(seed: 3, index: 0);
        var context = new TossContext(rng);
        var catchOrDeflect = new List<BoardActionOutcomesData>
        {
            new(BoardActionOutcomeType.Catch, weight: 3),
            new(BoardActionOutcomeType.Deflect, weight: 1),
        };

        var (none, certain) = context.GetSuccessToss("a", [catchOrDeflect[1]]);
        Assert.Equal((null, BoardActionOutcomeType.Deflect, 0), (none, certain, rng.Index));

        for (var i = 0; i < 20; i++)
        {
            var (toss, outcome) = context.GetSuccessToss("a", catchOrDeflect);
            // Each toss uses one index, and the certain outcome before the loop used none. OutOf
            // is the sum of the weights, 3 + 1 = 4, so tosses up to 3 are a Catch.
            Assert.Equal((i, 4f), (toss!.RndIndex, toss.OutOf));
            Assert.Equal(toss.Toss <= 3 ? BoardActionOutcomeType.Catch : BoardActionOutcomeType.Deflect, outcome);
        }

        Assert.Throws<InvalidOperationException>(() => context.GetSuccessToss("a", []));
    }

    private static List<int> Draw(TossContext context, int count) =>
        [.. Enumerable.Range(0, count).Select(_ => context.NextInRange(0, 100))];
}
