using Engine.Board.Configs;

namespace Bench.Rules;

/// <summary>Plays matches by the rules alone, without the client, several at a time.</summary>
public static class RuleMatches
{
    /// <param name="options">How many are played at a time.</param>
    /// <param name="count">How many there are.</param>
    /// <param name="play">Plays the match of this number, and tells what is wanted of it.</param>
    public static T[] Play<T>(BenchOptions options, int count, Func<ConfigSuite, int, T> play)
    {
        var results = new T[count];
        var workers = options.Threads.MaxDegreeOfParallelism;
        Parallel.For(0, workers, options.Threads, worker =>
        {
            // A configuration keeps the maps of its ranges, so each worker has its own.
            var config = ShippedMatches.ReadConfig();
            for (var i = worker; i < count; i += workers)
            {
                results[i] = play(config, i);
            }
        });
        return results;
    }
}
