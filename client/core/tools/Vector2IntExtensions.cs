using System.Numerics;

namespace Client.Core.Tools;

public static class Vector2IntExtensions
{
    /// <summary>The tile that holds a point: the fraction is dropped.</summary>
    public static Vector2Int ToVector2Int(this Vector2 point) => new((int)point.X, (int)point.Y);

    public static Vector2 ToVector2(this Vector2Int tile) => new(tile.X, tile.Y);
}
