using Server.Players;
using Server.Tables;

namespace Server.Athletes;

/// <summary>What an athlete's level does to the values in the table.</summary>
public static class AthleteGrowth
{
    public static Attributes Attributes(GameTables tables, OwnedAthlete owned) => Attributes(tables, owned.TemplateId, owned.Level);

    public static Attributes Attributes(GameTables tables, string templateId, int level) =>
        tables.Athletes[templateId].Attributes * (1 + (tables.Economy.AthleteLevels.Growth * (level - 1)));
}
