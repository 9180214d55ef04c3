using Client.Core.Timers;

namespace Tests.Client.Core.Timers;

public sealed class TimerServiceTests
{
    private readonly BareClient _client = new();

    [Fact]
    public void Started_timers_tick_once_a_second_whatever_their_subscribers_do()
    {
        var service = _client.Services.Get<ITimerService>();
        var (started, broken, stopped) = (new Counter(), new Counter { Fails = true }, new Counter());
        service.GetTimer("league").SetUp(_client.Time.GetUtcNow().AddSeconds(65).ToUnixTimeMilliseconds())
            .Subscribe(broken).Subscribe(started).Subscribe(started).Start();
        service.GetTimer("other").Subscribe(stopped);

        _client.World.Invoke(service.Start);
        _client.World.Invoke(service.Start);
        _client.World.Step(130);
        Assert.Equal((2, 2, 0), (started.Ticks, broken.Ticks, stopped.Ticks));
        Assert.Equal("1m : 2s", service.GetTimer("league").TimeLeftToFormattedString());

        // Stopped and started again within a second there is still one loop.
        service.StopAll();
        service.GetTimer("league").Start();
        _client.World.Invoke(service.Start);
        _client.World.Step(130);
        Assert.Equal(4, started.Ticks);
        Assert.False(service.GetTimer("league").IsDone);
    }

    private sealed class Counter : ITimerHandler
    {
        public int Ticks { get; private set; }

        public bool Fails { get; init; }

        public void OnTick()
        {
            Ticks++;
            if (Fails)
            {
                throw new InvalidOperationException("broken");
            }
        }
    }
}
