using Client.Core;
using Client.Ui.Screens.Loading;

namespace Tests.Client.Ui.Screens.Loading;

public sealed class LoadingScreenTests
{
    /// <summary>What is quick shows no loading screen, and nothing can be pressed in either case.</summary>
    [Theory]
    [InlineData(0f, false, 0)]
    [InlineData(0.3f, false, 0)]
    [InlineData(2.5f, true, 2)]
    [InlineData(3.5f, true, 4)]
    public void Only_a_long_wait_shows_a_loading_screen(float seconds, bool isSeen, int reportedSeconds)
    {
        using var game = new TestClient().UntilStarted();
        var (isWorking, wasSeen, wasBlocked) = (true, false, true);

        var work = Run(game, async () =>
        {
            await Task.Delay(TimeSpan.FromSeconds(seconds), game.Root.Time);
            isWorking = false;
        });
        for (game.Step(); isWorking; game.Step())
        {
            var screen = Assert.Single(game.World.All<GBLoadingScreen>()).SceneObject;
            wasSeen |= screen.Find("wait")!.IsActive;
            wasBlocked &= !game.IsFree;
        }

        game.Until(() => work.IsCompleted);
        Assert.Equal((isSeen, true), (wasSeen, wasBlocked));
        AssertFree(game);
        Assert.Contains(
            game.Reports, line => line.Contains($"destination: there, load_time: {reportedSeconds}}}", StringComparison.Ordinal));
    }

    [Fact]
    public void The_screen_is_free_again_whatever_happens_behind_it()
    {
        using var game = new TestClient().UntilStarted();

        var failing = Run(game, () => throw new InvalidOperationException("No such screen."));
        game.Until(() => failing.IsCompleted);
        game.Step();

        Assert.True(failing.IsFaulted);
        AssertFree(game);
    }

    [Fact]
    public void Work_within_other_work_shares_its_loading_screen()
    {
        using var game = new TestClient().UntilStarted();
        var loading = game.Module<ILoadingScreenModule>();

        var work = Run(game, async () =>
        {
            await loading.During("here", "inside", () => Task.CompletedTask);
            Assert.Single(game.World.All<GBLoadingScreen>());
        });
        game.Until(() => work.IsCompleted);
        game.Step();

        AssertFree(game);
        Assert.DoesNotContain(game.Reports, line => line.Contains("destination: inside", StringComparison.Ordinal));
    }

    /// <summary>A server that answers at once is done before the loading screen has come.</summary>
    [Fact]
    public void A_loading_screen_can_be_taken_away_before_it_is_there()
    {
        using var game = new TestClient().UntilStarted();
        var loading = game.Module<ILoadingScreenModule>();
        var pictures = new List<TaskCompletionSource>();
        game.World.Screen.PictureWanted += pictures.Add;

        Task hiding = null!;
        game.Do(() =>
        {
            loading.ShowLoading(new ShowLoadingScreenEvent()).Forget();
            hiding = loading.HideLoading();
        });
        game.Do(() => pictures[0].SetResult());
        game.Until(() => hiding.IsCompleted);
        game.Do(() => pictures[^1].TrySetResult());
        game.Step(60);

        Assert.Empty(game.World.All<GBLoadingScreen>());
        AssertFree(game);
    }

    [Fact]
    public void Whoever_hides_a_loading_screen_that_is_gone_already_goes_on()
    {
        using var game = new TestClient().UntilStarted();
        var work = Run(game, () => Task.Delay(TimeSpan.FromSeconds(2), game.Root.Time));
        game.Until(() => game.World.All<GBLoadingScreen>().Count == 1);

        game.Do(() => game.World.All<GBLoadingScreen>()[0].SceneObject.Destroy());

        game.Until(() => work.IsCompleted);
        AssertFree(game);
    }

    private static Task Run(TestClient game, Func<Task> work)
    {
        Task running = null!;
        game.Do(() => running = game.Module<ILoadingScreenModule>().During("here", "there", work, LoadingScreenType.Lobby));
        return running;
    }

    private static void AssertFree(TestClient game)
    {
        Assert.Empty(game.World.All<GBLoadingScreen>());
        game.Step(20);
        Assert.True(game.IsFree);
    }
}
