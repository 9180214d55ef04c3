namespace Scene.Time;

/// <summary>
/// The one clock of a running game. It moves in whole steps, so a wait of 100 ms takes six of them on every machine, and a test
/// plays ninety seconds in a moment. Its timers fire on the main thread.
/// </summary>
public sealed class SceneClock : TimeProvider
{
    public const int StepsPerSecond = 60;

    private readonly Func<DateTimeOffset>? _wallTime;
    private readonly PriorityQueue<SceneTimer, (long Due, long Order)> _timers = new();
    private readonly Lock _lock = new();
    private long _created;
    private long _now;

    /// <param name="wallTime">What players call the time; without it the calendar moves with the steps, as a test wants.</param>
    public SceneClock(Func<DateTimeOffset>? wallTime = null) => _wallTime = wallTime;

    /// <summary>The first moment of a calendar that moves with the steps.</summary>
    public DateTimeOffset Start { get; init; } = new(2026, 1, 1, 12, 0, 0, TimeSpan.Zero);

    public long Step { get; private set; }

    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override TimeZoneInfo LocalTimeZone => _wallTime is null ? TimeZoneInfo.Utc : base.LocalTimeZone;

    public override long GetTimestamp() => Interlocked.Read(ref _now);

    public override DateTimeOffset GetUtcNow() => _wallTime?.Invoke() ?? Start.AddTicks(GetTimestamp());

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        ArgumentNullException.ThrowIfNull(callback);
        var timer = new SceneTimer(this, callback, state);
        timer.Change(dueTime, period);
        return timer;
    }

    /// <summary>Moves on by one step and fires what has come due, earliest first.</summary>
    public void Advance(Action<Exception> onFailure)
    {
        Step++;

        // Rounded up, so that a wait never ends a step early.
        Interlocked.Exchange(ref _now, ((Step * TimeSpan.TicksPerSecond) + StepsPerSecond - 1) / StepsPerSecond);

        while (TakeDue() is { } timer)
        {
            try
            {
                timer.Fire();
            }
            catch (Exception failure)
            {
                onFailure(failure);
            }
        }
    }

    private SceneTimer? TakeDue()
    {
        lock (_lock)
        {
            while (_timers.TryPeek(out var timer, out var priority) && priority.Due <= _now)
            {
                _timers.Dequeue();

                // An entry is stale when its timer was changed or ended meanwhile.
                if (timer.Due == priority.Due && timer.Order == priority.Order)
                {
                    Schedule(timer, timer.Period > 0 ? priority.Due + timer.Period : null);
                    return timer;
                }
            }

            return null;
        }
    }

    private void Schedule(SceneTimer timer, long? due)
    {
        timer.Due = due;
        timer.Order = ++_created;
        if (due is { } time)
        {
            _timers.Enqueue(timer, (time, timer.Order));
        }
    }

    private sealed class SceneTimer(SceneClock clock, TimerCallback callback, object? state) : ITimer
    {
        public long? Due { get; set; }

        public long Order { get; set; }

        public long Period { get; private set; }

        public void Fire() => callback(state);

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            lock (clock._lock)
            {
                Period = Math.Max(period.Ticks, 0);
                clock.Schedule(this, dueTime < TimeSpan.Zero ? null : clock._now + dueTime.Ticks);
            }

            return true;
        }

        public void Dispose() => Change(Timeout.InfiniteTimeSpan, Timeout.InfiniteTimeSpan);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
