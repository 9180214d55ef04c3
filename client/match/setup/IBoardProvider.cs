using Engine.Board;
using Engine.Board.Configs;
using Newtonsoft.Json.Linq;

namespace Client.Match.Setup;

/// <summary>Where the match engine's board and configuration come from.</summary>
public interface IBoardProvider
{
    /// <summary>The board of the current or the last match.</summary>
    BoardData? Board { get; }

    /// <summary>None as long as the server has not sent its settings.</summary>
    Task<ConfigSuite?> GetConfigSuite(BoardSizes size);

    Task<BoardData?> GetBoard();
}

public interface IBoardSetter
{
    void SetBoardData(JObject board);

    Task LoadStaticConfig();
}
