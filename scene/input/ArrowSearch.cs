using System.Numerics;
using Scene.Objects;

namespace Scene.Input;

/// <summary>Finds the control to which an arrow leads.</summary>
internal static class ArrowSearch
{
    public static IFocusTarget? Find(IFocusTarget from, Vector2 direction, FocusReach reach)
    {
        var here = from.ObjectOf().AreaOf();
        var row = direction.X != 0f && from.ListOf() is { IsHorizontal: true } own ? own : null;
        var candidates = reach.Candidates().FindAll(candidate => candidate.GroupOf() == from.GroupOf());
        var seenLists = candidates.Where(reach.IsSeen).Select(candidate => candidate.ListOf()).ToHashSet();
        var ahead = candidates
            // A control that is scrolled out of its list can be reached only from within that list.
            .Where(candidate => candidate != from
                && (candidate.ListOf() is not { } list || list == from.ListOf() || !seenLists.Contains(list) || reach.IsSeen(candidate)))
            .Select(candidate => (Target: candidate, Way: new ArrowWay(here, candidate.ObjectOf().AreaOf(), direction)))

            // At the end of a row the focus stays there, and only up and down lead out of a room to the buttons at its edge.
            .Where(choice => choice.Way.IsAhead && !LiesBeside(from, choice.Target, direction)
                && (choice.Way.IsStraight || ((row is null || choice.Target.ListOf() == row)
                    && (direction.X == 0f || from.IsAside() || !choice.Target.IsAside()))))
            .OrderByDescending(choice => choice.Way.IsStraight).ThenBy(choice => choice.Way.Distance)
            .ToList();

        // Between a room and the buttons at its edge any distance counts as near.
        return ahead is [var (best, way), ..] && (way.IsNear || from.IsAside() || ahead.TrueForAll(choice => choice.Target.IsAside()))
            ? best
            : null;
    }

    /// <summary>Left and right never lead to another row, nor up and down to another column.</summary>
    private static bool LiesBeside(IFocusTarget from, IFocusTarget to, Vector2 direction)
    {
        var (here, there) = (from.ObjectOf(), to.ObjectOf());
        if (here.IsInside(there) || there.IsInside(here))
        {
            return false;
        }

        var way = new ArrowWay(BranchOf(here, there).AreaOf(), BranchOf(there, here).AreaOf(), direction);
        return !way.Overlaps && !way.IsAhead;
    }

    /// <summary>The largest part of the screen that holds the one control but not the other: its row, say.</summary>
    private static SceneObject BranchOf(SceneObject part, SceneObject other)
    {
        while (part.Parent is { } parent && !other.IsInside(parent))
        {
            part = parent;
        }

        return part;
    }
}
