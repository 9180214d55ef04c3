using System.Globalization;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>An entry of the actions catalogue.</summary>
[JsonConverter(typeof(AthleteActionDataConverter))]
public class AthleteActionData(string id, ActionDataType type, AthleteActionType executeType, string name)
{
    /// <summary>The kind of action that the engine carries out for this entry.</summary>
    [JsonProperty("execute-type")]
    public AthleteActionType ExecuteType { get; } = executeType;

    [JsonProperty("id")]
    public string Id { get; } = id;

    [JsonProperty("name")]
    public string Name { get; } = name;

    [JsonProperty("type")]
    public ActionDataType Type { get; } = type;

    public static string OverrideId(AthleteActionType type) => $"core:{type.GetMemberValue()}";

    /// <summary>The same entry, carried out as another kind of action.</summary>
    public virtual AthleteActionData OverrideType(AthleteActionType alternate) => new(OverrideId(alternate), Type, alternate, Name);
}

/// <summary>An action with levels. They count from 1.</summary>
public class OutcomesActionData(
    ActionDataType type, string id, AthleteActionType executeType, List<OutcomeActionLevelData> levels, string name)
    : AthleteActionData(id, type, executeType, name)
{
    [JsonProperty("levels")]
    public List<OutcomeActionLevelData> Levels { get; } = levels;

    public OutcomeActionLevelData Level(int level) => Levels[level - 1];

    public ActionRangeType RangeType(int level) => Level(level).RangeType;

    public override AthleteActionData OverrideType(AthleteActionType alternate) =>
        new OutcomesActionData(Type, OverrideId(alternate), alternate, Levels, Name);
}

public abstract class ChallengeActionData(
    ActionDataType type,
    string id,
    AthleteActionType executeType,
    ChallengeActionType challengeType,
    List<OutcomeActionLevelData> levels,
    string name)
    : OutcomesActionData(type, id, executeType, levels, name)
{
    [JsonProperty("challenge-type")]
    public ChallengeActionType ChallengeType { get; } = challengeType;
}

public sealed class ChallengeResolverActionData(
    ActionDataType type,
    string id,
    AthleteActionType executeType,
    ChallengeActionType challengeType,
    List<OutcomeActionLevelData> levels,
    string name)
    : ChallengeActionData(type, id, executeType, challengeType, levels, name)
{
    public override AthleteActionData OverrideType(AthleteActionType alternate) =>
        new ChallengeResolverActionData(Type, OverrideId(alternate), alternate, ChallengeType, Levels, Name);
}

/// <summary>An action whose success depends on how well the athlete does it.</summary>
public abstract class ScoreChallengeActionData(
    ActionDataType type,
    string id,
    AthleteActionType executeType,
    ChallengeActionType challengeType,
    string formula,
    List<OutcomeActionLevelData> levels,
    Dictionary<string, float>? factors,
    string name)
    : ChallengeActionData(type, id, executeType, challengeType, levels, name)
{
    /// <summary>What some athletes do better or worse than their attributes say, by template id.</summary>
    [JsonProperty("factors")]
    public Dictionary<string, float> Factors { get; } = factors ?? [];

    [JsonProperty("formula")]
    public string Formula { get; set; } = formula;

    public void AdjustFormula(string formula) => Formula = formula;

    public float TemplateFactor(string athleteTemplateId) => Factors.GetValueOrDefault(athleteTemplateId, 1);

    // No brackets: in "vision + power" the factors weigh the power alone. A formula that wants more brackets itself.
    public string FactorFormula(IEnumerable<float>? factors) => string.Format(
        CultureInfo.InvariantCulture, "{0} * {1:G7}", Formula, (factors ?? []).Aggregate(1f, (product, factor) => product * factor));
}

public sealed class ChallengeInvokerActionData(
    ActionDataType type,
    string id,
    AthleteActionType executeType,
    ChallengeActionType challengeType,
    string formula,
    List<OutcomeActionLevelData> levels,
    Dictionary<string, float>? factors,
    string name)
    : ScoreChallengeActionData(type, id, executeType, challengeType, formula, levels, factors, name)
{
    // Keeps its id: what it invokes is still known by it.
    public override AthleteActionData OverrideType(AthleteActionType alternate) =>
        new ChallengeInvokerActionData(Type, Id, alternate, ChallengeType, Formula, Levels, Factors, Name);
}

public sealed class ChallengeAttemptActionData(
    ActionDataType type,
    string id,
    AthleteActionType executeType,
    ChallengeActionType challengeType,
    string formula,
    List<OutcomeActionLevelData> levels,
    Dictionary<string, float>? factors,
    string name)
    : ScoreChallengeActionData(type, id, executeType, challengeType, formula, levels, factors, name)
{
    public override AthleteActionData OverrideType(AthleteActionType alternate) =>
        new ChallengeAttemptActionData(Type, OverrideId(alternate), alternate, ChallengeType, Formula, Levels, Factors, Name);
}

/// <summary>What happens when ball and athlete meet. It has no levels: its intent had them.</summary>
public sealed class CollisionActionData(string id, AthleteActionType executeType, ChallengeActionType challengeType, string name)
    : AthleteActionData(id, ActionDataType.Collision, executeType, name)
{
    [JsonProperty("challenge-type")]
    public ChallengeActionType ChallengeType { get; } = challengeType;

    public override AthleteActionData OverrideType(AthleteActionType alternate) =>
        new CollisionActionData(OverrideId(alternate), alternate, ChallengeType, Name);
}
