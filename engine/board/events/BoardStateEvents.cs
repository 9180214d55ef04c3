using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>The match was interrupted. The class says by what.</summary>
public abstract class BoardStateEvent(MatchState state) : BoardEvent(BoardEventType.StateEvent)
{
    [JsonProperty]
    public MatchState State { get; } = state;
}

public abstract class BoardStateSideEvent(MatchState state, AthleteTeamSide side) : BoardStateEvent(state)
{
    [JsonProperty]
    public AthleteTeamSide Side { get; } = side;

    [JsonProperty]
    public AthleteTeamSide OtherSide => Side.Other();
}

public abstract class BoardStateSideCordEvent(MatchState state, AthleteTeamSide side, Vector2 cords) : BoardStateSideEvent(state, side)
{
    [JsonProperty]
    public Vector2 Cords { get; } = cords;
}

/// <summary>This side scored.</summary>
public sealed class GoalEvent(AthleteTeamSide side) : BoardStateSideEvent(MatchState.Goal, side);

/// <summary>This side's goalkeeper has the ball.</summary>
public sealed class GoalieSaveEvent(AthleteTeamSide side) : BoardStateSideEvent(MatchState.GoalieSave, side);

/// <summary>This side has put the ball over the other's goal line. The goalkeeper there takes it.</summary>
public sealed class OutGoalieSaveEvent(AthleteTeamSide side) : BoardStateSideEvent(MatchState.GoalieSave, side);

public sealed class OutEvent(AthleteTeamSide side, Vector2 cords) : BoardStateSideCordEvent(MatchState.Out, side, cords);

public sealed class CornerEvent(AthleteTeamSide side, Vector2 cords) : BoardStateSideCordEvent(MatchState.Out, side, cords);
