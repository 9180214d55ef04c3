using Sixaside;

namespace Tests.Desktop;

public sealed class OneGameTests
{
    [Fact]
    public async Task A_game_waits_for_the_last_one_to_close_and_gives_way_to_one_that_stays()
    {
        var folder = Directory.CreateTempSubdirectory("sixaside-").FullName;
        var first = await OneGame.Claim(folder);
        var second = OneGame.Claim(folder);
        Assert.False(second.IsCompleted);
        first.Dispose();
        using (await second)
        {
            await Assert.ThrowsAsync<OpenAlreadyException>(() => OneGame.Claim(folder));
        }

        Directory.Delete(folder, recursive: true);
    }
}
