using System.Runtime.InteropServices;

namespace Server.Rpc;

/// <summary>How often something may happen for each key, until the time begins anew for all of them.</summary>
public sealed class Limit(int most, TimeSpan time, TimeProvider clock)
{
    private readonly Dictionary<string, int> _counts = [];
    private DateTimeOffset _end;

    /// <summary>Counts once more. False when that is too often.</summary>
    public bool Allows(string key) => Count(key) <= most;

    /// <summary>Once more. Answers how often that is.</summary>
    public int Count(string key) => ++CollectionsMarshal.GetValueRefOrAddDefault(CountsOfNow(), key, out _);

    /// <summary>Whether once more would be too often.</summary>
    public bool IsReached(string key) => CountsOfNow().GetValueOrDefault(key) >= most;

    private Dictionary<string, int> CountsOfNow()
    {
        var now = clock.GetUtcNow();
        if (now >= _end || _end > now + time)
        {
            _end = now + time;
            _counts.Clear();
        }

        return _counts;
    }
}
