namespace Server.Players;

/// <summary>
/// What lasts for a while and then starts afresh: missions, tournaments and seasons. The one before is kept: when a clock that was wrong
/// has ended it, it comes back and goes on. One in which nothing has happened makes way for one in which something has: the clock may be
/// wrong several times.
/// </summary>
internal static class Rounds
{
    /// <summary>Answers the round of now, and the one that it has followed.</summary>
    /// <param name="current">The round until now, if there was one.</param>
    /// <param name="last">The one before.</param>
    /// <param name="isOn">Whether a round is under way now.</param>
    /// <param name="isEmpty">Whether nothing has happened in a round.</param>
    /// <param name="end">Puts away what a round has left.</param>
    /// <param name="resume">Takes that back. It may answer null: then the round has been lived through.</param>
    /// <param name="begin">Makes a new round.</param>
    public static (T Current, T? Last) Turn<T>(
        T? current, T? last, Func<T, bool> isOn, Func<T, bool> isEmpty, Action<T> end, Func<T, T?> resume, Func<T> begin)
        where T : class
    {
        if (current is not null && isOn(current))
        {
            return (current, last);
        }

        if (current is not null)
        {
            end(current);
        }

        if (last is not null && isOn(last) && resume(last) is { } resumed)
        {
            return (resumed, current);
        }

        var isLastWorthMore = last is not null && !isEmpty(last) && (current is null || isEmpty(current));
        return (begin(), isLastWorthMore ? last : current);
    }
}
