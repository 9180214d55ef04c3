using System.Globalization;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>A rectangle of whole tiles that includes both corners. They may be given in any order and with fractions.</summary>
public sealed class AreaData
{
    [JsonConstructor]
    public AreaData(Vector2 from, Vector2 to)
    {
        From = Vector2.Min(from, to).Floor();
        To = Vector2.Max(from, to).Floor();
    }

    public AreaData(Vector2 center, int width, int height)
        : this(center - new Vector2(width * 0.5f, height * 0.5f), center + new Vector2(width * 0.5f, height * 0.5f))
    {
    }

    [JsonProperty("from", Required = Required.Always)]
    public Vector2 From { get; }

    [JsonProperty("to", Required = Required.Always)]
    public Vector2 To { get; }

    [JsonIgnore]
    public Vector2 Center => ((From + To) * 0.5f).Floor();

    [JsonIgnore]
    public Vector2 Top => new(Center.X, From.Y);

    [JsonIgnore]
    public Vector2 Bottom => new(Center.X, To.Y);

    [JsonIgnore]
    public float Radius => MathF.Max(MathF.Abs(To.X - From.X), MathF.Abs(To.Y - From.Y));

    [JsonIgnore]
    public int Width => (int)(To.X - From.X) + 1;

    [JsonIgnore]
    public int Height => (int)(To.Y - From.Y) + 1;

    [JsonIgnore]
    public List<Vector2> Cords => ToCords();

    /// <summary>Every tile, column by column.</summary>
    public List<Vector2> ToCords()
    {
        var cords = new List<Vector2>(Width * Height);
        for (var x = From.X; x <= To.X; x++)
        {
            for (var y = From.Y; y <= To.Y; y++)
            {
                cords.Add(new Vector2(x, y));
            }
        }

        return cords;
    }

    public bool IsInside(Vector2 cords) => cords.X.IsBetween(From.X, To.X) && cords.Y.IsBetween(From.Y, To.Y);

    /// <summary>The point itself, or the tile at which the way to it from the centre leaves the rectangle.</summary>
    public Vector2 GetInside(Vector2 cords)
    {
        if (IsInside(cords))
        {
            return cords;
        }

        var center = Center;
        var direction = (cords - center).Normalize(1);
        var length = MathF.Min(
            Reach(From.X - center.X, To.X - center.X, direction.X),
            Reach(From.Y - center.Y, To.Y - center.Y, direction.Y));

        return (center + (direction * length)).Clamp(this).Floor();

        static float Reach(float toMin, float toMax, float step) =>
            step == 0 ? float.MaxValue : MathF.Max(toMin / step, toMax / step);
    }

    /// <summary>The same rectangle as the other side sees it.</summary>
    public AreaData Mirror(Vector2 size) => new(size - To - Vector2.One, size - From - Vector2.One);

    public AreaData Extend(Vector2 point) => new(Vector2.Min(From, point), Vector2.Max(To, point));

    public AreaData Extend(AreaData other) => new(Vector2.Min(From, other.From), Vector2.Max(To, other.To));

    /// <summary>Whether they share a tile.</summary>
    public bool IsOverlap(AreaData other) =>
        To.Y >= other.From.Y && From.Y <= other.To.Y && To.X >= other.From.X && From.X <= other.To.X;

    /// <summary>The tile to which a point comes when the board turns around the centre.</summary>
    public Vector2 RotateAroundCenter(Vector2 cords, int angle)
    {
        var (way, turn) = (cords - Center, Vector2Extensions.LookAtCartesianAngle(angle));
        return (Center + new Vector2((turn.X * way.X) - (turn.Y * way.Y), (turn.Y * way.X) + (turn.X * way.Y))).Floor();
    }

    /// <summary>The same rectangle, moved by this way.</summary>
    public AreaData Offset(Vector2 center) => new(From + center, To + center);

    public override string ToString() =>
        string.Format(CultureInfo.InvariantCulture, "({0:G7},{1:G7},{2},{3})", Center.X, Center.Y, Width, Height);
}

public static class AreaDataExtension
{
    /// <summary>The smallest rectangle that holds all points.</summary>
    public static AreaData ToArea(this List<Vector2> points) => points is { Count: > 0 }
        ? new AreaData(points.Aggregate(Vector2.Min), points.Aggregate(Vector2.Max))
        : throw new ArgumentException("The points list cannot be null or empty.");

    /// <summary>Every tile, those in the middle too.</summary>
    public static List<Vector2> GetPerimeterCords(this AreaData area) => area.ToCords();
}
