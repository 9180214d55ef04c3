using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>The rules of one kind of stamina, by states of its level.</summary>
[JsonConverter(typeof(AthleteStaminaDataConvertor))]
public abstract class AthleteStaminaData(AthleteStaminaType type, float initial, List<AthleteStaminaState> states)
{
    [JsonProperty("initial")]
    public float Initial { get; } = initial;

    /// <summary>From the emptiest to the fullest.</summary>
    [JsonProperty("states")]
    public List<AthleteStaminaState> States { get; } = [.. states.OrderBy(s => s.UpTo)];

    [JsonProperty("type")]
    public AthleteStaminaType Type { get; } = type;
}

/// <summary>Sprinting drains it, time refills it.</summary>
public sealed class AthleteLimitedStaminaData(
    AthleteStaminaType type,
    float initial,
    float recoveryPerSecond,
    float reducePerSecond,
    List<AthleteStaminaState> states)
    : AthleteStaminaData(type, initial, states)
{
    [JsonProperty("recover-per-sec")]
    public float RecoveryPerSecond { get; } = recoveryPerSecond;

    [JsonProperty("reduce-per-sec")]
    public float ReducePerSecond { get; } = reducePerSecond;
}

[method: JsonConstructor]
public sealed class AthleteStaminaState(
    [JsonProperty("upto")] float upTo,
    [JsonProperty("recover-cooldown")] float recoverCooldown,
    [JsonProperty("buff-factor")] float buffFactor,
    [JsonProperty("gestures")] List<AthleteGestureType>? gestures)
{
    /// <summary>By what share the athlete's scores rise in this state; negative when they fall.</summary>
    [JsonProperty("buff-factor")]
    public float BuffFactor { get; } = buffFactor;

    [JsonProperty("gestures")]
    public List<AthleteGestureType> Gestures { get; } = gestures ?? [];

    /// <summary>Seconds without recovery after falling out of this state.</summary>
    [JsonProperty("recover-cooldown")]
    public float RecoverCooldown { get; } = recoverCooldown;

    /// <summary>The highest level that belongs to this state.</summary>
    [JsonProperty("upto")]
    public float UpTo { get; } = upTo;
}

[JsonConverter(typeof(AthleteSkillStaminaDataConvertor))]
public abstract class AthleteSkillStaminaData(AthleteStaminaType type)
{
    [JsonProperty("type")]
    public AthleteStaminaType Type { get; } = type;
}

/// <summary>A skill that fires by itself once its owner has kept the ball for some seconds.</summary>
public sealed class AthleteMomentumSkillData(AthleteStaminaType type, float duration) : AthleteSkillStaminaData(type)
{
    [JsonProperty("duration")]
    public float Duration { get; } = duration;
}
