using Client.Core.Controllers;
using Client.Match.Timer;
using Scene.Input;

namespace Tests.Client.Match;

public sealed class MatchTests
{
    [Fact]
    public void The_clock_waits_for_the_users_kick_off_and_ends_the_match_at_zero()
    {
        using var match = new PlayedMatch();
        var clock = match.Game.Module<IMatchTimerModule>();
        match.Game.Step(120);
        Assert.True(match.Match.IsKickOffState);
        Assert.Equal(0f, clock.ElapsedSeconds);

        match.Tap(Key.J);
        match.Game.Until(() => match.IsIn(MatchState.MatchCompleted));

        Assert.InRange(clock.ElapsedSeconds, 90f, 90.2f);
    }
}
