using Engine.Board;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

public interface IStateExecute
{
    GPEResult<List<BoardEvent>> Execute();
}

/// <summary>Handles a stop of play: the match state, who gets the ball, and where the athletes stand when play goes on.</summary>
public abstract class StateExecute<T>(ActionExecutionManager manager, BoardStateBlackboard<T> blackboard) : IStateExecute
    where T : BoardStateSideEvent
{
    protected ActionExecutionManager ExecuteManager { get; } = manager;

    protected BoardStateBlackboard<T> Blackboard { get; } = blackboard;

    protected BoardData Board => Blackboard.Board;

    protected T StateEvent => Blackboard.StateEvent;

    /// <summary>The side that did not cause the stop.</summary>
    protected AthleteTeamSide OtherSide => StateEvent.OtherSide;

    public GPEResult<List<BoardEvent>> Execute()
    {
        Apply();
        ExecuteReposition(StateReposition());

        return GPEResult.Resolve(Blackboard.Events);
    }

    /// <summary>Sets the match state and gives the ball to the athlete who restarts play.</summary>
    protected abstract void Apply();

    /// <summary>Where the athletes stand for the restart. The taker has the ball already.</summary>
    protected abstract BoardPositionsData StateReposition();

    /// <summary>Gives the ball to the athlete in that place. A lesson may have fewer athletes: then to the first of the side.</summary>
    protected void SetPossession(AthleteTeamSide side, AthleteRole role)
    {
        var taker = Blackboard.GetAthlete(side, role, roleIndex: 0) ?? Board.GetAthletes(side).FirstOrDefault();
        if (taker is not null)
        {
            Board.SetPossession(taker);
        }
    }

    protected AthleteData GetBallHolder(string restart) =>
        Blackboard.GetBallHolder() ?? throw new ArgumentException($"Can't find ball holder for {restart} reposition");

    /// <summary>Both teams as they stand for a ball at that point, the side that caused the stop first.</summary>
    protected IEnumerable<AthletePositionData> GetFormations(Vector2 line) =>
        Blackboard.GetTeamFormation(StateEvent.Side, line).Concat(Blackboard.GetTeamFormation(OtherSide, line));

    private void ExecuteReposition(BoardPositionsData positions)
    {
        foreach (var position in positions.Athletes)
        {
            Board.GetAthlete(position)?.UpdateView(new AthleteViewData("reposition", position.Cords, position.LookAt));
        }

        if (positions.Ball is not { } ball)
        {
            return;
        }

        // An opponent may stand on the same tile as the taker.
        var taker = Board.GetBallHolder();
        if ((taker?.Cords == ball.Cords ? taker : Board.GetAthleteAt(ball.Cords) ?? taker) is { } holder)
        {
            Board.SetPossession(holder);
            Board.Ball.Cords = holder.Cords;
        }
    }
}
