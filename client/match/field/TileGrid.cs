using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Field;

/// <summary>The tiles of the board on the ground of the world, as the pitch has told their places: column by column, all equally far apart.</summary>
public sealed class TileGrid
{
    private static readonly Vector2Int None = new(-1, -1);

    private readonly Dictionary<Vector2Int, Vector3> _places = [];
    private Vector2Int _last = None;
    private Vector3 _first;

    public float Spacing { get; private set; }

    public void Add(Vector2Int tile, Vector3 place)
    {
        _places.Add(tile, place);
        _last = tile;
        switch (_places.Count)
        {
            case 1:
                _first = place;
                break;
            case 2:
                Spacing = Vector3.Distance(_first, place);
                break;
        }
    }

    public void Clear()
    {
        _places.Clear();
        (_last, Spacing) = (None, 0f);
    }

    public Vector3 PositionOf(Vector2Int tile) =>
        _places.TryGetValue(tile, out var place) ? place : throw new KeyNotFoundException($"There is no tile {tile}.");

    /// <summary>The nearest tile; halfway between two it is the one with the smaller number. Without a pitch it is none.</summary>
    public Vector2Int ClosestTo(Vector3 position) => _last == None ? None : new(
        Round((position.X - _first.X) / Spacing, _last.X),
        Round((_first.Z - position.Z) / Spacing, _last.Y));

    private static int Round(float value, int last) => Math.Clamp((int)MathF.Ceiling(value - 0.5f), 0, last);
}
