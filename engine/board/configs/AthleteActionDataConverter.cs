using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

public sealed class AthleteActionDataConverter : DataJsonConverter<AthleteActionData>
{
    protected override AthleteActionData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", ActionDataType.Simple);
        var id = GetData<string>(source, serializer, "id");
        var executeType = GetEnum(source, "execute-type", AthleteActionType.Hold);
        var name = GetData<string>(source, serializer, "name");

        return type switch
        {
            ActionDataType.Simple => new OutcomesActionData(type, id, executeType, Levels(), name),
            ActionDataType.ChallengeInvoker =>
                new ChallengeInvokerActionData(type, id, executeType, ChallengeType(), Formula(), Levels(), Factors(), name),
            ActionDataType.ChallengeAttempt =>
                new ChallengeAttemptActionData(type, id, executeType, ChallengeType(), Formula(), Levels(), Factors(), name),
            ActionDataType.ChallengeResolver =>
                new ChallengeResolverActionData(type, id, executeType, ChallengeType(), Levels(), name),
            ActionDataType.Collision => new CollisionActionData(id, executeType, ChallengeType(), name),
            _ => throw new InvalidOperationException("Unknown ActionDataType"),
        };

        ChallengeActionType ChallengeType() => GetEnum(source, "challenge-type", ChallengeActionType.None);
        string Formula() => GetData<string>(source, serializer, "formula");
        List<OutcomeActionLevelData> Levels() => GetData<List<OutcomeActionLevelData>>(source, serializer, "levels");
        Dictionary<string, float>? Factors() => GetNullableData<Dictionary<string, float>>(source, serializer, "factors");
    }
}
