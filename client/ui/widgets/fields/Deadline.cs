namespace Client.Ui.Widgets.Fields;

/// <summary>
/// The end of something on a screen. Whoever hears of it asks the server what comes next. That may not answer, or its clock may be behind
/// the player's: as long as there is no other end, this one is told again each minute.
/// </summary>
public sealed class Deadline
{
    private static readonly TimeSpan Patience = TimeSpan.FromMinutes(1);

    private readonly TimeProvider _time;
    private readonly DateTime _since;
    private long? _told;

    /// <param name="moment">
    /// In UTC, or in local time that says so: a text with an offset is read as that. The very first one stands for none.
    /// </param>
    /// <param name="time">The clock.</param>
    public Deadline(DateTime moment, TimeProvider time)
    {
        (Moment, _time) = (moment.Kind == DateTimeKind.Local ? moment.ToUniversalTime() : moment, time);
        _since = Now;

        // The server has named it just now, and would only say the same again.
        _told = IsOver ? time.GetTimestamp() : null;
    }

    public DateTime Moment { get; }

    public TimeSpan Left => Moment - Now;

    public bool IsOver => Moment != default && Left <= TimeSpan.Zero;

    private DateTime Now => _time.GetUtcNow().UtcDateTime;

    /// <summary>
    /// Whether its end is to be told now. The next time is a minute later. A clock that was set back ends as well: what it has brought is
    /// still to come.
    /// </summary>
    public bool TakeNews()
    {
        if ((!IsOver && Now >= _since) || (_told is { } told && _time.GetElapsedTime(told) < Patience))
        {
            return false;
        }

        _told = _time.GetTimestamp();
        return true;
    }
}
