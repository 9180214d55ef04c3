using Client.Core.Timers;
using Client.Core.Tools;
using Microsoft.Extensions.Time.Testing;

namespace Tests.Client.Core.Tools;

public sealed class TimeUtilsTests
{
    [Theory]
    [InlineData("1.05:10:00", "1d 5h", "5h : 10m")]
    [InlineData("02:00:00", "2h 0m", "2h : 0m")]
    [InlineData("00:01:00", "1m 0s", "1m : 0s")]
    [InlineData("00:00:59", "59s", "59s")]
    [InlineData("-00:00:05", "0s", "")]
    public void Durations_show_their_two_largest_units(string span, string ticking, string timer)
    {
        Assert.Equal(ticking, TimeUtils.FormatDurationToTickTime(TimeSpan.Parse(span)));
        Assert.Equal(timer, TimerObject.FormatTime(TimeSpan.Parse(span)));
    }

    [Theory]
    [InlineData(90, "1m:30s")]
    [InlineData(((((2 * 24) + 3) * 60) + 4) * 60, "2d:3h:4m")]
    [InlineData(3600, "1h:0m")]
    [InlineData(0, "times up")]
    public void The_time_left_has_all_its_units(int seconds, string expected)
    {
        var clock = new FakeTimeProvider(new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero));
        var end = clock.GetUtcNow().AddSeconds(seconds);

        Assert.Equal(expected, TimeUtils.GetTimeLeftToTarget($"{end.UtcDateTime:O}", clock));
        Assert.Equal(expected, TimeUtils.GetTimeLeftToTarget($"{end.ToOffset(TimeSpan.FromHours(5)):O}", clock));
        Assert.Empty(TimeUtils.GetTimeLeftToTarget("0001-01-01T00:00:00", clock));
    }
}
