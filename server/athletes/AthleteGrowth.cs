using Server.Players;
using Server.Tables;

namespace Server.Athletes;

/// <summary>What an athlete's level does to the values in the table.</summary>
public static class AthleteGrowth
{
    public static Attributes Attributes(GameTables tables, OwnedAthlete owned) => Attributes(tables, owned.TemplateId, owned.Level);

    public static Attributes Attributes(GameTables tables, string templateId, int level) =>
        tables.Athletes[templateId].Attributes * (1 + (tables.Economy.AthleteLevels.Growth * (level - 1)));

    /// <summary>The values as the client shows them. The last five say what the others are good for on the pitch.</summary>
    public static object Shown(GameTables tables, string templateId, int level)
    {
        var values = Attributes(tables, templateId, level);
        return new
        {
            accuracy = values.Accuracy,
            power = values.Power,
            control = values.Technique,
            vision = values.Vision,
            tactics = values.Tactics,
            strength = values.Strength,
            instincts = values.Instincts,
            agility = values.Agility,
            shoot = (values.Accuracy + values.Power) / 2,
            pass = (values.Vision + values.Technique) / 2,
            dribble = (values.Agility + values.Technique) / 2,
            intercept = (values.Instincts + values.Tactics) / 2,
            tackle = (values.Strength + values.Aggression) / 2,
        };
    }
}
