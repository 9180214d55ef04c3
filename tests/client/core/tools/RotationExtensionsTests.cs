using System.Numerics;
using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class RotationExtensionsTests
{
    [Theory]
    [InlineData(0f, 1f, 0)]
    [InlineData(1f, 0f, 90)]
    [InlineData(0f, -1f, 180)]
    [InlineData(-1f, 0f, 270)]
    [InlineData(0f, 0f, 0)]
    [InlineData(-0.001f, 1f, 0)]
    public void Headings_go_clockwise_from_up(float x, float y, int expected) =>
        Assert.Equal(expected, new Vector2(x, y).ToRotationAngle());

    [Fact]
    public void Angles_take_the_shorter_way()
    {
        Assert.Equal(0f, RotationExtensions.LerpAngle(350f, 10f, 0.5f));
        Assert.Equal(355f, RotationExtensions.MoveToAngle(350f, 10f, 5f));
        Assert.Equal(10f, RotationExtensions.MoveToAngle(350f, 10f, 30f));
        Assert.Equal(350f, RotationExtensions.MoveToAngle(10f, 350f, 30f));
        Assert.Equal(20f, RotationExtensions.RotationDelta(10f, 350f));
    }
}
