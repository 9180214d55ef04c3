using Client.Core;
using Client.Core.Controllers;
using Client.Features.Kickabout;
using Client.Match.Sequence;
using Client.Platform;
using Client.Server;
using Client.Start;
using Scene;
using Scene.Time;
using Server;

namespace Sixaside.Samples;

/// <summary>The real game without a window, on a real local server and a clock that moves only when it is stepped.</summary>
public sealed class HeadlessGame : IDisposable
{
    // An evening of play. What has not happened by then never will.
    private const int MostSteps = 3600 * 60;

    private readonly bool _ownsFolder;
    private GameServer? _server;

    /// <param name="dataFolder">Another game's folder, to go on where it ended. Without it this is a first start.</param>
    /// <param name="transport">Stands in for the way to the server; there is no server then.</param>
    /// <param name="serverOptions">Changes the server before it starts.</param>
    /// <param name="prepare">Changes the client after it was built and before it starts, also after a reload.</param>
    public HeadlessGame(
        string? dataFolder = null,
        Func<BaseClient, BaseService>? transport = null,
        Func<GameServerOptions, GameServerOptions>? serverOptions = null,
        Action<GameClient>? prepare = null)
    {
        _ownsFolder = dataFolder is null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("sixaside-").FullName;
        var clock = new SceneClock();
        if (transport is null)
        {
            var options = new GameServerOptions { DataFolder = DataFolder, OneLocalPlayer = true, Clock = clock, Random = new Random(1) };
            _server = WaitFor(GameServer.Start(serverOptions?.Invoke(options) ?? options));
        }

        World = new World(clock);
        var settings = new ClientSettings
        {
            ServerAddress = _server?.Address ?? new Uri("http://127.0.0.1:9/rpc/v1"),
            DataFolder = DataFolder,
            Host = Host,
            ReportSink = (file, line) => Reports.Add($"{file}: {line}"),
        };
        var scenes = new GameScenes(World, settings);
        scenes.Loaded += root =>
        {
            Root = root;
            root.Services.Replace<IServerService>(transport?.Invoke(root) ?? new StandingClockTransport(root));
            prepare?.Invoke(root);
        };
        scenes.LoadGame();
    }

    public string DataFolder { get; }

    public World World { get; }

    public GameHost Host { get; } = new();

    /// <summary>The running root; after a reload it is another one.</summary>
    public GameClient Root { get; private set; } = null!;

    /// <summary>What the game told analytics, attribution and the crash reporter.</summary>
    public List<string> Reports { get; } = [];

    /// <summary>Whether the start is over: that is its last report.</summary>
    public bool IsStarted => Reports.Contains("attribution.log: sng_app_launch");

    /// <summary>Steps until something is so. Says what the game was waiting for when it never comes.</summary>
    public void Until(Func<bool> condition, string expected)
    {
        for (var left = MostSteps; !condition(); left--)
        {
            if (left == 0)
            {
                throw new TimeoutException($"Never came: {expected}\n{string.Join('\n', World.Failures.Failures)}");
            }

            World.Step();
        }
    }

    /// <summary>Starts something in the client and steps until it has ended.</summary>
    public T Complete<T>(Func<Task<T>> start)
    {
        Task<T> running = null!;
        World.Invoke(() => running = start());
        Until(() => running.IsCompleted, "the end of a task");
        return WaitFor(running);
    }

    /// <summary>From the first screen into a running match of the easy bet.</summary>
    /// <param name="playsItself">Whether the engine decides for the user's athlete, too.</param>
    public void StartMatch(bool playsItself)
    {
        ((MatchAutoplayModule)Root.Modules.Get<IMatchAutoplayModule>()).IsAutoPlayEnabled = playsItself;
        var home = (IKickaboutModuleInternal)Root.Modules.Get<IKickaboutModule>();
        Until(() => home.Bets.Count > 0, "bets to choose from");
        home.ChosenBet = home.Bets.TakeWhile(bet => bet.Name != "EASY").Count();
        Complete(async () =>
        {
            await home.Play();
            return true;
        });
        if (!Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart))
        {
            throw new InvalidOperationException($"The match does not begin:\n{string.Join('\n', World.Failures.Failures)}");
        }
    }

    /// <summary>Ends the program in the middle of whatever it does. Its folder stays for the next one.</summary>
    public void Kill()
    {
        Root.SceneObject.Destroy();
        if (Interlocked.Exchange(ref _server, null) is { } server)
        {
            WaitFor(Task.Run(async () =>
            {
                await server.DisposeAsync();
                return true;
            }));
        }
    }

    public void Dispose()
    {
        Kill();
        World.Step();
        if (_ownsFolder)
        {
            Directory.Delete(DataFolder, recursive: true);
        }
    }

#pragma warning disable VSTHRD002 // This thread is the game's main thread; the server has threads of its own.
    public static T WaitFor<T>(Task<T> task) => task.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
}
