using Client.Core;
using Client.Match.Bridge;
using Client.Match.Timer;

namespace Tests.Client.Match.Timer;

public sealed class MatchTimerTests : IMatchEndHandler
{
    private int _ends;

    [Theory]
    [InlineData(90, 901)] // Nine hundred tenths are a little less than ninety seconds.
    [InlineData(30, 300)]
    public void A_countdown_shows_every_second_and_ends_once(int seconds, int tenths)
    {
        using var game = new TestClient();
        game.UntilStarted();
        var timer = game.Module<IMatchTimerModule>();
        var shown = new List<int>();
        ((IModule)timer).Broadcaster.Add<UpdateMatchTimerEvent>(e => shown.Add(e.SecondsLeft));
        game.Complete(() => timer.Create(seconds, this));
        game.Step(60);
        Assert.Empty(shown);

        game.Do(timer.Play);
        for (var i = 1; i < tenths; i++)
        {
            game.Do(() => ((IMatchTimerModuleInternal)timer).OnUpdate(0.1f));
        }

        Assert.Equal(0, _ends);
        game.Do(() => ((IMatchTimerModuleInternal)timer).OnUpdate(0.1f));
        game.Step(120);
        Assert.Equal(1, _ends);
        Assert.Equal(Enumerable.Range(0, seconds).Reverse(), shown);
    }

    /// <summary>The match goes on behind a window that is away: opponents may bring the ball back, or a goal may fall.</summary>
    [Theory]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void A_window_that_is_away_stops_the_clock_and_changes_nothing_else(bool runsBefore, bool runsAfter)
    {
        using var game = new TestClient();
        game.UntilStarted();
        var timer = game.Module<IMatchTimerModule>();
        game.Complete(() => timer.Create(90, this));
        Let(runsBefore);
        game.Step(60);
        Assert.Equal(runsBefore, timer.ElapsedSeconds > 0f);

        var before = timer.ElapsedSeconds;
        game.Do(() => game.Host.SignalPause(true));
        Let(runsAfter);
        game.Step(60);
        Assert.Equal(before, timer.ElapsedSeconds);

        game.Do(() => game.Host.SignalPause(false));
        game.Step(60);
        Assert.Equal(runsAfter, timer.ElapsedSeconds > before);

        void Let(bool run) => game.Do(run ? timer.Play : timer.Pause);
    }

    [Fact]
    public void A_window_that_comes_back_between_two_matches_does_not_stop_the_clock_of_the_next()
    {
        using var game = new TestClient().UntilStarted();
        var timer = game.Module<IMatchTimerModule>();
        game.Complete(() => timer.Create(90, this));
        game.Do(() => game.Host.SignalPause(true));
        game.Do(() => ((IModule)timer).Broadcaster.Broadcast(new MatchExitEvent()));
        game.Step();
        game.Do(() => game.Host.SignalPause(false));

        game.Complete(() => timer.Create(90, this));
        game.Do(timer.Play);
        game.Step(60);

        Assert.True(timer.ElapsedSeconds > 0f);
    }

    Task IMatchEndHandler.EndMatch()
    {
        _ends++;
        return Task.CompletedTask;
    }
}
