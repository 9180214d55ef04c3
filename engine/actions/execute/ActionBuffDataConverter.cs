/*
 * Builds the concrete buff template that a JSON object describes: it reads the shared fields
 * first, then chooses the class by type. The template constructors check the sign of the factor,
 * so a bad entry fails while it is being read.
 */
using Engine.Board;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Actions.Execute;

public sealed class ActionBuffDataConverter : DataJsonConverter<ActionBuffTemplateData>
{
    protected override ActionBuffTemplateData Read(JObject source, JsonSerializer serializer)
    {
        var triggers = GetEnumList<AthleteActionType>(source, serializer, "triggers", []);
        // The fallback of 0 passes neither sign check, being neither above nor below 0, so a buff
        // left with it is refused with an ArgumentException.
        var factor = GetData(source, serializer, "factor", 0f);
        var duration = GetData(source, serializer, "duration", 0);
        var type = GetEnum(source, "type", AthleteBuffType.Silenced);

        // Silenced, the fallback type, has no arm here and ends in the exception.
        return type switch
        {
            AthleteBuffType.BoostSelf => new BoostSelfBuffTemplate(triggers, factor, duration),
            AthleteBuffType.BoostTeammate => new BoostTeammateBuffTemplate(triggers, factor, duration),
            AthleteBuffType.BoostTeammates => new BoostTeammatesBuffTemplate(triggers, factor, duration, Radius()),
            AthleteBuffType.SmashTarget => new SmashTargetBuffTemplate(triggers, factor, duration),
            AthleteBuffType.SmashOpponent => new SmashOpponentBuffTemplate(triggers, factor, duration),
            AthleteBuffType.SmashOpponents => new SmashOpponentsBuffTemplate(triggers, factor, duration, Radius()),
            _ => throw new InvalidOperationException("Unknown AthleteBuffType"),
        };

        int Radius() => GetData(source, serializer, "radius", 0);
    }
}
