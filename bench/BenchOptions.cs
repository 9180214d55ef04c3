using System.Globalization;

namespace Bench;

/// <summary>The rest of the command line: words, and values of "--name value".</summary>
public sealed class BenchOptions(IReadOnlyList<string> arguments)
{
    public IReadOnlyList<string> Arguments { get; } = arguments;

    public int Count(int usual) => Number("count", usual);

    public int Seed => Number("seed", 1);

    /// <summary>How many matches are played at a time.</summary>
    public ParallelOptions Threads => new() { MaxDegreeOfParallelism = Number("threads", 4) };

    /// <summary>The words that belong to no "--name".</summary>
    public IReadOnlyList<string> Words { get; } =
        [.. arguments.Where((word, i) => !IsName(word) && (i == 0 || !IsName(arguments[i - 1])))];

    public string? Text(string name)
    {
        for (var i = 0; i + 1 < Arguments.Count; i++)
        {
            if (Arguments[i] == $"--{name}")
            {
                return Arguments[i + 1];
            }
        }

        return null;
    }

    public int Number(string name, int usual) =>
        Text(name) is { } text ? int.Parse(text, NumberStyles.Integer, CultureInfo.InvariantCulture) : usual;

    private static bool IsName(string word) => word.StartsWith("--", StringComparison.Ordinal);
}
