using System.Numerics;
using Client.Core.Tools;
using Scene.Rendering;

namespace Client.Match.Field;

/// <summary>The tiles of the board on the ground of the world.</summary>
public sealed class TileGrid
{
    private readonly Vector3 _first = PitchLayout.TileCentre(0, 0);

    public float Spacing { get; } = PitchLayout.TileCentre(1, 0).X - PitchLayout.TileCentre(0, 0).X;

    public Vector3 PositionOf(Vector2Int tile) => Contains(tile)
        ? PitchLayout.TileCentre(tile.X, tile.Y)
        : throw new KeyNotFoundException($"There is no tile {tile}.");

    /// <summary>The nearest tile; halfway between two it is the one with the smaller number.</summary>
    public Vector2Int ClosestTo(Vector3 position) => new(
        Round((position.X - _first.X) / Spacing, PitchLayout.Columns),
        Round((_first.Z - position.Z) / Spacing, PitchLayout.Rows));

    private static bool Contains(Vector2Int tile) =>
        tile is { X: >= 0 and < PitchLayout.Columns, Y: >= 0 and < PitchLayout.Rows };

    private static int Round(float value, int count) => Math.Clamp((int)MathF.Ceiling(value - 0.5f), 0, count - 1);
}
