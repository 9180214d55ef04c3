/*
 * Turns a JSON object into the class of AthleteActionData that fits its "type". Read takes the
 * fields common to all kinds, then picks the class, and local functions fetch what that class
 * needs besides. Formulas pass through Bounded on the way, so one that is too long or too deep
 * stops the reading with an exception.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Configs;

public sealed class AthleteActionDataConverter : DataJsonConverter<AthleteActionData>
{
    // Formulas come from a server. A parser goes one call deeper with each bracket, and no score needs more than this.
    private const int LongestFormula = 500;
    private const int DeepestFormula = 20;

    protected override AthleteActionData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", ActionDataType.Simple);
        var id = GetRequired<string>(source, serializer, "id");
        var executeType = GetEnum(source, "execute-type", AthleteActionType.Hold);
        var name = GetData<string?>(source, serializer, "name") ?? string.Empty;

        // The local functions run only in the chosen arm, so a formula on a Simple entry is
        // neither read nor checked. Simple gives an OutcomesActionData, since it has levels too.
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
        string Formula() => Bounded(GetRequired<string>(source, serializer, "formula"));
        List<OutcomeActionLevelData> Levels() => GetFilled<OutcomeActionLevelData>(source, serializer, "levels");
        Dictionary<string, float>? Factors() => GetNullableData<Dictionary<string, float>>(source, serializer, "factors");
    }

    private static string Bounded(string formula)
    {
        var depth = 0;
        var deepest = 0;
        foreach (var character in formula)
        {
            depth += character == '(' ? 1 : character == ')' ? -1 : 0;
            // The peak is kept apart because depth falls again with each closing bracket: "(a +
            // (b)) * (c)" ends at 0 but reaches 2.
            deepest = Math.Max(deepest, depth);
        }

        // Both limits are inclusive: 500 characters and 20 brackets still pass.
        return formula.Length <= LongestFormula && deepest <= DeepestFormula
            ? formula
            : throw new InvalidOperationException(
                $"formula is longer than {LongestFormula} characters or deeper than {DeepestFormula} brackets.");
    }
}
