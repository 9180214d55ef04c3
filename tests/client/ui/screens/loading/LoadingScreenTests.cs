using Client.Core;
using Client.Ui.Screens.Loading;
using Scene.Widgets;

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
            wasBlocked &= game.World.Screen.Touches(screen, game.World.Screen.Size / 2f);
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
    public void Two_presses_at_once_lead_to_one_screen_and_work_within_work_is_done()
    {
        using var game = new TestClient().UntilStarted();
        var done = new List<string>();
        var loading = game.Module<ILoadingScreenModule>();

        var first = Run(game, async () =>
        {
            await Task.Delay(TimeSpan.FromSeconds(1), game.Root.Time);
            await loading.During("here", "inside", () => Note("inside"));
            done.Add("first");
        });
        var second = Run(game, () => Note("second"));
        game.Until(() => first.IsCompleted && second.IsCompleted);

        Assert.Equal(["inside", "first"], done);

        Task Note(string what)
        {
            done.Add(what);
            return Task.CompletedTask;
        }
    }

    [Fact]
    public void What_goes_on_after_the_work_gets_a_loading_screen_of_its_own()
    {
        using var game = new TestClient().UntilStarted();
        var later = Task.CompletedTask;

        var work = Run(game, () =>
        {
            later = Later();
            return Task.CompletedTask;
        });
        game.Until(() => work.IsCompleted && later.IsCompleted);

        Assert.Contains(game.Reports, line => line.Contains("destination: later", StringComparison.Ordinal));

        async Task Later()
        {
            await Task.Delay(TimeSpan.FromSeconds(2), game.Root.Time);
            await game.Module<ILoadingScreenModule>().During("there", "later", () => Task.CompletedTask);
        }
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
        game.Do(() => running = game.Module<ILoadingScreenModule>().During("here", "there", work));
        return running;
    }

    private static void AssertFree(TestClient game)
    {
        Assert.Empty(game.World.All<GBLoadingScreen>());
        Assert.DoesNotContain(game.World.All<TouchArea>(), area => area.Name == "touchZone");
    }
}
