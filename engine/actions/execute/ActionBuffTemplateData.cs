/*
 * Describes the buffs that an action level can grant, with a sealed class for each supported kind,
 * and fixes the sign of their factor: boosts must be above zero, penalties below it. Each class
 * passes its own type to the base, so Type and class agree. That matters because
 * ActionBuffDataConverter chooses by type, while the generic ActionBuffsFactory chooses by class.
 */
using Engine.Board;
using Newtonsoft.Json;

namespace Engine.Actions.Execute;

/// <summary>A boost or penalty as the level of an action lists it. It fires at a collision of one of its triggers.</summary>
[JsonConverter(typeof(ActionBuffDataConverter))]
public abstract class ActionBuffTemplateData(
    AthleteBuffType type, IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
{
    [JsonProperty("type")]
    public AthleteBuffType Type { get; } = type;

    [JsonProperty("trigger")]
    public IReadOnlyList<AthleteActionType> Triggers { get; } = triggers;

    [JsonProperty("factor")]
    public float Factor { get; } = factor;

    /// <summary>Seconds of match time.</summary>
    [JsonProperty("duration")]
    public float Duration { get; } = duration;

    /// <summary>
    /// Runs while the arguments for the base constructor are evaluated, so a boost with a wrong
    /// sign never comes into being. 0.2 is returned as it is; 0, -0.2 and NaN throw.
    /// </summary>
    protected static float Positive(float factor) =>
        factor > 0 ? factor : throw new ArgumentException("Factor must be positive");
}

public sealed class BoostSelfBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
    : ActionBuffTemplateData(AthleteBuffType.BoostSelf, triggers, Positive(factor), duration);

public sealed class BoostTeammateBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
    : ActionBuffTemplateData(AthleteBuffType.BoostTeammate, triggers, Positive(factor), duration);

public sealed class BoostTeammatesBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration, float radius)
    : ActionBuffTemplateData(AthleteBuffType.BoostTeammates, triggers, Positive(factor), duration)
{
    [JsonProperty("radius")]
    public float Radius { get; } = radius;
}

/// <summary>
/// Checks the sign in one place for the penalties below, which hand over their factor unchecked.
/// -0.3 passes, 0 and 0.3 throw.
/// </summary>
public abstract class SmashBuffTemplate(
    AthleteBuffType type, IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
    : ActionBuffTemplateData(type, triggers, Negative(factor), duration)
{
    private static float Negative(float factor) =>
        factor < 0 ? factor : throw new ArgumentException("Factor must be negative");
}

public sealed class SmashTargetBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
    : SmashBuffTemplate(AthleteBuffType.SmashTarget, triggers, factor, duration);

public sealed class SmashOpponentBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration)
    : SmashBuffTemplate(AthleteBuffType.SmashOpponent, triggers, factor, duration);

public sealed class SmashOpponentsBuffTemplate(IReadOnlyList<AthleteActionType> triggers, float factor, float duration, float radius)
    : SmashBuffTemplate(AthleteBuffType.SmashOpponents, triggers, factor, duration)
{
    /// <summary>
    /// Inclusive: with a radius of 3, an opponent exactly 3 from the collision's ActionTo is still
    /// hit.
    /// </summary>
    [JsonProperty("radius")]
    public float Radius { get; } = radius;
}
