/*
 * Judges each pass of the user once, in the step in which it first shows: whether its receiver
 * lies more than 90 degrees off the aim, and whether any mate stood in the cone around it.
 */
using System.Numerics;
using Client.Match;

namespace Bench.Control;

/// <summary>Watches whether the user's passes go where the stick points.</summary>
public sealed class PassWatch(UserView user, ControlFigures figures)
{
    private const float Cone = 25f;
    private const float Reach = 16f;

    private Vector2 _aim;
    private Guid _last;

    public void Look()
    {
        // A pass lasts several steps; its Guid keeps it from being counted again.
        if (!user.IsPlaying || user.Action is not { State: ActionState.Pass } pass || pass.Guid == _last)
        {
            return;
        }

        _last = pass.Guid;
        // With the stick at rest, the athlete's heading counts as the aim.
        _aim = user.Stick == Vector2.Zero ? user.Heading : user.Stick;
        var miss = UserView.Degrees(_aim, user.PlaceOf(pass.To) - user.Place);
        figures.Add(ControlFigures.WrongPasses, miss > 90f);
        figures.Add(ControlFigures.OfferedPasses, user.Rules.GetAthletesData().Any(mate =>
            mate.Side == TeamSide.Home && mate.ID != user.Athlete && IsAimedAt(user.PlaceOf(mate.ID) - user.Place)));
    }

    private bool IsAimedAt(Vector2 way) => way.Length() is > 1f and < Reach && UserView.Degrees(way, _aim) <= Cone;
}
