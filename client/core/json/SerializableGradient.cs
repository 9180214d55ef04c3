/*
 * Holds a gradient read from JSON and computes its colour at a given time. Evaluate looks up
 * colour and opacity separately through the shared At, so the two lists may differ in length and
 * times. At relies on each list being sorted by time and does not sort it.
 */
using Newtonsoft.Json;
using Scene;

namespace Client.Core.Json;

public enum GradientMode
{
    Blend = 0,

    /// <summary>Each colour up to its own time, without a transition.</summary>
    Fixed = 1,

    PerceptualBlend = 2,
}

/// <summary>Colours and opacities along a way from 0 to 1, each list in the order of its times.</summary>
public sealed class SerializableGradient
{
    [JsonProperty("colorKeys", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<SerializableGradientColorKey> ColorKeys { get; private set; } = [];

    [JsonProperty("alphaKeys", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<SerializableGradientAlphaKey> AlphaKeys { get; private set; } = [];

    [JsonProperty("mode")]
    public GradientMode Mode { get; private set; }

    public Color Evaluate(float time)
    {
        var color = At(ColorKeys, key => key.Time, time, Color.White, (from, to, part) => Color.Lerp(from.Color, to.Color, part));
        return color.WithAlpha(At(AlphaKeys, key => key.Time, time, 1f, (from, to, part) => float.Lerp(from.Alpha, to.Alpha, part)));
    }

    private TValue At<TKey, TValue>(
        List<TKey> keys, Func<TKey, float> timeOf, float time, TValue none, Func<TKey, TKey, float, TValue> blend)
    {
        if (keys.Count == 0)
        {
            return none;
        }

        // The first key at or after the time ends the span. With keys at 0.2 and 0.6, time 0.3
        // gives next 1 and a part of 0.25; times 0.1 and 0.9 give next 0 and -1, and each takes
        // its nearest key alone.
        var next = keys.FindIndex(key => timeOf(key) >= time);
        var to = keys[next < 0 ? ^1 : next];
        // Fixed starts and ends on the same key, so the length is 0 and the part 1; the other two
        // modes share one path.
        var from = next > 0 && Mode != GradientMode.Fixed ? keys[next - 1] : to;
        var length = timeOf(to) - timeOf(from);
        return blend(from, to, length > 0f ? (time - timeOf(from)) / length : 1f);
    }
}

public sealed record SerializableGradientColorKey(
    [property: JsonProperty("color"), JsonConverter(typeof(ColorJsonConverter))] Color Color,
    [property: JsonProperty("time")] float Time);

public sealed record SerializableGradientAlphaKey(
    [property: JsonProperty("alpha")] float Alpha,
    [property: JsonProperty("time")] float Time);
