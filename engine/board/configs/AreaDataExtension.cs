/*
 * Builds the smallest rectangle around a list of points, throwing if there are none, and lists a
 * rectangle's tiles, inner ones included.
 */
namespace Engine.Board.Configs;

public static class AreaDataExtension
{
    /// <summary>The smallest rectangle that holds all points.</summary>
    public static AreaData ToArea(this List<Vector2> points) => points is { Count: > 0 }
        ? new AreaData(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max))
        : throw new ArgumentException("The points list cannot be null or empty.", nameof(points));

    public static List<Vector2> GetPerimeterCords(this AreaData area) => area.ToCords();
}
