/*
 * Evaluates a curve of cubic pieces between neighbouring keys, each piece shaped by the values and
 * slopes at its two ends. The constructor sorts the keys by time and Evaluate relies on that
 * order; the factory methods, With and JSON reading all go through it.
 */
using Newtonsoft.Json;

namespace Scene.Animation;

/// <summary>A point of a curve, with its slopes to both sides.</summary>
public readonly record struct CurveKey(
    [property: JsonProperty("time")] float Time,
    [property: JsonProperty("value")] float Value,
    [property: JsonProperty("in")] float InSlope = 0f,
    [property: JsonProperty("out")] float OutSlope = 0f);

/// <summary>A drawn curve through keys. Before the first and behind the last key it keeps their values.</summary>
public sealed class Curve
{
    private readonly CurveKey[] _keys;

    /// <summary>
    /// Null counts as no keys. The sorted keys go into a new array, so later changes to the
    /// caller's array do not reach the curve.
    /// </summary>
    [JsonConstructor]
    public Curve([JsonProperty("keys")] params CurveKey[] keys) => _keys = [.. (keys ?? []).OrderBy(key => key.Time)];

    [JsonProperty("keys")]
    public IReadOnlyList<CurveKey> Keys => _keys;

    /// <summary>
    /// The time of the last key, not the span: keys at 1 and 3 give 3.
    /// </summary>
    [JsonIgnore]
    public float Duration => _keys.Length == 0 ? 0f : _keys[^1].Time;

    public static Curve Constant(float value) => new(new CurveKey(0f, value), new CurveKey(1f, value));

    public static Curve Linear(float from, float to) => Straight((0f, from), (1f, to));

    /// <summary>Flat at both ends.</summary>
    public static Curve Smooth(float from, float to) => new(new CurveKey(0f, from), new CurveKey(1f, to));

    /// <summary>Straight lines from point to point.</summary>
    public static Curve Straight(params (float Time, float Value)[] points)
    {
        // Points must come in order of time, no two neighbours at the same one, since Slope
        // divides by the gap.
        var keys = new CurveKey[points.Length];
        for (var i = 0; i < points.Length; i++)
        {
            // Equal slopes at both ends make the cubic a line: (0, 0) and (2, 4) give 2 on either
            // side.
            keys[i] = new CurveKey(points[i].Time, points[i].Value, i > 0 ? Slope(i - 1) : 0f, i < points.Length - 1 ? Slope(i) : 0f);
        }

        return new Curve(keys);

        float Slope(int from) => (points[from + 1].Value - points[from].Value) / (points[from + 1].Time - points[from].Time);
    }

    public float Evaluate(float time)
    {
        if (_keys.Length == 0)
        {
            return 0f;
        }

        if (time <= _keys[0].Time)
        {
            return _keys[0].Value;
        }

        for (var i = 1; i < _keys.Length; i++)
        {
            // Strictly less, so of two keys at one time the later counts from that moment, and
            // Between never divides by zero.
            if (time < _keys[i].Time)
            {
                return Between(_keys[i - 1], _keys[i], time);
            }
        }

        return _keys[^1].Value;
    }

    /// <summary>The same curve with one key changed.</summary>
    public Curve With(int index, CurveKey key)
    {
        // The constructor sorts again, so a key with a new time may end up at another index.
        var keys = _keys.ToArray();
        keys[index] = key;
        return new Curve(keys);
    }

    /// <summary>
    /// Slopes are per unit of time while t runs from 0 to 1, hence the factor length. With flat
    /// slopes from 0 to 1, t = 0.25 gives 0.15625.
    /// </summary>
    private static float Between(CurveKey from, CurveKey to, float time)
    {
        var length = to.Time - from.Time;
        var t = (time - from.Time) / length;
        var (t2, t3) = (t * t, t * t * t);
        return (((2f * t3) - (3f * t2) + 1f) * from.Value)
            + ((t3 - (2f * t2) + t) * length * from.OutSlope)
            + (((-2f * t3) + (3f * t2)) * to.Value)
            + ((t3 - t2) * length * to.InSlope);
    }
}
