namespace Client.Core.Timers;

/// <summary>One countdown. It knows its end; whoever shows it asks for the time left at every tick.</summary>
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
