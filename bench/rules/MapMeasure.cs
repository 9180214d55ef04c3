using Engine.Board.Configs;
using Engine.Json;

namespace Bench.Rules;

/// <summary>Shows the data of a match as a small map in text.</summary>
public sealed class MapMeasure : IMeasure
{
    public string Name => "map";

    public string Description => "a map in text: range TYPE, formation STATE LINE, heat TYPE [--athlete Home-Striker-0]";

    public object? Run(BenchOptions options)
    {
        var config = ShippedMatches.ReadConfig();
        switch (options.Words)
        {
            case ["range", var type]:
                TextMap.Range(config, Parse<ActionRangeType>(type)).Print();
                break;
            case ["formation", var state, var line]:
                TextMap.Formation(config, Parse<FormationState>(state), Parse<FormationLine>(line)).Print();
                break;
            case ["heat", var type]:
                TextMap.Heat(config, type, options.Text("athlete") ?? "Home-Striker-0").Print();
                break;
            default:
                Console.WriteLine(Description);
                break;
        }

        return null;
    }

    private static T Parse<T>(string text)
        where T : struct, Enum => EnumExtensions.FromMemberValue(typeof(T), text) is T value
        ? value
        : throw new ArgumentException($"{text} is none of {string.Join(", ", EnumExtensions.GetMemberValues(typeof(T)).Keys)}");
}
