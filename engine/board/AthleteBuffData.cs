using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>A boost or a penalty. It fades from its full factor to nothing, one step for each whole second of the clock.</summary>
public sealed class AthleteBuffData : AthleteCooldown
{
    private readonly Dictionary<int, float> _factors = [];

    [JsonConstructor]
    public AthleteBuffData(
        AthleteBuffType type,
        [JsonProperty("factor")] float buffFactor,
        [JsonProperty("start-at")] float startAt,
        [JsonProperty("ends-at")] float endAt)
        : base(startAt, endAt)
    {
        Type = type;
        BuffFactor = buffFactor;

        var duration = startAt - endAt;
        var firstSecond = (int)startAt;
        var step = buffFactor / duration;
        for (var i = 0; i <= duration; i++)
        {
            _factors[firstSecond - i] = i == 0 ? buffFactor : buffFactor - (step * i);
        }
    }

    [JsonProperty("factor")]
    public float BuffFactor { get; }

    [JsonProperty("type")]
    public AthleteBuffType Type { get; }

    /// <summary>The factor in this second; 1 in a second that the buff does not cover.</summary>
    public float GetBuffFactor(float timeLeft) => _factors.TryGetValue((int)timeLeft, out var factor) ? factor : 1;
}

/// <summary>All buffs of an athlete taken together.</summary>
public sealed record AthleteBuffState(string AthleteId, float Buff, float Duration);
