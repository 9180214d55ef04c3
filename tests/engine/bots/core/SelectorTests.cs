/*
 * Checks how the two selectors walk their children, which child's value they return and what they
 * log on the way. The children are Step nodes that return a state set by the test and log their
 * ticks and resets. Comparing the log messages in order therefore shows the whole walk, including
 * resets that the result alone would hide.
 */
using Engine.Bots.Core;

namespace Tests.Engine.Bots.Core;

public sealed class SelectorTests
{
    private const string A = "A", B = "B";

    [Fact]
    public void A_priority_selector_takes_the_first_child_that_does_not_fail_and_traces_the_way_there()
    {
        var failing = new Step(BTreeNodeState.Failure, A);
        var tree = Tree(new PrioritySelector<string, string>([failing, new Step(BTreeNodeState.Success, B)], ""));

        var result = tree.Tick("", []);

        Assert.Equal((BTreeNodeState.Success, B), (result.State, result.Value));
        // The order is part of the check: after A fails it is reset twice and B once, all before
        // the index moves on and B is ticked.
        Assert.Equal(
            ["Priority:  index -> 0", "tick A", "reset A", "reset A", "reset B", "Priority:  index -> 1", "tick B"],
            result.Logs.Select(step => step.Msg));
        Assert.Empty(Tree(new PrioritySelector<string, string>([], "")).Tick("", []).Logs);
    }

    [Fact]
    public void A_memo_selector_stays_on_the_child_that_ran_until_it_fails()
    {
        var first = new Step(BTreeNodeState.Failure, A);
        var second = new Step(BTreeNodeState.Success, B);
        var tree = Tree(new MemoPrioritySelector<string, string>([first, second], ""));

        // B succeeds, yet the memo selector reports Running, which keeps it on B for the next
        // tick.
        Assert.Equal(BTreeNodeState.Running, tree.Tick("", []).State);

        // A would succeed from here on, but the next tick still returns B because the selector
        // does not go back to earlier children.
        first.State = BTreeNodeState.Success;
        Assert.Equal(B, tree.Tick("", []).Value);

        second.State = BTreeNodeState.Failure;
        var failed = tree.Tick("", []);
        Assert.Equal(BTreeErrorCode.NotFound, failed.Error?.Code);
        // The walk starts at index 1 without ticking A. Once B fails there is no child left, both
        // are reset and the memory is gone, so the next tick begins with A again.
        Assert.Equal(
            ["reset B", "Memo Priority:  index -> 1", "tick B", "reset A", "reset B"], failed.Logs.Select(step => step.Msg));
        Assert.Equal(A, tree.Tick("", []).Value);
    }

    private static BTree<string, string> Tree(BTreeNode<string, string> root) => new(root);

    /// <summary>A branch that comes to what the test says, and tells when it was ticked or reset.</summary>
    private sealed class Step(BTreeNodeState state, string name) : BTreeNode<string, string>(name)
    {
        /// <summary>
        /// Settable, so that a test can change what a child returns between two ticks of the same
        /// tree.
        /// </summary>
        public BTreeNodeState State { get; set; } = state;

        protected override bool Remembers => true;

        public override BTreeResult<string> Tick(string blackboard, IReadOnlyList<BTreeContext> contexts) =>
            (State == BTreeNodeState.Failure
                ? BTreeResult.Failure<string>(BTreeErrorCode.ConditionFailed, "no")
                : BTreeResult.Success(Path, State)).AddLogStep(BTreeLogStepType.Task, $"tick {Path}");

        /// <summary>
        /// The reset is returned as a log step, which is how it gets into the result's logs.
        /// </summary>
        protected override List<BTreeLogStep> ResetState() => [new(BTreeLogStepType.Task, $"reset {Path}")];
    }
}
