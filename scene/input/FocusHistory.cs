using System.Numerics;
using Scene.Objects;

namespace Scene.Input;

/// <summary>What the player has chosen, newest last. When a popup closes, the focus goes back to the choice before it.</summary>
internal sealed class FocusHistory
{
    private readonly List<IFocusTarget> _choices = [];

    public void Add(IFocusTarget target)
    {
        _choices.Remove(target);
        _choices.Add(target);
    }

    public void ForgetDestroyed() => _choices.RemoveAll(target => !(target as Component).IsAlive());

    /// <summary>The buttons at the edge stay while rooms come and go. Whether the player went to this one in a room that has gone.</summary>
    public bool IsFromElsewhere(IFocusTarget target) => target.IsAside() && _choices.IndexOf(target) is >= 0 and var index
        && (index == 0 || _choices[index - 1].ObjectOf().Parent is not { IsActiveInHierarchy: true });

    /// <summary>The newest choice that is still there, or the control that has taken its place.</summary>
    public IFocusTarget? FindLast(List<IFocusTarget> candidates)
    {
        for (var i = _choices.Count - 1; i >= 0; i--)
        {
            if (!IsFromElsewhere(_choices[i])
                && (candidates.Contains(_choices[i]) ? _choices[i] : FindNeighbour(_choices[i], candidates)) is { } choice)
            {
                // A popup that was open over it begins at its first choice when it opens again.
                _choices.RemoveRange(i + 1, _choices.Count - i - 1);
                return choice;
            }
        }

        return null;
    }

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
