using System.Numerics;

namespace Client.Core.Tools;

public static class Vector2IntExtensions
{
    // The pitch has 56 by 27 tiles, and its outermost ring lies outside the lines.
    private const int LastX = 54;
    private const int LastY = 25;

    /// <summary>The tile that holds a point: the fraction is dropped.</summary>
    public static Vector2Int ToVector2Int(this Vector2 point) => new((int)point.X, (int)point.Y);

    public static Vector2 ToVector2(this Vector2Int tile) => new(tile.X, tile.Y);

    public static bool IsOut(this Vector2Int tile) => tile.X is < 1 or > LastX || tile.Y is < 1 or > LastY;

    /// <summary>A tile of the outermost ring moved inside the lines.</summary>
    public static Vector2Int NonOut(this Vector2Int tile) => new(Inside(tile.X, LastX), Inside(tile.Y, LastY));

    /// <summary>Whether the tiles touch by a side or a corner. No tile is its own neighbour.</summary>
    public static bool IsNeighbour(this Vector2Int tile, Vector2Int other) => tile.DistanceAbs(other) == 1;

    /// <summary>In steps, a diagonal one counting as one.</summary>
    public static int DistanceAbs(this Vector2Int tile, Vector2Int other) =>
        Math.Max(Math.Abs(tile.X - other.X), Math.Abs(tile.Y - other.Y));

    /// <summary>How far a location lies from the endless line through two tiles.</summary>
    public static float ProjectionDistance(Vector2Int from, Vector2Int to, Vector2Int location)
    {
        var start = from.ToVector2();
        var line = to.ToVector2() - start;
        var offset = location.ToVector2() - start;
        return line == Vector2.Zero
            ? offset.Length()
            : (offset - (line * Vector2.Dot(offset, line) / line.LengthSquared())).Length();
    }

    private static int Inside(int value, int last) => value == 0 ? 1 : value == last + 1 ? last : value;
}
