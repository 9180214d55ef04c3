namespace Tests;

public sealed class ProbeTests
{
    [Fact]
    public void One_is_one() => Assert.Equal(1, Engine.Board.Probe.One);
}
