using System.Diagnostics;
using System.Numerics;
using Client.Core;
using Client.Features.Kickabout;
using Client.Server;
using Scene;
using Scene.Assets;
using Sixaside.Window;

namespace Bench;

/// <summary>How long a player waits: for the first picture, for an open session and for a screen to play from.</summary>
internal sealed class StartMeasure : IMeasure
{
    private readonly DateTime _processStart = Process.GetCurrentProcess().StartTime.ToUniversalTime();
    private readonly List<(string Name, double At)> _marks = [("the program's start", 0.0)];

    public string Name => "start";

    public string Description => "from the start of the program to the first picture, an open session and the first screen, with a fresh profile";

    public object? Run(BenchOptions options)
    {
        Mark("the runtime");
        using var window = new GameWindow(smoothEdges: null);
        Mark("the window");
        var world = new World();
        using var game = new FreshGame(world);
        var frame = new Frame(world, AssetStore.Shared.Root);
        var stage = new Stage(Vector2.Zero, new Vector2(1280f, 720f));
        double? firstPicture = null;
        PlayUntil(() => GameClient.Instance?.Modules.Get<ISessionModule>().IsLoggedInAndConnected() == true);
        var session = Mark("the session");
        PlayUntil(() => world.All<GBKickabout>().Count > 0);
        var lobby = Mark("the first screen");
        Console.WriteLine("from the program's start, in ms:");
        foreach (var ((name, at), before) in _marks.Skip(1).Zip(_marks))
        {
            Console.WriteLine($"  {at,6:0}  {name} (+{at - before.At:0})");
        }

        return new { firstPictureMs = Math.Round(firstPicture!.Value), sessionMs = Math.Round(session), lobbyMs = Math.Round(lobby) };

        void PlayUntil(Func<bool> isReached)
        {
            while (!isReached())
            {
                // The window, too, draws before it steps for the first time.
                frame.Draw(stage, part: 1f);
                firstPicture ??= Mark("the first picture");
                world.Step();
                frame.Record();
                if (game.IsStarted && _marks.TrueForAll(mark => mark.Name != "the server and the client"))
                {
                    Mark("the server and the client");
                }
            }
        }
    }

    private double Mark(string name)
    {
        var at = (DateTime.UtcNow - _processStart).TotalMilliseconds;
        _marks.Add((name, at));
        return at;
    }
}
