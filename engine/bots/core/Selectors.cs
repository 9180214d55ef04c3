/*
 * Tries children in order until one does not fail, and gathers the trace of those that did.
 * PrioritySelector lets an earlier child take over from one that was running. MemoPrioritySelector
 * keeps an index between ticks and goes back to the first child only after a reset or when no
 * child is left. A child that fails is reset before the next is tried, and only its logs go on,
 * not its events.
 */
namespace Engine.Bots.Core;

/// <summary>Chooses among its children: the first that does not fail decides.</summary>
public abstract class Selector<TBlackboard, TResult>(string kind, IReadOnlyList<BTreeNode<TBlackboard, TResult>> children, string path)
    : BTreeComposite<TBlackboard, TResult>(children, path)
{
    // Made once: every decision writes them.
    private readonly string[] _steps = [.. children.Select((_, index) => $"{kind}: {path} index -> {index}")];

    protected BTreeResult<TResult> TickChild(int index, TBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        Children[index].Tick(blackboard, contexts).AddLogStep(BTreeLogStepType.Selector, _steps[index]);

    protected static BTreeResult<TResult> NoChild(List<BTreeLogStep> carried) =>
        BTreeResult.Failure<TResult>(BTreeErrorCode.NotFound, "No child returned success").AddPrevLogs(carried);
}

/// <summary>Starts at its first child at every tick.</summary>
public sealed class PrioritySelector<TBlackboard, TResult>(IReadOnlyList<BTreeNode<TBlackboard, TResult>> children, string path)
    : Selector<TBlackboard, TResult>("Priority", children, path)
{
    public override BTreeResult<TResult> Tick(TBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var carried = new List<BTreeLogStep>();
        for (var i = 0; i < Children.Count; i++)
        {
            var result = TickChild(i, blackboard, contexts);
            if (result.State == BTreeNodeState.Failure)
            {
                carried.AddRange(result.Logs);
                carried.AddRange(Children[i].ResetState());
                continue;
            }

            // After a success all children forget. On running nothing is reset here: the child
            // needs its context at the next tick.
            if (result.State == BTreeNodeState.Success)
            {
                carried.AddRange(ResetState());
            }

            return result.AddPrevLogs(carried);
        }

        return NoChild(carried);
    }
}

/// <summary>Stays on the child that last ran, and reports that it is running for as long as a child does not fail.</summary>
public sealed class MemoPrioritySelector<TBlackboard, TResult>(IReadOnlyList<BTreeNode<TBlackboard, TResult>> children, string path)
    : Selector<TBlackboard, TResult>("Memo Priority", children, path)
{
    private int _currentChild;

    /// <summary>
    /// Must hold even when no child remembers: a parent resets only the children that say so, and
    /// the index has to go back too.
    /// </summary>
    protected override bool Remembers => true;

    public override BTreeResult<TResult> Tick(TBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var carried = new List<BTreeLogStep>();
        while (_currentChild < Children.Count)
        {
            var child = Children[_currentChild];
            var result = TickChild(_currentChild, blackboard, contexts);
            if (result.State != BTreeNodeState.Failure)
            {
                // A success would make a PrioritySelector above reset this branch and lose the
                // index.
                result.State = BTreeNodeState.Running;
                return result.AddPrevLogs(carried);
            }

            carried.AddRange(child.ResetState());
            // From index 1 of 3, a failure moves on to 2; child 0 is not tried again before a
            // reset.
            _currentChild++;
            carried.AddRange(result.Logs);
        }

        // Sets the index back to 0; left at Children.Count, it would keep the loop from running at
        // the next tick.
        carried.AddRange(ResetState());
        return NoChild(carried);
    }

    protected internal override List<BTreeLogStep> ResetState()
    {
        _currentChild = 0;
        return base.ResetState();
    }
}
