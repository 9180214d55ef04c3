using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>A boost or a penalty. It fades from its full factor to nothing, one step for each whole second of the clock.</summary>
public sealed class AthleteBuffData(
    AthleteBuffType type,
    [JsonProperty("factor")] float buffFactor,
    [JsonProperty("start-at")] float startAt,
    [JsonProperty("ends-at")] float endAt)
    : AthleteCooldown(startAt, endAt)
{
    [JsonProperty("factor")]
    public float BuffFactor { get; } = buffFactor;

    [JsonProperty("type")]
    public AthleteBuffType Type { get; } = type;

    /// <summary>The factor in this second; 1 in a second that the buff does not cover.</summary>
    public float GetBuffFactor(float timeLeft)
    {
        var duration = StartAt - EndAt;
        var second = (int)StartAt - (int)timeLeft;
        return second < 0 || second > duration ? 1
            : second == 0 ? BuffFactor
            : BuffFactor - (BuffFactor / duration * second);
    }
}

/// <summary>All buffs of an athlete taken together.</summary>
public sealed record AthleteBuffState(string AthleteId, float Buff, float Duration);
