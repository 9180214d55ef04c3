using Client.Match.Setup;
using Engine.Board;
using Newtonsoft.Json.Linq;
using Server.Tables;

namespace Bench.Matches;

/// <summary>What both sides of a match bring along.</summary>
/// <param name="Seed">Of the engine's dice.</param>
/// <param name="Strength">The opponents' values against the home side's.</param>
/// <param name="HomeLevel">How fast the home side's bots decide; none leaves it as the server has it.</param>
/// <param name="AwayLevel">The same of the opponents.</param>
/// <param name="AwaySkills">How many opponents have a skill.</param>
public sealed record MatchTerms(int Seed, double Strength = 1, int? HomeLevel = 10, int AwayLevel = 10, int AwaySkills = 0)
{
    /// <summary>A match as players get it for that bet.</summary>
    public static MatchTerms ForUser(int seed, Bet bet) => new(seed, bet.Strength, HomeLevel: null, bet.OpponentLevel, bet.OpponentSkills);

    /// <summary>The first match of a new player, just as the server makes it.</summary>
    public static MatchTerms First(int seed) => new(seed) { IsFirst = true };

    /// <summary>Gives everybody a skill for the role instead.</summary>
    public Func<string, Random, AthleteSkillData[]>? DrawSkill { get; init; }

    private bool IsFirst { get; init; }

    /// <summary>
    /// Gives the board of the server's match these terms. The opponents get the values of their counterparts, so that a match is decided
    /// by play and not by the draw.
    /// </summary>
    public void Apply(IBoardProvider provider, IBoardSetter setter)
    {
        if (IsFirst)
        {
            return;
        }

        var board = JObject.FromObject(provider.Board!);
        board["rng"] = new JObject { ["seed"] = Seed, ["index"] = 0 };
        board["toss-tickets"] = new JArray();
        var athletes = board["athletes"]!.Children<JObject>().ToList();
        var home = athletes.Where(athlete => IsHome(athlete)).ToDictionary(PlaceOf);
        var skilled = AwaySkills;
        foreach (var athlete in athletes)
        {
            if (IsHome(athlete))
            {
                athlete["level"] = HomeLevel ?? athlete["level"];
                athlete["skills"] = HomeLevel is null || AwaySkills > 0 ? athlete["skills"] : new JArray();
                continue;
            }

            athlete["level"] = AwayLevel;
            var counterpart = home[PlaceOf(athlete)];
            athlete["trainables"] = new JObject(((JObject)counterpart["trainables"]!).Properties().Select(
                value => new JProperty(value.Name, (int)Math.Round((double)value.Value * Strength))));
            athlete["skills"] = counterpart["skills"] is JArray { Count: > 0 } skills && skilled-- > 0 ? skills.DeepClone() : new JArray();
        }

        if (DrawSkill is { } draw)
        {
            var random = new Random(Seed);
            athletes.ForEach(athlete => athlete["skills"] = JArray.FromObject(draw((string)athlete["role"]!, random)));
        }

        setter.SetBoardData(board);
    }

    private static bool IsHome(JObject athlete) => string.Equals((string?)athlete["side"], "home", StringComparison.OrdinalIgnoreCase);

    private static (string?, int) PlaceOf(JObject athlete) => ((string?)athlete["role"], (int)athlete["roleIndex"]!);
}
