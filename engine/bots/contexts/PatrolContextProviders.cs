/*
 * Gives a waiting athlete a loop of random points around a centre. PatrolContext draws the whole
 * path when it is made, and Next then hands out the points one by one. One provider takes the
 * centre from its configuration, the other from the formation. Neither sets a limit of its own:
 * the context goes when the child fails or a node above resets the branch.
 */
using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

public enum PatrolType
{
    RandomPlus,
}

/// <summary>A round of points near a centre that an athlete walks while it waits.</summary>
public sealed class PatrolContext : BTreeContext
{
    private const int Points = 20;

    private readonly List<Vector2> _path;
    private int _currentIndex;

#pragma warning disable RS0030 // Two who begin at the same moment go different ways, so a patrol has draws of its own.
    internal PatrolContext(Vector2 center, PatrolType patrol)
    {
        Center = center;
        // An unknown type throws, so a context has a path that is not empty, which the modulo in
        // Next needs.
        _path = patrol switch
        {
            PatrolType.RandomPlus => RandomStarPath(center, new Random()),
            _ => throw new ArgumentOutOfRangeException(nameof(patrol), patrol, "Unknown patrol"),
        };
        _currentIndex = new Random().Next(0, _path.Count - 1);
    }

    public Vector2 Center { get; }

    /// <summary>
    /// Moves the index on at each call, so callers share one position. After index 19 of the 20
    /// points it goes back to 0.
    /// </summary>
    public Vector2 Next()
    {
        var point = _path[_currentIndex];
        _currentIndex = (_currentIndex + 1) % _path.Count;
        return point;
    }

    private static List<Vector2> RandomStarPath(Vector2 center, Random random)
    {
        var path = new List<Vector2>();
        while (path.Count < Points)
        {
            path.Add(random.Next(1, 10) <= 4 ? center : center + new Vector2(random.Next(-1, 1), random.Next(-1, 1)));
        }

        return path;
    }
#pragma warning restore RS0030
}

public sealed class PatrolContextProvider(BTreeContextPayload payload) : BTreeContextProvider<PatrolContextData, PatrolContext>(payload)
{
    protected override string ContextPayload(AthleteBlackboard blackboard) => $"Patrol around {Context?.Center}";

    protected override BTreeResult<bool> BuildContext(AthleteBlackboard blackboard)
    {
        Context = new PatrolContext(ContextData.Center, PatrolType.RandomPlus);
        return BTreeResult.Success(true);
    }

    protected override BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result)
    {
        // The child's failure keeps its own error; only the trace of the drop is added.
        if (result.State == BTreeNodeState.Failure)
        {
            result.Logs.AddRange(DropContext());
        }

        return result;
    }
}

/// <summary>A patrol around the athlete's place in the formation. It moves with the formation.</summary>
public sealed class FormationPatrolContextProvider(BTreeContextPayload payload)
    : BTreeContextProvider<FormationPatrolContextData, PatrolContext>(payload)
{
    protected override string ContextPayload(AthleteBlackboard blackboard) => $"Formation patrol around {Context?.Center}";

    protected override BTreeResult<bool> BuildContext(AthleteBlackboard blackboard)
    {
        if (blackboard.GetFormationCords() is not { Ok: true, Value: var place })
        {
            return Fail($"Formation not found for {blackboard.Self.Role} {blackboard.Self.RoleIndex}");
        }

        Context = new PatrolContext(place, PatrolType.RandomPlus);
        return BTreeResult.Success(true);
    }

    protected override BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result)
    {
        // Also true after a failed BuildContext; DropContext then finds no context and adds
        // nothing.
        if (result.State == BTreeNodeState.Failure)
        {
            result.Logs.AddRange(DropContext());
        }
        else if (blackboard.GetFormationCords() is { Ok: true, Value: var place } && Context?.Center != place)
        {
            // The child has already been ticked with the old centre, so the new path, with a new
            // random start, counts from the next tick. When the formation gives no place, the old
            // patrol stays.
            Context = new PatrolContext(place, PatrolType.RandomPlus);
        }

        return result;
    }
}
