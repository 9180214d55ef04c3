using Client.Core;
using Client.Start;
using Sixaside.Samples;

namespace Tests.Client.Screens;

/// <summary>Looks at all screens of <see cref="GameScreen.All"/>.</summary>
public sealed class ScreensTests
{
    private const int MostStepsToOpen = 1200;

    // Long enough for the animations with which screens open.
    private const int StepsUntilStill = 90;
    private const int StepsAfterResize = 10;

    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (1920, 1080), (2560, 1080), (1024, 768)];

    /// <summary>Nothing is cut, covered, forgotten or out of reach, whoever plays and however large the window is.</summary>
    [Fact]
    public async Task Every_screen_can_be_read_and_used()
    {
        // A game belongs to its thread.
        var visits = SamplePlayer.All.Select(player => Task.Factory.StartNew(
            () => Visit(player).ToList(), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default));
        var faults = (await Task.WhenAll(visits)).SelectMany(found => found)
            .GroupBy(found => $"{found.Screen}: {found.Fault}", found => $"{found.Player} {found.Window}")
            .Select(places => $"{places.Key}\n    {string.Join(", ", places.Distinct())}")
            .ToList();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    /// <summary>Nothing that can be pressed ends in a screen that does not go on, and each screen leaves the one before as it was.</summary>
    [Fact]
    public async Task Every_button_answers_and_every_screen_closes()
    {
        var walks = GameScreen.All.Select(screen => Task.Factory.StartNew(
            () => ScreenWalk.FindFaults(screen).Select(fault => $"{screen.Name}: {fault}").ToList(),
            CancellationToken.None,
            TaskCreationOptions.LongRunning,
            TaskScheduler.Default));
        var faults = (await Task.WhenAll(walks)).SelectMany(found => found).ToList();

        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static IEnumerable<(string Player, string Screen, string Window, string Fault)> Visit(SamplePlayer player)
    {
        foreach (var screen in GameScreen.All)
        {
            using var game = new TestClient(player: player).UntilStarted();
            if (!Open(game, screen) && !player.LosesServer)
            {
                yield return (player.Name, screen.Name, "", "does not open");
            }

            foreach (var (width, height) in Windows)
            {
                game.World.Screen.Resize(width, height);
                game.Step(StepsAfterResize);
                foreach (var fault in ScreenReview.FindFaults(game.World))
                {
                    yield return (player.Name, screen.Name, $"{width}x{height}", fault);
                }
            }
        }
    }

    private static bool Open(TestClient game, GameScreen screen)
    {
        var opening = Task.CompletedTask;
        game.Do(() => (opening = GoTo(screen, game.Root)).Forget());
        for (var left = MostStepsToOpen; left > 0 && !opening.IsCompleted; left--)
        {
            game.Step();
        }

        game.Step(StepsUntilStill);
        return opening.IsCompletedSuccessfully;
    }

    private static async Task GoTo(GameScreen screen, GameClient client)
    {
        await screen.GoThere(client);
        await screen.Open(client);
    }
}
