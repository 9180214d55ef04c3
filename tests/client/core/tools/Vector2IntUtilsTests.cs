using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class Vector2IntUtilsTests
{
    [Fact]
    public void The_outermost_ring_of_tiles_is_out()
    {
        Assert.All(new Vector2Int[] { new(0, 5), new(55, 5), new(5, 0), new(5, 26) }, tile => Assert.True(tile.IsOut()));
        Assert.All(new Vector2Int[] { new(1, 1), new(54, 25) }, tile => Assert.False(tile.IsOut()));
        Assert.Equal(new Vector2Int(1, 25), new Vector2Int(0, 26).NonOut());
        Assert.True(new Vector2Int(3, 3).IsNeighbour(new(4, 4)));
        Assert.False(new Vector2Int(3, 3).IsNeighbour(new(3, 3)));
        Assert.Equal(2f, Vector2IntUtils.ProjectionDistance(new(0, 0), new(10, 0), new(20, 2)));
    }
}
