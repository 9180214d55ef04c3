using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class ListsUtilTests
{
    [Theory]
    [InlineData(2, false, 2)]
    [InlineData(5, false, 3)]
    [InlineData(5, true, 5)]
    public void Without_repetition_nothing_is_drawn_twice(int amount, bool hasRepetition, int expected)
    {
        string[] colors = ["red", "blue", "green"];

        var drawn = ListsUtil.GetRandomPermutationOfElements(colors, amount, hasRepetition);

        Assert.Equal(expected, drawn.Count);
        Assert.All(drawn, color => Assert.Contains(color, colors));
        Assert.True(hasRepetition || drawn.Distinct().Count() == expected);
    }
}
