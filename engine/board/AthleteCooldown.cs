using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>A span of the match clock, which counts down: it starts at the higher number.</summary>
public class AthleteCooldown(
    [JsonProperty("start-at")] float startAt,
    [JsonProperty("ends-at")] float endAt)
{
    [JsonProperty("start-at")]
    public float StartAt { get; } = startAt;

    [JsonProperty("ends-at")]
    public float EndAt { get; } = endAt;

    public bool IsCompleted(float timeLeft) => timeLeft < EndAt;

    /// <summary>The share that remains, from 1 to 0.</summary>
    public float Progress(float timeLeft) => (EndAt - timeLeft) / (EndAt - StartAt);
}
