using Client.Core;
using Client.Platform;
using Client.Server;
using Scene;
using Scene.Time;
using Server;

namespace Tests.Client;

/// <summary>
/// The real game without a window, on a real local server and a clock that moves only when the test steps. At its end every failure in
/// its log that the test did not expect fails the test.
/// </summary>
public sealed class TestClient : IDisposable
{
    // An evening of play. What has not happened by then never will.
    private const int MostSteps = 3600 * 60;

    private readonly SceneClock _clock = new();
    private readonly HashSet<Failure> _expected = [];
    private readonly bool _ownsFolder;
    private GameServer? _server;

    /// <param name="dataFolder">Another client's folder, to go on where it ended. Without it this is a first start.</param>
    /// <param name="transport">Stands in for the way to the server.</param>
    /// <param name="serverOptions">Changes the server before it starts.</param>
    public TestClient(
        string? dataFolder = null, ScriptedTransport? transport = null, Func<GameServerOptions, GameServerOptions>? serverOptions = null)
    {
        _ownsFolder = dataFolder is null;
        DataFolder = dataFolder ?? Directory.CreateTempSubdirectory("sixaside-").FullName;
        var options = new GameServerOptions { DataFolder = DataFolder, OneLocalPlayer = true, Clock = _clock, Random = new Random(1) };
        if (transport is null)
        {
            _server = WaitFor(GameServer.Start(serverOptions?.Invoke(options) ?? options));
        }

        World = new World(_clock);
        var address = _server?.Address ?? new Uri("http://127.0.0.1:9/rpc/v1");
        var settings = new ClientSettings
        {
            ServerAddress = address,
            DataFolder = DataFolder,
            Host = Host,
            ReportSink = (file, line) => Reports.Add($"{file}: {line}"),
        };
        var scenes = new GameScenes(World, settings);
        scenes.Loaded += root =>
        {
            Root = root;
            root.Services.Replace<IServerService>(transport?.For(root) ?? new StandingClockTransport(root));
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

    public IEnumerable<Failure> UnexpectedFailures => World.Failures.Failures.Where(failure => !_expected.Contains(failure));

    public T Module<T>()
        where T : class => Root.Modules.Get<T>();

    /// <summary>Steps until something is so. Says what the game was waiting for when it never comes.</summary>
    public void Until(Func<bool> condition, [System.Runtime.CompilerServices.CallerArgumentExpression(nameof(condition))] string expected = "")
    {
        for (var left = MostSteps; !condition(); left--)
        {
            Assert.True(left > 0, $"Never came: {expected}\n{string.Join('\n', UnexpectedFailures)}");
            World.Step();
        }
    }

    /// <summary>Steps until something has come from outside the game, which takes time of its own.</summary>
    public void UntilOutside(Func<bool> hasCome)
    {
        while (!hasCome())
        {
            World.Step();
            Thread.Yield();
        }
    }

    public void Step(int count = 1)
    {
        for (; count > 0; count--)
        {
            World.Step();
        }
    }

    /// <summary>Steps until the start is over, with its last report.</summary>
    public TestClient UntilStarted()
    {
        Until(() => Reports.Contains("attribution.log: sng_app_launch"));
        return this;
    }

    /// <summary>Does something as if from inside a step.</summary>
    public void Do(Action action) => World.Invoke(action);

    /// <summary>Starts something in the client and steps until it has ended.</summary>
    public T Complete<T>(Func<Task<T>> start)
    {
        Task<T> running = null!;
        World.Invoke(() => running = start());
        Until(() => running.IsCompleted, "the end of a task");
        return WaitFor(running);
    }

    /// <summary>The test counts on this failure; every other one still fails it.</summary>
    public Failure Expect(Func<Failure, bool> isExpected)
    {
        var failure = Assert.Single(UnexpectedFailures, failure => isExpected(failure));
        _expected.Add(failure);
        return failure;
    }

    /// <summary>Takes every failure until now upon the test.</summary>
    public IReadOnlyList<Failure> ExpectAll()
    {
        var failures = UnexpectedFailures.ToArray();
        _expected.UnionWith(failures);
        return failures;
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

        Assert.Empty(UnexpectedFailures);
    }

#pragma warning disable VSTHRD002 // A test's thread is the game's main thread; the server has threads of its own.
    internal static T WaitFor<T>(Task<T> task) => task.GetAwaiter().GetResult();
#pragma warning restore VSTHRD002
}
