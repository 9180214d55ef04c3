using Engine.Bots.Heatmaps;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>One sector of a range: factors by distance, from one tile on. Beyond the last there is nothing.</summary>
public sealed class FactorsVectorData(List<float> factors, int fromAngle, int toAngle)
{
    [JsonProperty("factors", Required = Required.Always)]
    public List<float> Factors { get; } = factors;

    [JsonProperty("fromAngle", Required = Required.Always)]
    public int FromAngle { get; } = fromAngle;

    /// <summary>Included. Smaller than the first angle when the sector reaches over 359.</summary>
    [JsonProperty("toAngle", Required = Required.Always)]
    public int ToAngle { get; } = toAngle;

    public int Coverage() => ToAngle < FromAngle ? ToAngle - FromAngle + 360 : ToAngle - FromAngle;
}

/// <summary>The reach of a sector in tiles.</summary>
public sealed record ActionAngleRangeData(int Min, int Max);

/// <summary>How well an athlete can do something at each tile around it, by direction and distance.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class ActionRangeData(List<FactorsVectorData> ranges, int worldRotation, float center)
{
    private Dictionary<int, HeatMap>? _cachedHeatMaps;
    private bool? _isIsotropic;

    /// <summary>Data is always written for an athlete who looks up the board.</summary>
    [JsonConstructor]
    public ActionRangeData(List<FactorsVectorData> ranges, float center)
        : this(ranges, worldRotation: 0, center)
    {
    }

    /// <summary>The factor of the athlete's own tile.</summary>
    [JsonProperty("center")]
    public float Center { get; } = center;

    [JsonProperty("ranges", Required = Required.Always)]
    public List<FactorsVectorData> Ranges { get; } = ranges;

    /// <summary>The world angle towards which the range is turned.</summary>
    public int WorldRotation { get; } = worldRotation;

    public float CartesianRotation { get; } = 90 - worldRotation;

    public ActionRangeData Rotate(int angle) => new(Ranges, angle, Center);

    /// <summary>The range as a map of steps, turned to a facing. It is kept and shared: it must not be changed.</summary>
    public HeatMap RotatedHeatMap(int worldAngle)
    {
        _cachedHeatMaps ??= [];
        // Most ranges reach equally far in all directions: one map serves every facing.
        _isIsotropic ??= Ranges.TrueForAll(r => r.Factors.SequenceEqual(Ranges[0].Factors));
        var angle = _isIsotropic.Value ? 0 : worldAngle;
        if (!_cachedHeatMaps.TryGetValue(angle, out var map))
        {
            map = ActionRangeHeatMapFactory.Create(Rotate(angle));
            _cachedHeatMaps[angle] = map;
        }

        return map;
    }

    public FactorsVectorData? GetWorldAngleRange(float worldAngle)
    {
        foreach (var range in Ranges)
        {
            if (WithInAngles(range, worldAngle))
            {
                return range;
            }
        }

        return null;
    }

    public float GetFactor(Vector2 from, Vector2 to) => GetFactor(to - from);

    public float GetFactor(Vector2 v) =>
        v == Vector2.Zero ? Center : GetRangeFactor(v.ToWorldAngle(), (int)MathF.Floor(Vector2.Zero.DistanceTo(v)));

    /// <summary>The target itself, or the last tile within reach on the way to it.</summary>
    public Vector2 GetInside(Vector2 pivot, Vector2 target)
    {
        if (target == pivot)
        {
            return target;
        }

        var difference = target - pivot;
        var angle = difference.ToWorldAngle() - WorldRotation;
        var range = GetWorldAngleRange(angle) ?? throw new InvalidOperationException($"Range factors don't cover angle {angle}");

        return (int)pivot.DistanceTo(target) <= range.Factors.Count
            ? target
            : (pivot + difference.Normalize(range.Factors.Count)).Round();
    }

    public int GetMaxRadius() => Ranges.Count == 0 ? 1 : Ranges.Max(r => r.Factors.Count);

    public ActionAngleRangeData GetRangeRadius(int angle)
    {
        var factors = GetWorldAngleRange(angle)?.Factors
            ?? throw new InvalidOperationException($"Range factors doesnt cover angle {angle}");
        return new ActionAngleRangeData(factors.FindIndex(f => f > 0) + 1, factors.Count);
    }

    public static bool WithInAngles(FactorsVectorData range, float angle)
    {
        var normalized = (angle + 360) % 360;
        return range.ToAngle < range.FromAngle
            ? normalized >= range.FromAngle || normalized <= range.ToAngle
            : range.FromAngle <= normalized && normalized <= range.ToAngle;
    }

    /// <summary>The factor at a distance in whole tiles, in a direction of the board.</summary>
    public float GetRangeFactor(int worldAngle, int length)
    {
        var factors = GetWorldAngleRange(worldAngle - WorldRotation)?.Factors
            ?? throw new ArgumentException($"Can't find range for angle {worldAngle}");

        return length switch
        {
            < 0 => throw new ArgumentException($"Length can't be negative {length}"),
            0 => Center,
            _ => length > factors.Count ? 0 : factors[length - 1],
        };
    }
}
