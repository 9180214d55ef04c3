/*
 * Restarts play after the ball has left the field, by throw-in or by corner. StateExecute runs
 * Apply first, which sets the match state and picks the taker, and then StateReposition, which
 * reads that taker back as the ball holder and throws when there is none. The throw-in moves only
 * the taker and the athletes near him, while the corner places both formations anew.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>A throw-in by the nearest athlete of the other side. Opponents around him make room.</summary>
public sealed class OutStateExecute(ActionExecutionManager manager, BoardStateBlackboard<OutEvent> blackboard)
    : StateExecute<OutEvent>(manager, blackboard)
{
    /// <summary>
    /// Serves twice: as the radius in which athletes are looked for, and as the distance handed to
    /// PushBack.
    /// </summary>
    private const int FreeRadius = 8;

    protected override void Apply()
    {
        Board.ChangeState(MatchState.Out);
        // With nobody on that side possession stays as it was, and StateReposition works with
        // whoever holds the ball then.
        if (Blackboard.SortAthletesByDistance(OtherSide, StateEvent.Cords).FirstOrDefault() is { } taker)
        {
            Board.SetPossession(taker);
        }
    }

    protected override BoardPositionsData StateReposition()
    {
        var holder = GetBallHolder("out");
        var outCords = StateEvent.Cords;
        List<AthletePositionData> athletes = [new AthletePositionData(holder, outCords, holder.LookAt).LookAtCords(outCords)];
        // Athletes who are not added to the list keep their place, because the reposition updates
        // only those listed.
        foreach (var athlete in Blackboard.GetAthletesAround(holder, FreeRadius))
        {
            var cords = Blackboard.PushBack(athlete, outCords, FreeRadius);
            athletes.Add(new AthletePositionData(athlete, cords, athlete.LookAt).LookAtCords(outCords));
        }

        return new BoardPositionsData(athletes, new BallViewData(outCords));
    }
}

/// <summary>A corner for the side that did not put the ball over the line.</summary>
public sealed class CornerStateExecute(ActionExecutionManager manager, BoardStateBlackboard<CornerEvent> blackboard)
    : StateExecute<CornerEvent>(manager, blackboard)
{
    protected override void Apply()
    {
        Board.ChangeState(MatchState.Corner);
        SetPossession(OtherSide, AthleteRole.Midfielder);
    }

    protected override BoardPositionsData StateReposition()
    {
        var holder = GetBallHolder("corner");
        var corner = GetCornerCords();
        var gate = Blackboard.Configs.Presets(holder.Side).Areas[BoardAreas.OpponentGate].Center;
        // Side, role and index together single out the taker in the two formations. He goes to the
        // corner and faces the opponent's gate; the others keep their formation place and face the
        // corner.
        var athletes = GetFormations(corner)
            .Select(position => position.Side == holder.Side && position.Role == holder.Role && position.RoleIndex == holder.RoleIndex
                ? position.Offset(corner).LookAtCords(gate)
                : position.LookAtCords(corner))
            .ToList();

        return new BoardPositionsData(athletes, new BallViewData(corner));
    }

    private Vector2 GetCornerCords()
    {
        // Tiles count from 0, so the last one is size minus one: a width of 100 gives the bounds 0
        // and 99.
        var (width, height) = (Board.Size.Width - 1, Board.Size.Height - 1);

        return new Vector2(StateEvent.Cords.X.StickTo(0, width), StateEvent.Cords.Y.StickTo(0, height));
    }
}
