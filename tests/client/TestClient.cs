using System.Runtime.CompilerServices;
using Client.Core;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Match;
using Client.Match.Bridge;
using Client.Match.Calls;
using Client.Match.Timer;
using Client.Platform;
using Client.Server.Payloads;
using Client.Start;
using Client.Ui.Screens.Locks;
using Scene;
using Scene.Input;
using Scene.Objects;
using Scene.Widgets;
using Server;
using Sixaside.Samples;
using Tests.Scene.Input;

namespace Tests.Client;

/// <summary>
/// The real game without a window, on a real local server and a clock that moves only when the test steps. At its end every failure in
/// its log that the test did not expect fails the test.
/// </summary>
public sealed class TestClient : IDisposable
{
    private readonly HeadlessGame _game;
    private readonly HashSet<Failure> _expected = [];
    private bool _hasScored;

    /// <param name="dataFolder">Another client's folder, to go on where it ended. Without it this is a first start.</param>
    /// <param name="transport">Stands in for the way to the server.</param>
    /// <param name="serverOptions">Changes the server before it starts.</param>
    /// <param name="prepare">Changes the client before it starts.</param>
    /// <param name="player">Who starts the game, in place of somebody new.</param>
    /// <param name="firstMoment">When it starts, by the game's own calendar.</param>
    public TestClient(
        string? dataFolder = null,
        ScriptedTransport? transport = null,
        Func<GameServerOptions, GameServerOptions>? serverOptions = null,
        Action<GameClient>? prepare = null,
        SamplePlayer? player = null,
        DateTimeOffset? firstMoment = null)
    {
        _game = new HeadlessGame(dataFolder, transport is null ? null : transport.For, serverOptions, prepare, player, firstMoment);
        Player = new Player(World);
    }

    public string DataFolder => _game.DataFolder;

    public World World => _game.World;

    public GameHost Host => _game.Host;

    /// <summary>The running root; after a reload it is another one.</summary>
    public GameClient Root => _game.Root;

    /// <inheritdoc cref="HeadlessGame.Way"/>
    public TroubledWay Way => _game.Way;

    /// <summary>What the game told analytics, attribution and the crash reporter.</summary>
    public List<string> Reports => _game.Reports;

    public IEnumerable<Failure> UnexpectedFailures => World.Failures.Failures
        .Where(failure => !_expected.Contains(failure) && !(_hasScored && failure.Owner == "PlayWatch"));

    /// <summary>Whoever sits in front of it.</summary>
    internal Player Player { get; }

    /// <summary>Whether nothing keeps the player from pressing anything, such as the line that brings a screen.</summary>
    public bool IsFree => !Module<IInputLockModule>().IsLocked;

    /// <summary>Whether the ball is in play.</summary>
    public bool IsInMatch => Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart);

    public T Module<T>()
        where T : class => Root.Modules.Get<T>();

    /// <summary>Steps until something is so. Says what the game was waiting for when it never comes.</summary>
    public void Until(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string expected = "") =>
        _game.Until(condition, expected);

    /// <summary>Steps until something has come from outside the game. That takes time of its own, so each step leaves it some.</summary>
    public void UntilOutside(Func<bool> hasCome, [CallerArgumentExpression(nameof(hasCome))] string expected = "") => Until(
        () =>
        {
            Thread.Sleep(1);
            return hasCome();
        },
        expected);

    /// <summary>Steps until something is so, and takes the currencies that are won on the way.</summary>
    public void CollectUntil(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string expected = "") => Until(
        () =>
        {
            Press(World.All<MissionRewardWidget>() is [var won, ..] ? won : null);
            return condition();
        },
        expected);

    public void Step(int count = 1)
    {
        World.Step(count);
    }

    /// <summary>Steps until the start is over and something can be pressed.</summary>
    public TestClient UntilStarted()
    {
        Until(() => _game.IsStarted);
        UntilFree();
        return this;
    }

    public void UntilFree() => Until(() => IsFree);

    /// <summary>Steps until a screen is there and can be used.</summary>
    public void UntilOpen<TScreen>()
        where TScreen : Component => Until(() => IsFree && World.All<TScreen>().Count == 1, typeof(TScreen).Name);

    /// <inheritdoc cref="HeadlessGame.StartMatch(bool)"/>
    public void StartMatch(bool playsItself) => _game.StartMatch(playsItself);

    /// <inheritdoc cref="HeadlessGame.ChooseBet"/>
    public void ChooseBet(Func<BetData, bool> isWanted) => Do(() => HeadlessGame.ChooseBet(Root, isWanted));

    /// <summary>Plays with whatever bet is chosen, and steps until the ball is in play or nothing has come of it.</summary>
    public void PressPlay() => Complete(() => Module<ILobbyModule>().PlaySelectedBet());

    /// <summary>A team shoots and scores in the match that is on. The athletes do not hear of it, so play has to be set going again.</summary>
    public void Score(TeamSide team, int goals = 1)
    {
        _hasScored = true;
        var match = Module<IMatchModule>();
        for (; goals > 0; goals--)
        {
            Do(() =>
            {
                match.ReportGoal(team);
                Module<IMatchServerModule>().SendEvent(match.MatchId, new KickEvent(team)).Forget();
                Module<IMatchServerModule>().SendEvent(match.MatchId, new ScoreGoalEvent(team)).Forget();
            });
        }
    }

    /// <summary>Blows the whistle, whatever time is left.</summary>
    public void EndMatch() => Do(() => Module<IMatchEndHandler>().EndMatch().Forget());

    /// <summary>Does something as if from inside a step.</summary>
    public void Do(Action action) => World.Invoke(action);

    /// <summary>Presses a button of the one view of a kind. False while there is none that can be pressed.</summary>
    public bool Press<TView>(string? name = null)
        where TView : Component => Press(World.All<TView>().SingleOrDefault(), name);

    /// <inheritdoc cref="Press{TView}(string)"/>
    public bool Press(Component? view, string? name = null)
    {
        var button = view?.SceneObject.GetComponentsInChildren<Button>().FirstOrDefault(button => name is null || button.Name == name);
        if (button?.IsUsable != true)
        {
            return false;
        }

        Do(() =>
        {
            var touch = new PointerEvent(0);
            button.OnPointerDown(touch);
            button.OnPointerUp(touch);
            button.OnPointerClick(touch);
        });
        return true;
    }

    /// <summary>Starts something in the client and steps until it has ended.</summary>
    public T Complete<T>(Func<Task<T>> start) => _game.Complete(start);

    /// <inheritdoc cref="Complete{T}(Func{Task{T}})"/>
    public void Complete(Func<Task> start) => _game.Complete(start);

    /// <summary>Goes through a flow, such as one that opens a screen, to its end. Whoever is still on another way arrives first.</summary>
    public void Run<TFlow>(params object[] arguments)
        where TFlow : SequenceFlow
    {
        UntilFree();
        Complete(() => Root.Factories.Get<IFlowFactory>().Create<TFlow>(arguments).ExecuteAsync());
        UntilFree();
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

    public void StopServer() => _game.StopServer();

    public void StartServer() => _game.StartServer();

    /// <summary>Ends the program in the middle of whatever it does. Its folder stays for the next one.</summary>
    public void Kill() => _game.Kill();

    public void Dispose()
    {
        _game.Dispose();
        Assert.Empty(UnexpectedFailures);
    }

    internal static T WaitFor<T>(Task<T> task) => HeadlessGame.WaitFor(task);
}
