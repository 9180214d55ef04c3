using Newtonsoft.Json;

namespace Engine.Board;

public static class BoardExtensions
{
    /// <summary>A deep copy. Its clock begins anew with the next reading; before any sprint it needs <see cref="BoardData.Init"/>.</summary>
    public static BoardData Clone(this BoardData boardData) =>
        JsonConvert.DeserializeObject<BoardData>(JsonConvert.SerializeObject(boardData))!;
}
