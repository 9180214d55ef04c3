using System.Numerics;
using Scene.Rendering;

namespace Client.Core.Tools;

/// <summary>Tiles and the lines of the pitch.</summary>
public static class Vector2IntUtils
{
    // The outermost ring of tiles lies outside the lines.
    private const int LastX = PitchLayout.Columns - 2;
    private const int LastY = PitchLayout.Rows - 2;

    public static bool IsOut(this Vector2Int tile) => tile.X is < 1 or > LastX || tile.Y is < 1 or > LastY;

    /// <summary>A tile of the outermost ring moved inside the lines.</summary>
    public static Vector2Int NonOut(this Vector2Int tile) => new(Inside(tile.X, LastX), Inside(tile.Y, LastY));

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
