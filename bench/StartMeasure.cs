/*
 * Records how many milliseconds after the start of the process each stage of the game's start is
 * reached. Run goes on only in a child process that is compiled as the game is, and then blocks in
 * WindowedGame.Run until the client quits. Meanwhile Watch waits for one stage after the other,
 * marks each, and quits the client after the last, which lets Run print the marks.
 */
using System.Diagnostics;
using Client.Core;
using Client.Features.Lobby;
using Client.Server;
using Client.Start;
using Scene;

namespace Bench;

/// <summary>How long a player waits: for the name of the game, for an open session and for a screen to play from.</summary>
internal sealed class StartMeasure : IMeasure
{
    private readonly DateTime _processStart = Process.GetCurrentProcess().StartTime.ToUniversalTime();
    /// <summary>
    /// The first entry has no key: it only gives the first real mark something to be compared with,
    /// and is skipped in the output.
    /// </summary>
    private readonly List<(string Key, string Name, double At)> _marks = [("", "the program's start", 0.0)];

    public string Name => "start";

    public string Description =>
        "from the start of the program to the name of the game, an open session and the first screen, with a fresh profile";

    public object? Run(BenchOptions options)
    {
        if (!WindowedGame.IsCompiledAsUsual(Name, options))
        {
            return null;
        }

        Mark("runtimeMs", "the runtime");
        WindowedGame.Run((world, _) =>
        {
            Mark("windowMs", "the window");
            world.Invoke(() => Watch(world).Forget());
        });
        Console.WriteLine("from the program's start, in ms:");
        // Pairs each mark with the one before it, so that marks at 300 and 450 print the second as
        // 450 (+150).
        foreach (var ((_, name, at), before) in _marks.Skip(1).Zip(_marks))
        {
            Console.WriteLine($"  {at,6:0}  {name} (+{at - before.At:0})");
        }

        return _marks.Skip(1).ToDictionary(mark => mark.Key, mark => Math.Round(mark.At));
    }

    private async Task Watch(World world)
    {
        // More steps than are ever made between two pictures.
        var picture = TimeSpan.FromSeconds(0.1);
        await Task.Delay(picture, world.Clock);
        Mark("firstPictureMs", "the name of the game");
        // As long as there is no client, the comparison with true is false and the waiting goes
        // on.
        await TaskUtils.WaitUntil(
            () => GameClient.Instance?.Modules.Get<ISessionModule>().IsLoggedInAndConnected() == true,
            world.Clock,
            delayMilliseconds: 1);
        Mark("sessionMs", "the session");
        await TaskUtils.WaitUntil(() => world.All<GBLobbyRoot>().Count > 0, world.Clock, delayMilliseconds: 1);
        await Task.Delay(picture, world.Clock);
        Mark("lobbyMs", "the first screen");
        GameClient.Instance!.Settings.Host.Quit();
    }

    private void Mark(string key, string name) => _marks.Add((key, name, (DateTime.UtcNow - _processStart).TotalMilliseconds));
}
