using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions;

/// <summary>The view of an action that the presentation reports as a contact with the ball.</summary>
public sealed class CollisionActionBlackboard<T>(ConfigSuite config, BoardData board, AthleteAction action)
    : ActionBlackboard<T>(config, board, action)
    where T : AthleteActionData;
