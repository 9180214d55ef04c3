using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class HashUtilsTests
{
    [Fact]
    public void A_text_has_the_same_number_everywhere() => Assert.Equal(-1739587184, HashUtils.CreateMD5Int("abc"));
}
