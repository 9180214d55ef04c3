using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class EnumerableExtensionsTests
{
    [Theory]
    [InlineData(0f, "a")]
    [InlineData(0.375f, "b")] // 1.5 rounds to 2
    [InlineData(0.625f, "b")] // 2.5 rounds to 2 as well
    [InlineData(1f, "d")]
    public void A_seed_picks_the_same_item_each_time(float seed, string expected) =>
        Assert.Equal(expected, new[] { "a", "b", "c", "d" }.GetItemWithSeed(_ => 1, seed));
}
