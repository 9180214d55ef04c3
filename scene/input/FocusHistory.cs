using System.Diagnostics.CodeAnalysis;
using System.Numerics;
using Scene.Layout;
using Scene.Objects;

namespace Scene.Input;

/// <summary>The way that the player has come, newest last. It leads back over what has closed since.</summary>
internal sealed class FocusHistory(FocusReach reach)
{
    // Each with the room in which the player was there: the buttons at the edge hang over all of them.
    private readonly List<(IFocusTarget Target, Canvas? Room)> _choices = [];

    public void Add(IFocusTarget target)
    {
        if (_choices.LastOrDefault().Target != target || IsFromElsewhere(target))
        {
            Forget(target);
            _choices.Add((target, reach.RoomOf(target)));
        }
    }

    public void Forget(IFocusTarget target) => _choices.RemoveAll(choice => choice.Target == target);

    public void ForgetDestroyed() => _choices.RemoveAll(choice => !(choice.Target as Component).IsAlive());

    /// <summary>Whether the player went there in a room that has closed.</summary>
    public bool IsFromElsewhere(IFocusTarget target) => _choices.Exists(choice => choice.Target == target && !IsOpen(choice.Room));

    /// <summary>The newest choice that is still there, or the control that has taken its place.</summary>
    public IFocusTarget? FindLast(List<IFocusTarget> candidates)
    {
        var isLocked = !candidates.Exists(FocusPlaces.IsOrdinary);
        for (var i = _choices.Count - 1; i >= 0; i--)
        {
            var (target, room) = _choices[i];
            if (!IsOpen(room))
            {
                continue;
            }

            if ((candidates.Contains(target) ? target : FindNeighbour(target, room, candidates)) is { } choice)
            {
                // A popup that was open over it begins at its first choice when it opens again.
                _choices.RemoveRange(i + 1, _choices.Count - i - 1);
                return choice;
            }

            if (isLocked ? target.ObjectOf().IsActiveInHierarchy : target.IsUsable())
            {
                // Its room is locked for a moment, or something has opened over it: that is no way back.
                return null;
            }
        }

        return null;
    }

    private static bool IsOpen([NotNullWhen(true)] Canvas? room) => room is { IsActiveAndEnabled: true };

    /// <summary>A button that makes room for another one where it stands leaves the focus to it, or to what is closest in its room.</summary>
    private static IFocusTarget? FindNeighbour(IFocusTarget gone, Canvas room, List<IFocusTarget> candidates)
    {
        if (gone.ObjectOf() is not { IsActive: false, Parent: { IsActiveInHierarchy: true } panel })
        {
            return null;
        }

        // From the panel outwards, so that the neighbour is in the same part of the screen if there is one.
        for (var around = panel; around?.IsInside(room.SceneObject) == true; around = around.Parent)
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
