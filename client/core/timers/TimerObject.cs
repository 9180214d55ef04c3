namespace Client.Core.Timers;

/// <summary>One countdown. It knows its end; its handlers ask for the time left at every tick.</summary>
public sealed class TimerObject(string id, BaseClient client)
{
    private readonly List<ITimerHandler> _onValueUpdated = [];
    private DateTimeOffset _endAt;

    public string Id { get; } = id;

    public bool IsStarted { get; private set; }

    public bool IsDone => TimeLeft <= TimeSpan.Zero;

    private TimeSpan TimeLeft => _endAt - client.Time.GetUtcNow();

    /// <param name="endAt">Milliseconds since 1970.</param>
    public TimerObject SetUp(long endAt)
    {
        _endAt = DateTimeOffset.FromUnixTimeMilliseconds(endAt);
        return this;
    }

    public TimerObject SetUp(DateTime endAt)
    {
        _endAt = endAt;
        return this;
    }

    public void Start() => IsStarted = true;

    public void Stop() => IsStarted = false;

    public TimerObject Subscribe(ITimerHandler handler)
    {
        if (!_onValueUpdated.Contains(handler))
        {
            _onValueUpdated.Add(handler);
        }

        return this;
    }

    public void UnSubscribe(ITimerHandler handler) => _onValueUpdated.Remove(handler);

    public void MakeTick()
    {
        if (IsStarted)
        {
            UpdateSubscribers();
        }
    }

    public string TimeLeftToFormattedString() => FormatTime(TimeLeft);

    /// <summary>The end itself, as its clock shows it.</summary>
    public string ToFormattedString() => FormatTime(new TimeSpan(_endAt.Hour, _endAt.Minute, _endAt.Second));

    /// <summary>The two largest units below a day; whole days are left to others.</summary>
    public static string FormatTime(TimeSpan span) => span switch
    {
        { Hours: > 0 } => $"{span.Hours}h : {span.Minutes}m",
        { Minutes: > 0 } => $"{span.Minutes}m : {span.Seconds}s",
        { Seconds: > 0 } => $"{span.Seconds}s",
        _ => string.Empty,
    };

    /// <summary>Calls all handlers, also when it does not run.</summary>
    public void UpdateSubscribers()
    {
        foreach (var handler in _onValueUpdated.ToArray())
        {
            try
            {
                handler.OnTick();
            }
            catch (Exception failure)
            {
                client.Failures.Report($"timer {Id}, {handler.GetType().Name}", failure);
            }
        }
    }
}
