namespace Engine.Board.Geometry;

/// <summary>
/// The distances on a board, by the rounded differences of columns and rows. It only saves the roots: each thread that writes an entry
/// writes the same number, so several matches can share it.
/// </summary>
public sealed class DistanceCache(int precision)
{
    private readonly int _scale = (int)Math.Pow(10, precision);
    private float[,] _cache = new float[0, 0];

    /// <summary>Makes room for a board. The distances between the middles of tiles are worked out at once.</summary>
    public void Init(SizeData size)
    {
        var (columns, rows) = ((size.Width * _scale) + 1, (size.Height * _scale) + 1);
        if (_cache.GetLength(0) == columns && _cache.GetLength(1) == rows)
        {
            return;
        }

        var cache = new float[columns, rows];
        for (var column = 0; column <= size.Width; column++)
        {
            for (var row = 1; row <= size.Height; row++)
            {
                cache[column * _scale, row * _scale] = Length(new Vector2(column, row));
            }
        }

        _cache = cache;
    }

    /// <summary>Halves go to the even digit.</summary>
    public Vector2 Round(Vector2 vector) => new((float)(Scale(vector.X) / _scale), (float)(Scale(vector.Y) / _scale));

    public float GetDistance(Vector2 from, Vector2 to)
    {
        var difference = to - from;
        var cache = _cache;
        var (column, row) = (Math.Abs(Scale(difference.X)), Math.Abs(Scale(difference.Y)));

        // Turned round, a point that is no number would find a place in the table.
        if (!(column < cache.GetLength(0) && row < cache.GetLength(1)))
        {
            return Length(Round(difference));
        }

        ref var known = ref cache[(int)column, (int)row];
        if (known == 0f)
        {
            known = Length(Round(difference));
        }

        return known;
    }

    public void ClearCache() => _cache = new float[0, 0];

    private static float Length(Vector2 difference) => MathF.Sqrt((difference.X * difference.X) + (difference.Y * difference.Y));

    private double Scale(float value) => Math.Round(value * (double)_scale);
}
