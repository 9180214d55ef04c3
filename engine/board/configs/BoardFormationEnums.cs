using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>How far the ball has come, seen from the own goal.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum FormationLine
{
    BackDefense = 0,
    CentralDefense = 1,
    ForwardDefense = 2,
    BackOffense = 3,
    CentralOffense = 4,
    ForwardOffense = 5,
}

[JsonConverter(typeof(WireEnumConverter))]
public enum FormationState
{
    Defense = 0,
    Offense = 1,
}

/// <summary>The occasions for which the presets place the athletes.</summary>
[JsonConverter(typeof(WireEnumConverter))]
public enum BoardPositions
{
    Start = 0,
    Goal = 1,
    GoalkeeperSave = 2,
    Penalty = 3,
}
