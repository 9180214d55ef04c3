using Client.Core.Timers;

namespace Tests.Client.Core.Timers;

public sealed class KORVUTimerTests
{
    [Fact]
    public void A_countdown_runs_in_steps_pauses_and_ends_once()
    {
        var client = new BareClient();
        var (updates, ends) = (0, 0);
        KORVUTimer timer = null!;
        client.World.Invoke(() => timer = new KORVUTimer(1f, client.Time));
        timer.Subscribe(_ => updates++, () => ends++);

        client.World.Step(33);
        timer.PauseTimer();
        client.World.Step(600);
        Assert.Equal(0.5f, timer.ElapsedTime, 0.051f);

        timer.ResumeTimer();
        client.World.Step(60);
        Assert.InRange(updates, 20, 21);
        Assert.Equal(1, ends);
        timer.StopTimer(complete: true);
        timer.StopTimer(complete: true);
        Assert.Equal(2, ends);
    }
}
