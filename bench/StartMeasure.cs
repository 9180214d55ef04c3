using System.Diagnostics;
using Client.Core;
using Client.Features.Kickabout;
using Client.Server;
using Client.Start;
using Scene;
using Scene.Time;
using Sixaside.Modes;
using Sixaside.Window;

namespace Bench;

/// <summary>How long a player waits: for the name of the game, for an open session and for a screen to play from.</summary>
internal sealed class StartMeasure : IMeasure
{
    private const string QuickCompilation = "DOTNET_TC_QuickJit";

    private readonly DateTime _processStart = Process.GetCurrentProcess().StartTime.ToUniversalTime();
    private readonly List<(string Name, double At)> _marks = [("the program's start", 0.0)];

    public string Name => "start";

    public string Description =>
        "from the start of the program to the name of the game, an open session and the first screen, with a fresh profile";

    public object? Run(BenchOptions options)
    {
        // The other measures have their code compiled with care before it runs. The game starts sooner than that.
        if (Environment.GetEnvironmentVariable(QuickCompilation) is null)
        {
            var asTheGame = new ProcessStartInfo("dotnet", [typeof(StartMeasure).Assembly.Location, Name])
            {
                Environment = { [QuickCompilation] = "1" },
            };
            using var process = Process.Start(asTheGame)!;
            process.WaitForExit();
            return null;
        }

        Mark("the runtime");
        var folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
        Environment.SetEnvironmentVariable("SIXASIDE_DATA", folder);
        var world = new World(new SceneClock(() => DateTimeOffset.UtcNow));
        var game = new PlayMode(world);
        using (var window = new GameWindow(smoothEdges: null))
        {
            Mark("the window");
            world.Invoke(() => Watch(world).Forget());
            game.Run(window);
        }

        HeadlessGame.WaitFor(Task.Run(async () =>
        {
            await game.DisposeAsync();
            return true;
        }));
        Directory.Delete(folder, recursive: true);
        Console.WriteLine("from the program's start, in ms:");
        foreach (var ((name, at), before) in _marks.Skip(1).Zip(_marks))
        {
            Console.WriteLine($"  {at,6:0}  {name} (+{at - before.At:0})");
        }

        return _marks.Skip(1).ToDictionary(mark => mark.Name, mark => Math.Round(mark.At));
    }

    private async Task Watch(World world)
    {
        // More steps than are ever made between two pictures.
        var picture = TimeSpan.FromSeconds(0.1);
        await Task.Delay(picture, world.Clock);
        Mark("the name of the game");
        await TaskUtils.WaitUntil(
            () => GameClient.Instance?.Modules.Get<ISessionModule>().IsLoggedInAndConnected() == true,
            world.Clock,
            delayMilliseconds: 1);
        Mark("the session");
        await TaskUtils.WaitUntil(() => world.All<GBKickabout>().Count > 0, world.Clock, delayMilliseconds: 1);
        await Task.Delay(picture, world.Clock);
        Mark("the first screen");
        GameClient.Instance!.Settings.Host.Quit();
    }

    private void Mark(string name) => _marks.Add((name, (DateTime.UtcNow - _processStart).TotalMilliseconds));
}
