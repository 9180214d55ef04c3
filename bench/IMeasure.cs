namespace Bench;

/// <summary>Something that can be measured by name: dotnet run -c Release --project bench -- NAME [--count N] [--seed N]</summary>
public interface IMeasure
{
    string Name { get; }

    /// <summary>A line for the list of measures.</summary>
    string Description { get; }

    /// <summary>Prints what people read; returns what programs read. It becomes the last line, as one JSON object.</summary>
    object? Run(BenchOptions options);
}
