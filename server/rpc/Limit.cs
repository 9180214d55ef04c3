namespace Server.Rpc;

/// <summary>
/// How often something may happen for each key. Whoever has used that up gets it back bit by bit: nobody who shares the key with them has
/// to wait for the end of a day.
/// </summary>
public sealed class Limit(int most, TimeSpan time, TimeProvider clock)
{
    private readonly Dictionary<string, (double Count, DateTimeOffset At)> _used = [];
    private DateTimeOffset _tidied;

    /// <summary>Counts once more, unless that is too often.</summary>
    public bool Allows(string key)
    {
        if (IsReached(key))
        {
            return false;
        }

        Count(key);
        return true;
    }

    public void Count(string key)
    {
        Tidy();
        _used[key] = (UsedBy(key) + 1, clock.GetUtcNow());
    }

    /// <summary>Whether once more would be too often.</summary>
    public bool IsReached(string key) => UsedBy(key) > most - 1;

    private double UsedBy(string key)
    {
        var (count, at) = _used.GetValueOrDefault(key);
        return Math.Max(count - (TimeSince(at) / time * most), 0);
    }

    private void Tidy()
    {
        if (TimeSince(_tidied) >= time)
        {
            _tidied = clock.GetUtcNow();
            foreach (var key in _used.Keys.Where(key => UsedBy(key) == 0))
            {
                _used.Remove(key);
            }
        }
    }

    // A clock that was set back must not lock anybody out until it is as late again.
    private TimeSpan TimeSince(DateTimeOffset moment) => (clock.GetUtcNow() - moment).Duration();
}
