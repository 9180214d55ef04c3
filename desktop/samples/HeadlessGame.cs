using Client.Core;
using Client.Core.Controllers;
using Client.Features.Lobby;
using Client.Features.Summary;
using Client.Match.Sequence;
using Client.Platform;
using Client.Server;
using Client.Start;
using Client.Ui.Screens.Locks;
using Scene;
using Scene.Time;
using Server;

namespace Sixaside.Samples;

/// <summary>The real game without a window, on a real local server and a clock that moves only when it is stepped.</summary>
public sealed class HeadlessGame : IDisposable
{
    // An evening of play. What has not happened by then never will.
    private const int MostSteps = 3600 * 60;

    private readonly Func<BaseClient, BaseService>? _transport;
    private readonly Func<GameServerOptions, GameServerOptions>? _serverOptions;
    private readonly Action<GameClient>? _prepare;
    private readonly SamplePlayer _player;
    private readonly DateTimeOffset _firstMoment;
    private readonly bool _ownsFolder;
    private GameServer? _server;

    /// <param name="dataFolder">Another game's folder, to go on where it ended. Without it this is a first start.</param>
    /// <param name="transport">Stands in for the way to the server; there is no server then.</param>
    /// <param name="serverOptions">Changes the server before it starts.</param>
    /// <param name="prepare">Changes the client after it was built and before it starts, also after a reload.</param>
    /// <param name="player">Who starts the game; without one, a new player.</param>
    /// <param name="firstMoment">When it starts, by the game's own calendar.</param>
    public HeadlessGame(
        string? dataFolder = null,
        Func<BaseClient, BaseService>? transport = null,
        Func<GameServerOptions, GameServerOptions>? serverOptions = null,
        Action<GameClient>? prepare = null,
        SamplePlayer? player = null,
        DateTimeOffset? firstMoment = null)
    {
        (_transport, _serverOptions, _prepare, _player) = (transport, serverOptions, prepare, player ?? SamplePlayer.New);
        _ownsFolder = dataFolder is null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("sixaside-").FullName;
        World = new World(firstMoment is { } moment ? new SceneClock { Start = moment } : null) { Random = new Random(1) };
        _firstMoment = World.Clock.GetUtcNow();
        Start();
    }

    public string DataFolder { get; }

    public World World { get; }

    public GameHost Host { get; } = new();

    /// <summary>The running root; after a reload it is another one.</summary>
    public GameClient Root { get; private set; } = null!;

    /// <summary>From the client to the server, with the troubles that a test asks for.</summary>
    public TroubledWay Way { get; private set; } = null!;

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

    /// <inheritdoc cref="Complete{T}(Func{Task{T}})"/>
    public void Complete(Func<Task> start) => Complete(async () =>
    {
        await start();
        return true;
    });

    /// <summary>From the first screen into a running match of the easy bet.</summary>
    /// <param name="playsItself">Whether the engine decides for the user's athlete, too.</param>
    public void StartMatch(bool playsItself) => Complete(() => StartMatch(Root, playsItself));

    /// <inheritdoc cref="StartMatch(bool)"/>
    public static async Task StartMatch(GameClient client, bool playsItself)
    {
        ((MatchAutoplayModule)client.Modules.Get<IMatchAutoplayModule>()).IsAutoPlayEnabled = playsItself;
        await ReturnToLobby(client);
        var lobby = client.Modules.Get<ILobbyModule>();

        // Without energy for a league match, the server offers practice.
        var isTired = client.GetRecord<LobbyData>().Bets.Any(bet => bet.Type == BetType.PracticeMatch);
        ChooseBet(client, bet => isTired ? bet.Type == BetType.PracticeMatch : bet.Difficulty == "EASY");
        await lobby.PlaySelectedBet();
        if (!client.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart))
        {
            throw new InvalidOperationException($"The match does not begin:\n{string.Join('\n', client.Failures.Failures)}");
        }
    }

    /// <summary>Steps on to such a bet. There is no way to practice in the lobby as long as the player can pay for more.</summary>
    public static void ChooseBet(GameClient client, Func<BetData, bool> isWanted)
    {
        var (lobby, data) = (client.Modules.Get<ILobbyModule>(), client.GetRecord<LobbyData>());
        var bets = lobby.IsInLobby ? data.Bets : client.GetRecord<MatchSummaryData>().BetsWidget[0].Payload!.Bets;
        for (var steps = bets.Count; steps > 0 && !isWanted(bets[data.CurrentlySelectedBetIndex]); steps--)
        {
            if (lobby.IsInLobby)
            {
                ((ILobbyModuleInternal)lobby).ChangeBet(showPopup: true);
            }
            else
            {
                ((IMatchSummaryModuleInternal)client.Modules.Get<IMatchSummaryModule>()).ChangeBet(showPopup: true);
            }
        }
    }

    /// <summary>After a match, its summary comes first. It may still be on its way.</summary>
    public static async Task ReturnToLobby(GameClient client)
    {
        while (!client.Modules.Get<ILobbyModule>().IsInLobby || client.Modules.Get<IInputLockModule>().IsLocked)
        {
            if (client.World.All<GBMatchSummaryScreen>().Any(screen => screen.IsVisible))
            {
                ((IMatchSummaryModuleInternal)client.Modules.Get<IMatchSummaryModule>()).BackToLobby();
            }

            await Task.Delay(TimeSpan.FromMilliseconds(100), client.Time);
        }
    }

    /// <summary>Ends the game and starts it anew, with the player as they were at first. Ends with the start.</summary>
    public async Task Restart()
    {
        Kill();
        foreach (var root in World.Roots.ToArray())
        {
            root.Destroy();
        }

        // Gone at the end of the step, or of the next one when asked between two: nothing of it may meet the new game.
        await Task.Delay(TimeSpan.FromMilliseconds(20), World.Clock);
        Directory.Delete(DataFolder, recursive: true);
        Reports.Clear();
        Start();
        await UntilStarted();
    }

    public Task UntilStarted() => TaskUtils.WaitUntil(() => IsStarted, World.Clock, delayMilliseconds: 1);

    /// <summary>Ends the program at this very moment, as a crash would. Its folder stays for the next one.</summary>
    public void Kill()
    {
        Root.SceneObject.Destroy();
        StopServer();
    }

    public void StopServer()
    {
        if (Interlocked.Exchange(ref _server, null) is { } server)
        {
            WaitFor(Task.Run(() => server.DisposeAsync().AsTask()));
        }
    }

    /// <summary>The game finds it wherever it is.</summary>
    public void StartServer()
    {
        var options = new GameServerOptions
        {
            DataFolder = DataFolder,
            OneLocalPlayer = true,
            Clock = World.Clock,
            Random = new Random(1),
        };
        _server = WaitFor(GameServer.Start(_serverOptions?.Invoke(options) ?? options));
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

    public static void WaitFor(Task task) => task.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002

    /// <summary>Some players lose it as soon as the start is over.</summary>
    private Uri? FindServer() => _player.LosesServer && IsStarted ? null : _server?.Address;

    private void Start()
    {
        _player.MoveInto(DataFolder, _firstMoment);
        if (_transport is null)
        {
            StartServer();
        }

        // Each file takes a step, however slow the disk is, and none is written once the game has ended.
        TaskScheduler nextStep = null!;
        World.Invoke(() => nextStep = TaskScheduler.FromCurrentSynchronizationContext());
        var settings = new ClientSettings
        {
            ServerAddress = _server?.Address ?? new Uri("http://127.0.0.1:9/rpc/v1"),
            DataFolder = DataFolder,
            Mailbox = _server?.Mailbox,
            Host = Host,
            OutsideTime = World.Clock,
            FileWork = nextStep,
            ReportSink = (file, line) => Reports.Add($"{file}: {line}"),
        };
        var scenes = new GameScenes(World, settings);
        scenes.Loaded += root =>
        {
            Root = root;
            root.Services.Replace<IServerService>(_transport?.Invoke(root) ?? new StandingClockTransport(root, FindServer));
            root.Services.Replace<IServerService>(Way = new TroubledWay(root, Way));
            _prepare?.Invoke(root);
        };
        scenes.LoadGame();
    }
}
