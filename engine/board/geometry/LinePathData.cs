namespace Engine.Board.Geometry;

/// <summary>The tiles that a straight line crosses, from its start to its end.</summary>
public sealed class LinePathData(Vector2 from, Vector2 to)
{
    public Vector2 First { get; } = from;

    public Vector2 Last { get; } = to;

    public List<Vector2> Path { get; } = GetLinePath(from, to);

    public static List<Vector2> GetLinePath(Vector2 from, Vector2 to)
    {
        var path = new List<Vector2>();
        AddLinePath(from, to, path);
        return path;
    }

    /// <summary>A short line across the way from the start to the target, through the target or a point that lies beyond it.</summary>
    /// <param name="start">Where the way begins.</param>
    /// <param name="target">Where it leads.</param>
    /// <param name="baseLength">How long the line is, in steps of about a tile.</param>
    /// <param name="depthOffset">How far beyond the target the line lies.</param>
    public static LinePathData GetPerpendicularBase(Vector2 start, Vector2 target, float baseLength, int depthOffset)
    {
        var ahead = (target - start).Normalize(1);
        var middle = target + (ahead * depthOffset);
        var aside = new Vector2(-ahead.Y, ahead.X);
        aside *= middle.DistanceTo((middle + new Vector2(0.5f, 0.5f) + aside).Floor());

        var (from, to) = (middle, middle);
        for (var step = 0; step < (int)(baseLength * 0.5f); step++)
        {
            from -= aside;
            to += aside;
        }

        return new LinePathData(from.Floor(), to.Floor());
    }

    /// <summary>Appends the line to a list that the caller reuses: bots walk thousands of lines a second.</summary>
    public static void AddLinePath(Vector2 from, Vector2 to, List<Vector2> path)
    {
        var start = from.Round();
        var end = to.Round();
        int x = (int)start.X, y = (int)start.Y, endX = (int)end.X, endY = (int)end.Y;
        int dx = Math.Abs(endX - x), dy = Math.Abs(endY - y);
        int stepX = x < endX ? 1 : -1, stepY = y < endY ? 1 : -1;
        var error = dx - dy;

        while (true)
        {
            path.Add(new Vector2(x, y));
            if (x == endX && y == endY)
            {
                return;
            }

            // Both comparisons are strict and use the same value: that decides which tiles a shallow line takes.
            var doubled = 2 * error;
            if (doubled > -dy)
            {
                error -= dy;
                x += stepX;
            }

            if (doubled < dx)
            {
                error += dx;
                y += stepY;
            }
        }
    }
}
