using System.Numerics;
using Scene.Objects;

namespace Scene.Input;

/// <summary>What the player has chosen, newest last. When a popup closes, the focus goes back to the choice before it.</summary>
internal sealed class FocusHistory
{
    // Each with the room in which the player was before, if it was still open.
    private readonly List<(IFocusTarget Target, SceneObject? Room)> _choices = [];

    public void Add(IFocusTarget target)
    {
        var last = _choices.LastOrDefault().Target;
        if (last == target && !IsFromElsewhere(target))
        {
            return;
        }

        var room = last?.ObjectOf().Parent;
        _choices.RemoveAll(choice => choice.Target == target);
        _choices.Add((target, IsOpen(room) ? room : null));
    }

    public void ForgetDestroyed() => _choices.RemoveAll(choice => !(choice.Target as Component).IsAlive());

    /// <summary>The buttons at the edge stay while rooms come and go. Whether the player went to this one in a room that has gone.</summary>
    public bool IsFromElsewhere(IFocusTarget target) =>
        target.IsAside() && _choices.Find(choice => choice.Target == target).Room is { } room && !IsOpen(room);

    /// <summary>The newest choice that is still there, or the control that has taken its place.</summary>
    public IFocusTarget? FindLast(List<IFocusTarget> candidates)
    {
        for (var i = _choices.Count - 1; i >= 0; i--)
        {
            var target = _choices[i].Target;
            if (!IsFromElsewhere(target) && (candidates.Contains(target) ? target : FindNeighbour(target, candidates)) is { } choice)
            {
                // A popup that was open over it begins at its first choice when it opens again.
                _choices.RemoveRange(i + 1, _choices.Count - i - 1);
                return choice;
            }
        }

        return null;
    }

    private static bool IsOpen(SceneObject? room) => room.IsAlive() && room.IsActiveInHierarchy;

    /// <summary>A button that makes room for another one where it stands leaves the focus to it, or to what is closest in its panel.</summary>
    private static IFocusTarget? FindNeighbour(IFocusTarget gone, List<IFocusTarget> candidates)
    {
        if (gone.ObjectOf() is not { IsActive: false, Parent: { IsActiveInHierarchy: true } panel })
        {
            return null;
        }

        // From the panel outwards, so that the neighbour is in the same part of the screen if there is one.
        for (var around = panel; around.Parent is not null; around = around.Parent)
        {
            var near = candidates.Where(candidate => candidate.IsOrdinary() && candidate.ObjectOf().IsInside(around));
            if (near.MinBy(candidate => Vector2.Distance(candidate.CenterOf(), gone.CenterOf())) is { } neighbour)
            {
                return neighbour;
            }
        }

        return null;
    }
}
