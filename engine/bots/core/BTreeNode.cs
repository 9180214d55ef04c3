namespace Engine.Bots.Core;

/// <summary>What a branch remembers from one decision to the next, such as the opponent it marks.</summary>
public abstract class BTreeContext;

/// <summary>A node of a behaviour tree. Ticked once a decision, it gives a value, goes on running, or fails.</summary>
public abstract class BTreeNode<TBlackboard, TResult>(string path)
{
    private BTreeNode<TBlackboard, TResult>[]? _remembering;

    /// <summary>The node's place in its tree, as the trace shows it.</summary>
    public string Path { get; } = path;

    protected virtual IReadOnlyList<BTreeNode<TBlackboard, TResult>> Inner => [];

    /// <summary>Whether a reset would change anything in this branch.</summary>
    protected virtual bool Remembers => Inner.Any(child => child.Remembers);

    /// <param name="blackboard">What this decision may read.</param>
    /// <param name="contexts">What the branches above remember, the outermost first. Never changed by a node.</param>
    public abstract BTreeResult<TResult> Tick(TBlackboard blackboard, IReadOnlyList<BTreeContext> contexts);

    /// <summary>All nodes below this one, each before its own children.</summary>
    public IEnumerable<BTreeNode<TBlackboard, TResult>> GetAllChildren() =>
        Inner.SelectMany(child => child.GetAllChildren().Prepend(child));

    /// <summary>Forgets everything that this node and those below it remember, and gives the trace of what was dropped.</summary>
    protected internal virtual List<BTreeLogStep> ResetState()
    {
        var steps = new List<BTreeLogStep>();
        foreach (var child in _remembering ??= [.. Inner.Where(child => child.Remembers)])
        {
            steps.AddRange(child.ResetState());
        }

        return steps;
    }
}

public abstract class BTreeComposite<TBlackboard, TResult>(IReadOnlyList<BTreeNode<TBlackboard, TResult>> children, string path)
    : BTreeNode<TBlackboard, TResult>(path)
{
    public IReadOnlyList<BTreeNode<TBlackboard, TResult>> Children { get; } = children;

    protected override IReadOnlyList<BTreeNode<TBlackboard, TResult>> Inner => Children;
}

public abstract class BTreeDecorator<TBlackboard, TResult>(BTreeNode<TBlackboard, TResult> child, string path)
    : BTreeNode<TBlackboard, TResult>(path)
{
    private readonly BTreeNode<TBlackboard, TResult>[] _inner = [child];

    public BTreeNode<TBlackboard, TResult> Child { get; } = child;

    protected override IReadOnlyList<BTreeNode<TBlackboard, TResult>> Inner => _inner;
}

/// <summary>A leaf that makes the value of a decision. It remembers nothing.</summary>
public abstract class BTreeTask<TBlackboard, TResult>(string path) : BTreeNode<TBlackboard, TResult>(path);

public sealed class BTree<TBlackboard, TResult>(BTreeNode<TBlackboard, TResult> root)
{
    public BTreeNode<TBlackboard, TResult> Root { get; } = root;

    public BTreeResult<TResult> Tick(TBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) => Root.Tick(blackboard, contexts);
}
