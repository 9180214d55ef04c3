using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions;

/// <summary>A view of the board together with the chance and the memory of its match.</summary>
public abstract class BoardContextBlackboard(ConfigSuite config, BoardData board, TossContext tossContext) : BoardBlackboard(config, board)
{
    public TossContext TossContext { get; } = tossContext;
}
