using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>Where the match stands in its sequence of random numbers.</summary>
public sealed class BoardRngData(int seed, int index)
{
    [JsonProperty("seed")]
    public int Seed { get; } = seed;

    /// <summary>How many numbers have been drawn.</summary>
    [JsonProperty("index")]
    public int Index { get; set; } = index;

    public void NextRnd() => Index++;
}
