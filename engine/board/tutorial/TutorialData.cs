using Engine.Bots.Parser;
using Newtonsoft.Json;

namespace Engine.Board.Tutorial;

/// <summary>
/// The script of the guided first match. It is played on directly, athletes and all: read the document anew for every run.
/// </summary>
public sealed class TutorialData(
    BoardData board,
    List<TutorialChapterData> chapters,
    Dictionary<string, BTreeCompositeData>? trees)
{
    [JsonProperty("chapters", Required = Required.Always)]
    public List<TutorialChapterData> Chapters { get; } = chapters;

    /// <summary>Trees that chapters give to athletes or buttons. Each must be complete in itself.</summary>
    [JsonProperty("trees")]
    public Dictionary<string, BTreeCompositeData> Trees { get; } = trees ?? [];

    [JsonProperty("board", Required = Required.Always)]
    public BoardData Board { get; private set; } = board;

    [JsonIgnore]
    public SizeData Size => Board.Size;

    /// <summary>Puts the board under a new clock that starts at this reading with the seconds left.</summary>
    public void ResetTime(float time) => Board = new BoardData(Board, time);
}
