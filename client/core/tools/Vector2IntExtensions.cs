using System.Numerics;

namespace Client.Core.Tools;

public static class Vector2IntExtensions
{
    /// <summary>The tile that holds a point: the fraction is dropped.</summary>
    public static Vector2Int ToVector2Int(this Vector2 point) => new((int)point.X, (int)point.Y);

    public static Vector2 ToVector2(this Vector2Int tile) => new(tile.X, tile.Y);

    /// <summary>The same for the engine, which counts in fractions of a tile.</summary>
    public static Vector2 ToNumericCoordinate(this Vector2Int tile) => tile.ToVector2();

    /// <summary>Whether the tiles touch by a side or a corner. No tile is its own neighbour.</summary>
    public static bool IsNeighbour(this Vector2Int tile, Vector2Int other) => tile.DistanceAbs(other) == 1;

    /// <summary>In steps, a diagonal one counting as one.</summary>
    public static int DistanceAbs(this Vector2Int tile, Vector2Int other) =>
        Math.Max(Math.Abs(tile.X - other.X), Math.Abs(tile.Y - other.Y));
}
