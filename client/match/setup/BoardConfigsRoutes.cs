using Engine.Board;

namespace Client.Match.Setup;

/// <summary>The names of a board size's data files.</summary>
public sealed class BoardConfigsRoutes(BoardSizes size)
{
    private readonly string _size = size.ToSizeString();

    public string DefaultBoardPreset => _size + "-board-presets";

    public string DefaultBoardFormation => _size + "-board-formations";
}
