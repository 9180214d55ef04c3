using Newtonsoft.Json;

namespace Engine.Board;

public static class BoardExtensions
{
    /// <summary>A deep copy. Its clock stands at the seconds that are left; before any sprint it needs <see cref="BoardData.Init"/>.</summary>
    public static BoardData Clone(this BoardData boardData) =>
        JsonConvert.DeserializeObject<BoardData>(JsonConvert.SerializeObject(boardData))!;
}
