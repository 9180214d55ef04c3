using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions;

/// <summary>An action and the board that it happens on.</summary>
public sealed class ExecuteProps
{
    public ExecuteProps(AthleteAction action, BoardData board)
    {
        Board = board;
        Action = AdjustActionLevel(action);
    }

    public BoardData Board { get; }

    public AthleteAction Action { get; private set; }

    public AthleteData? Self => Board.GetAthlete(Action.AthleteId);

    public static bool IsWithinRange(Vector2 start, Vector2 end, int maxRange) =>
        MathF.Max(MathF.Abs(end.X - start.X), MathF.Abs(end.Y - start.Y)) <= maxRange;

    /// <summary>Whether the point stands beside the segment: not behind its start and not beyond its end.</summary>
    public static bool IsWithinSegmentBounds(Vector2 pointA, Vector2 pointB, Vector2 point)
    {
        var direction = pointB - pointA;
        var share = Vector2.Dot(direction, point - pointA) / Vector2.Dot(direction, direction);

        return share is >= 0 and <= 1;
    }

    /// <summary>The level of a skill is the athlete's, whatever the request says.</summary>
    public AthleteAction AdjustActionLevel(AthleteAction action)
    {
        if (ActionsCatalogConfig.IsCore(action))
        {
            return action.UpdateActionLevel(1);
        }

        var skill = Board.GetAthlete(action.AthleteId)?.Skills.Find(owned => owned.Id == action.ActionId);

        return skill is null ? action : action.UpdateActionLevel(skill.Level);
    }

    public ExecuteProps AdjustAction(AthleteAction adjusted) => new(adjusted, Board);

    public ExecuteProps OverrideActionType(AthleteActionType type)
    {
        Action = Action.UpdateActionType(type);

        return this;
    }

    /// <summary>Every opponent who can reach the ball on its way, by the point where he meets it.</summary>
    // Two who meet it at one point: the later takes the earlier's place. The order decides the order of the draws.
    public Dictionary<Vector2, AthleteData> GetInterceptors(int range, int goalieRange)
    {
        Dictionary<Vector2, AthleteData> interceptors = [];
        if (Self is not { } self)
        {
            return interceptors;
        }

        var path = LinePathData.GetLinePath(self.Cords, Action.To);
        foreach (var opponent in Board.GetOpponents(self.Id))
        {
            var meeting = path.ClosestTo(opponent.Cords);
            if (opponent.Cords.DistanceTo(meeting) <= (opponent.IsGoalie ? goalieRange : range)
                && IsWithinSegmentBounds(self.Cords, Action.To, opponent.Cords))
            {
                interceptors[meeting] = opponent;
            }
        }

        return interceptors;
    }

    /// <summary>The teammate who can take a pass, nearest to its target.</summary>
    public AthleteData? GetCoOperativeTeammate(AthleteActionType type, int range) =>
        type is AthleteActionType.PassGroundedIntent or AthleteActionType.PassLoftedIntent
            ? Board.GetTeammates(Action.AthleteId)
                .Where(teammate => IsWithinRange(teammate.Cords, Action.To, range))
                .MinBy(teammate => teammate.Cords.DistanceTo(Action.To))
            : null;
}
