using System.Text;
using Client.Core.Records;
using Client.Match.Setup;
using Engine.Board;
using Engine.Board.Configs;
using Server.Matches;
using Server.Tables;

namespace Sixaside.Samples;

/// <summary>Matches on the very data that the game ships: the rules as the local server sends them, the athletes from its table.</summary>
public static class ShippedMatches
{
    public const float Seconds = 90;

    public static string ContentFolder { get; } = Path.Combine(AppContext.BaseDirectory, "content");

    public static ConfigSuite ReadConfig() => ReadConfig(Encoding.UTF8.GetString(
        MatchSettings.Read(ContentFolder, TableFile.Read<SkillTable>(ContentFolder, "ActionCardsData.json")).Utf8.Span));

    /// <param name="settings">The record with the rules, as a server sends it.</param>
    public static ConfigSuite ReadConfig(string settings)
    {
        const BoardSizes Size = BoardSizes.Size56X27;

        var record = new ServerMatchConfigRecord();
        new NewSoftJsonSerializer().Populate(settings, record);
        record.BuildConfigs();

        var routes = new BoardConfigsRoutes(Size);
        return new ConfigSuite(
            Size,
            ConfigReader.ReadPresets(routes.DefaultBoardPreset, ReadText(routes.DefaultBoardPreset), record.BotsConfig!),
            ConfigReader.ReadFormations(routes.DefaultBoardFormation, ReadText(routes.DefaultBoardFormation)),
            record.RangesConfig!,
            record.ActionsConfig!,
            record.BotsConfig!);
    }

    public static AthleteTable ReadAthletes() => TableFile.Read<AthleteTable>(ContentFolder, "AthletesCatalog.json");

    /// <summary>The six first athletes of a new player against the same six. Every second seed lets the away side kick off.</summary>
    public static BoardData MakeBoard(ConfigSuite config, AthleteTable athletes, int seed, Side home, Side away)
    {
        var kickOffSide = seed % 2 == 0 ? AthleteTeamSide.Home : AthleteTeamSide.Away;
        var start = config.Presets(kickOffSide).Positions[BoardPositions.Start][0];
        var starters = athletes.Starters.Select(id => athletes[id]).ToList();
        var places = new Queue<Athlete>[4];
        var team = new List<AthleteData>();
        foreach (var sideName in Enum.GetValues<AthleteTeamSide>())
        {
            foreach (var role in Enum.GetValues<AthleteRole>())
            {
                places[(int)role] = new Queue<Athlete>(starters.Where(a => a.Role.ToString() == role.ToString()));
            }

            var side = sideName == AthleteTeamSide.Home ? home : away;
            team.AddRange(start.Athletes.Where(p => p.Side == sideName).Select(p => ToAthlete(places[(int)p.Role].Dequeue(), p, side)));
        }

        var cords = start.Ball!.Cords;
        var holder = team.Find(a => a.Cords == cords)!;
        return new BoardData(
            $"match-{seed}",
            config.Size,
            team,
            new BallData(cords, holder.Side, holder.Id),
            MatchState.KickOff,
            new BoardRngData(seed, 0),
            new BoardScoreData(),
            tossTickets: null,
            Seconds);
    }

    private static AthleteData ToAthlete(Athlete athlete, AthletePositionData place, Side side)
    {
        var a = athlete.Attributes * side.Strength;
        return new AthleteData(
            $"{place.Side}-{place.Role}-{place.RoleIndex}",
            athlete.Id,
            place.Side,
            place.Role,
            place.RoleIndex,
            side.Level,
            new AthleteTrainablesData(
                Whole(a.Accuracy), Whole(a.Power), Whole(a.Technique), Whole(a.Vision), Whole(a.Tactics),
                Whole(a.Strength), Whole(a.Instincts), Whole(a.Acceleration), Whole(a.Aggression), Whole(a.Agility)),
            place.Cords,
            place.LookAt,
            side.SkillLevel == 0 ? [] : [.. athlete.Skills.Select(id => new AthleteSkillData(id, side.SkillLevel))],
            buffs: null,
            cooldowns: null,
            staminaStatus: null,
            staminaData: null);
    }

    private static int Whole(double value) => (int)Math.Round(value);

    private static string ReadText(string name) => File.ReadAllText(Path.Combine(ContentFolder, "match", $"{name}.json"));
}

/// <param name="Strength">What all values of the side are multiplied by.</param>
/// <param name="Level">Decides how fast its bots react.</param>
/// <param name="SkillLevel">0 for a side without skills.</param>
public sealed record Side(double Strength = 1, int Level = 10, int SkillLevel = 0);
