using Engine.Actions.Execute;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

/// <summary>One level of an action: its reach, what it can lead to, and what it costs.</summary>
[JsonConverter(typeof(OutcomeActionLevelDataConverter))]
public sealed class OutcomeActionLevelData(
    ActionRangeType rangeType,
    List<BoardActionOutcomesData> success,
    List<ActionBuffTemplateData>? buffs,
    float? cooldown = null,
    float? factor = null,
    List<SpecialScoreFactorData>? specialFactors = null)
{
    [JsonProperty("buffs")]
    public List<ActionBuffTemplateData> Buffs { get; } = buffs ?? [];

    /// <summary>Seconds of match time before the next use.</summary>
    [JsonProperty("cooldown")]
    public float Cooldown { get; } = cooldown ?? 0;

    /// <summary>What the score is multiplied by. The data gives the surplus over 1.</summary>
    [JsonProperty("factor")]
    public float Factor { get; } = 1 + (factor ?? 0);

    [JsonProperty("range-type")]
    public ActionRangeType RangeType { get; } = rangeType;

    [JsonProperty("special-factors")]
    public List<SpecialScoreFactorData> SpecialFactors { get; } = specialFactors ?? [];

    [JsonProperty("success")]
    public List<BoardActionOutcomesData> Success { get; } = success;
}

public sealed class BoardActionOutcomesData(BoardActionOutcomeType outcome, int? weight = null)
{
    [JsonProperty("outcome")]
    public BoardActionOutcomeType Outcome { get; } = outcome;

    [JsonProperty("weight")]
    public int Weight { get; } = weight ?? 1;
}

public sealed class SpecialScoreFactorData(
    SpecialScoreFactorType type,
    [JsonProperty("range-type")] ActionRangeType rangeType)
{
    [JsonProperty("range-type")]
    public ActionRangeType RangeType { get; } = rangeType;

    [JsonProperty("type")]
    public SpecialScoreFactorType Type { get; } = type;
}

public sealed class OutcomeActionLevelDataConverter : DataJsonConverter<OutcomeActionLevelData>
{
    protected override OutcomeActionLevelData Read(JObject source, JsonSerializer serializer) => new(
        GetEnum(source, "range-type", ActionRangeType.Hold),
        GetFilled<BoardActionOutcomesData>(source, serializer, "success"),
        GetData<List<ActionBuffTemplateData>>(source, serializer, "buffs", []),
        GetData(source, serializer, "cooldown", 0f),
        GetData(source, serializer, "factor", 0f),
        GetData<List<SpecialScoreFactorData>>(source, serializer, "special-factors", []));
}
