namespace Client.Core.Timers;

/// <summary>Hears a second pass.</summary>
public interface ITimerHandler
{
    void OnTick();
}

/// <summary>Countdowns towards fixed moments, by name. One loop serves them all.</summary>
public interface ITimerService
{
    TimerObject GetTimer(string timerId);

    void Start();

    void StopAll();
}

[RegisteredAs<ITimerService>]
public sealed class TimerService(BaseClient client) : BaseService(client.Services), ITimerService
{
    private readonly Dictionary<string, TimerObject> _timers = [];

    // Each start gets a loop of its own, which ends with it: a stop and a new start within a second must not leave two.
    private CancellationTokenSource? _loop;

    public TimerObject GetTimer(string timerId)
    {
        if (!_timers.TryGetValue(timerId, out var timer))
        {
            _timers.Add(timerId, timer = new TimerObject(timerId, client));
        }

        return timer;
    }

    public void Start()
    {
        if (_loop is null)
        {
            _loop = new CancellationTokenSource();
            Tick(_loop.Token).Forget();
        }
    }

    public void StopAll()
    {
        foreach (var timer in _timers.Values)
        {
            timer.Stop();
        }

        _loop?.Cancel();
        _loop = null;
    }

    private async Task Tick(CancellationToken cancellation)
    {
        while (true)
        {
            await Task.Delay(TimeSpan.FromSeconds(1), client.Time, cancellation);
            foreach (var timer in _timers.Values.ToArray())
            {
                timer.MakeTick();
            }
        }
    }
}
