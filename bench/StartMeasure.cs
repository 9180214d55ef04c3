using System.Diagnostics;
using System.Numerics;
using Client.Core;
using Client.Platform;
using Client.Server;
using Scene;
using Scene.Assets;
using Sixaside;
using Sixaside.Window;

namespace Bench;

/// <summary>How long a player waits: for the first picture and for an open session.</summary>
internal sealed class StartMeasure : IMeasure
{
    private readonly DateTime _processStart = Process.GetCurrentProcess().StartTime.ToUniversalTime();
    private readonly List<(string Name, double At)> _marks = [("the program's start", 0.0)];

    public string Name => "start";

    public string Description => "from the start of the program to the first picture and to an open session, with a fresh profile";

    public object? Run(BenchOptions options)
    {
        var folder = Directory.CreateTempSubdirectory("sixaside-start-").FullName;
        try
        {
            return Run(folder);
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    private object Run(string dataFolder)
    {
        Mark("the runtime");
        using var window = new GameWindow(smoothEdges: null);
        Mark("the window");
        var world = new World();
        Task<LocalGame>? starting = null;
        world.Invoke(() => starting = LocalGame.Start(world, new GameHost(), dataFolder));
        var frame = new Frame(world, AssetStore.Shared.Root);
        var stage = new Stage(Vector2.Zero, new Vector2(1280f, 720f));
        double? firstPicture = null;
        while (GameClient.Instance?.Modules.Get<ISessionModule>().IsLoggedInAndConnected() != true)
        {
            // The window, too, draws before it steps for the first time.
            frame.Draw(stage, part: 1f);
            firstPicture ??= Mark("the first picture");
            world.Step();
            frame.Record();
            if (starting!.IsCompleted && _marks[^1].Name != "the server and the client")
            {
                Mark("the server and the client");
            }
        }

        var session = Mark("the session");
        Console.WriteLine("from the program's start, in ms:");
        foreach (var ((name, at), before) in _marks.Skip(1).Zip(_marks))
        {
            Console.WriteLine($"  {at,6:0}  {name} (+{at - before.At:0})");
        }

        // There is no lobby to wait for yet.
        return new { firstPictureMs = Math.Round(firstPicture!.Value), sessionMs = Math.Round(session), lobbyMs = (double?)null };
    }

    private double Mark(string name)
    {
        var at = (DateTime.UtcNow - _processStart).TotalMilliseconds;
        _marks.Add((name, at));
        return at;
    }
}
