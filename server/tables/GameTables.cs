namespace Server.Tables;

/// <summary>The tables of content/game, read once.</summary>
public sealed class GameTables(string contentFolder)
{
    public AthleteTable Athletes { get; } = TableFile.Read<AthleteTable>(contentFolder, "AthletesCatalog.json");

    public SkillTable Skills { get; } = TableFile.Read<SkillTable>(contentFolder, "ActionCardsData.json");

    public EconomyTable Economy { get; } = TableFile.Read<EconomyTable>(contentFolder, "economy.json");

    public RankTable Ranks { get; } = TableFile.Read<RankTable>(contentFolder, "ranks.json");

    public MissionTable Missions { get; } = TableFile.Read<MissionTable>(contentFolder, "missions.json");

    public TournamentTable Tournaments { get; } = TableFile.Read<TournamentTable>(contentFolder, "tournaments.json");

    public SeasonTable Season { get; } = TableFile.Read<SeasonTable>(contentFolder, "season.json");

    public ShopTable Shop { get; } = TableFile.Read<ShopTable>(contentFolder, "shop.json");

    public TeamTable Teams { get; } = TableFile.Read<TeamTable>(contentFolder, "teams.json");

    public LessonTable Lessons { get; } = TableFile.Read<LessonTable>(contentFolder, "lessons.json");
}
