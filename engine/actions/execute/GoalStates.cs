using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>A goal: the side that conceded it kicks off.</summary>
public sealed class GoalStateExecute(ActionExecutionManager manager, BoardStateBlackboard<GoalEvent> blackboard)
    : StateExecute<GoalEvent>(manager, blackboard)
{
    protected override void Apply()
    {
        Board.Goal(StateEvent.Side);
        SetPossession(OtherSide, AthleteRole.Midfielder);
        Blackboard.ClearChallenge(ChallengeActionType.InTransition);
    }

    protected override BoardPositionsData StateReposition() =>
        ExecuteManager.BoardPresets(OtherSide).Positions[BoardPositions.Goal][0];
}

/// <summary>The goalkeeper has the ball in his hands. He plays it from his place in the formation, and all the others watch him.</summary>
public abstract class GoalkeeperBallExecute<T>(ActionExecutionManager manager, BoardStateBlackboard<T> blackboard)
    : StateExecute<T>(manager, blackboard)
    where T : BoardStateSideEvent
{
    protected override BoardPositionsData StateReposition()
    {
        var holder = GetBallHolder("goalie save");
        var athletes = GetFormations(Board.Ball.Cords)
            .Select(position => IsGoalkeeper(position) ? position : position.LookAtCords(holder.Cords))
            .ToList();

        // The ball moves with him. Left where he caught it, it would go to any athlete whose place is there.
        return new BoardPositionsData(athletes, new BallViewData(athletes.Find(IsGoalkeeper)?.Cords ?? holder.Cords));

        bool IsGoalkeeper(AthletePositionData position) => position.Side == holder.Side && position.Role == AthleteRole.Goalkeeper;
    }
}

public sealed class GoalieSaveStateExecute(ActionExecutionManager manager, BoardStateBlackboard<GoalieSaveEvent> blackboard)
    : GoalkeeperBallExecute<GoalieSaveEvent>(manager, blackboard)
{
    protected override void Apply()
    {
        SetPossession(StateEvent.Side, AthleteRole.Goalkeeper);
        Board.ChangeState(MatchState.GoalieSave);
        Blackboard.AddEvent(
            Blackboard.TossContext.CreateBallMoveEvent(Board.Ball, GetBallHolder("goalie save").Cords, InTransitionType.None));
    }
}

/// <summary>A goal kick: the other side has put the ball over this goalkeeper's line.</summary>
public sealed class OutGoalieSaveStateExecute(ActionExecutionManager manager, BoardStateBlackboard<OutGoalieSaveEvent> blackboard)
    : GoalkeeperBallExecute<OutGoalieSaveEvent>(manager, blackboard)
{
    protected override void Apply()
    {
        Board.ChangeState(MatchState.GoalieSave);
        SetPossession(OtherSide, AthleteRole.Goalkeeper);
    }
}
