using System.Diagnostics;
using Scene;
using Scene.Time;
using Sixaside.Modes;
using Sixaside.Window;

namespace Bench;

/// <summary>The game in its window, as somebody new starts it.</summary>
internal static class WindowedGame
{
    private const string QuickCompilation = "DOTNET_TC_QuickJit";

    /// <summary>
    /// The other measures have their code compiled with care before it runs. The game starts sooner than that, and so must whoever
    /// measures how long players wait: in a program of its own.
    /// </summary>
    /// <returns>Whether this is that program; otherwise it has run and said everything.</returns>
    public static bool IsCompiledAsUsual(string measure, BenchOptions options)
    {
        if (Environment.GetEnvironmentVariable(QuickCompilation) is not null)
        {
            return true;
        }

        var asTheGame = new ProcessStartInfo("dotnet", [typeof(WindowedGame).Assembly.Location, measure, .. options.Arguments])
        {
            Environment = { [QuickCompilation] = "1" },
        };
        using var process = Process.Start(asTheGame)!;
        process.WaitForExit();
        return false;
    }

    /// <summary>Runs until the client quits.</summary>
    /// <param name="watch">Gets the world and the open window before the first step.</param>
    public static void Run(Action<World, GameWindow> watch)
    {
        var world = new World(new SceneClock(() => DateTimeOffset.UtcNow));
        var game = new PlayMode(world, SamplePlayer.New);
        using (var window = new GameWindow(smoothEdges: null))
        {
            watch(world, window);
            game.Run(window);
        }

        HeadlessGame.WaitFor(Task.Run(async () =>
        {
            await game.DisposeAsync();
            return true;
        }));
    }
}
