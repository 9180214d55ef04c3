/*
 * Prints one map for the words of the command line: a range, a formation, or how one athlete rates
 * the board at kick-off. Run picks the map by the first word. The heat and task maps need an
 * athlete's view of a fresh board, which View builds on demand, and ReadTask turns the typed
 * definition into a task.
 */
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots;
using Engine.Bots.Heatmaps;
using Engine.Bots.Parser;
using Engine.Bots.Tasks;
using Engine.Json;
using Newtonsoft.Json.Linq;

namespace Bench.Rules;

/// <summary>Shows the data of a match as a small map in text.</summary>
public sealed class MapMeasure : IMeasure
{
    public string Name => "map";

    public string Description =>
        "a map in text: range TYPE, formation STATE LINE, and what an athlete makes of the kick-off: heat TYPE, "
        + "task '{\"type\": \"pass\"}' as trees write it [--athlete Home-Striker-0]";

    public object? Run(BenchOptions options)
    {
        var config = ShippedMatches.ReadConfig();
        switch (options.Words)
        {
            // The patterns also fix the number of words, so "formation" with only one word after
            // it prints the description instead.
            case ["range", var type]:
                TextMap.Range(config, Parse<ActionRangeType>(type)).Print();
                break;
            case ["formation", var state, var line]:
                TextMap.Formation(config, Parse<FormationState>(state), Parse<FormationLine>(line)).Print();
                break;
            case ["heat", var type]:
                // Takes the enum's names as in code, case included, whereas the other types go by
                // their member values through Parse.
                TextMap.Heat(config, View().GetMap(Enum.Parse<HeatMapType>(type)) ?? throw new ArgumentException("There is no such map"))
                    .Print();
                break;
            case ["task", var definition]:
                TextMap.Heat(config, ReadTask(definition).GetStrategiesMap(View(), [])).Print();
                break;
            default:
                Console.WriteLine(Description);
                break;
        }

        return null;

        AthleteBlackboard View()
        {
            // The seed is fixed, so the same words start from the same board each time.
            var board = ShippedMatches.MakeBoard(config, ShippedMatches.ReadAthletes(), seed: 0, new Side(), new Side());
            board.Init(config);
            var teams = Enum.GetValues<AthleteTeamSide>().ToDictionary(side => side, side => new TeamSyncData(side));
            return new AthleteBlackboard(config, new TossContext(board.Rng), board, options.Text("athlete") ?? "Home-Striker-0", teams);
        }
    }

    private static BotTask ReadTask(string definition)
    {
        var task = JObject.Parse(definition);
        // The user need not type the kind of node. The task is then wrapped in a composite as the
        // root for the mapper, and Single throws unless exactly one task comes out.
        task["node"] = "task";
        var root = new BTreeCompositeData(BTreeCompositeType.Priority, [task.ToObject<BTreeNodeData>()!]);
        return BTreeMapper.Parse(root).Root.GetAllChildren().OfType<BotTask>().Single();
    }

    /// <summary>
    /// Text that matches no member value throws, and the message lists the values that exist.
    /// </summary>
    private static T Parse<T>(string text)
        where T : struct, Enum => EnumExtensions.FromMemberValue(typeof(T), text) is T value
        ? value
        : throw new ArgumentException($"{text} is none of {string.Join(", ", EnumExtensions.GetEnumMemberValues(typeof(T)).Keys)}");
}
