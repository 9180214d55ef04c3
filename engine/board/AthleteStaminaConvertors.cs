/*
 * Builds the two families of stamina rules from JSON, with the "type" field deciding whether an
 * object is accepted. Each converter knows a single type and throws InvalidOperationException for
 * the others, so a further kind of stamina needs its own branch here before its data can load.
 */
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board;

public sealed class AthleteStaminaDataConvertor : DataJsonConverter<AthleteStaminaData>
{
    protected override AthleteStaminaData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", AthleteStaminaType.Sprint);
        if (type != AthleteStaminaType.Sprint)
        {
            throw new InvalidOperationException("Unknown AthleteStaminaType");
        }

        // The states may be listed in any order, since the base constructor sorts them by UpTo.
        return new AthleteLimitedStaminaData(
            type,
            GetData(source, serializer, "initial", 0f),
            GetData(source, serializer, "recover-per-sec", 0f),
            GetData(source, serializer, "reduce-per-sec", 0f),
            GetFilled<AthleteStaminaState>(source, serializer, "states"));
    }
}

public sealed class AthleteSkillStaminaDataConvertor : DataJsonConverter<AthleteSkillStaminaData>
{
    protected override AthleteSkillStaminaData Read(JObject source, JsonSerializer serializer)
    {
        var type = GetEnum(source, "type", AthleteStaminaType.Sprint);
        return type == AthleteStaminaType.Possession
            ? new AthleteMomentumSkillData(type, GetData(source, serializer, "duration", 0f))
            : throw new InvalidOperationException("Unknown AthleteStaminaType");
    }
}
