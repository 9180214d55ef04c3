namespace Tests.Client;

/// <summary>Of a server that lags behind.</summary>
internal sealed class LateClock(TimeProvider clock, TimeSpan lag) : TimeProvider
{
    public override DateTimeOffset GetUtcNow() => clock.GetUtcNow() - lag;
}
