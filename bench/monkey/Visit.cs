using System.Text.RegularExpressions;
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Server;
using Client.Server.Payloads;
using Client.Start;
using Client.Ui.Screens.Loading;
using Client.Ui.Screens.Locks;
using Client.Ui.Screens;
using Client.Ui.Sound;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;

namespace Bench.Monkey;

/// <summary>
/// Evenings of a monkey in one player's game. It plays and the server fails; now and then both come to rest, and then there must be a way
/// back to the lobby where everything is as the server has it.
/// </summary>
internal sealed class Visit : IDisposable, IReceiveRequestStatusUpdates
{
    private const int StepsASecond = 60;
    private const int PressesEachMood = 25;
    private const int MoodsEachRest = 6;
    private const int RestsEachEvening = 5;
    private const int PressesTold = 25;
    private const int LongestOutage = 300 * StepsASecond;
    private const int LongestLock = 12 * StepsASecond;
    private const int MostWaysBack = 80;
    private const float LargestGrowth = 1.1f;

    /// <summary>Made once, for whichever screen wants them next.</summary>
    private static readonly string[] KeptObjects = ["preview bank", "SkillInfoRoot"];

    // Asked for twice at once, they cost nothing and change nothing more.
    private static readonly string[] HarmlessCalls = ["get", "mark", "equip", "commit", "terminate"];
    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (1920, 1080), (2560, 1080), (640, 480)];

    // Out of a match, and out of a lobby that knows only what was said last.
    private static readonly string[] SureWays = ["endMatchFinalButton", "endMatchAskButton", "reloadButton"];

    private static readonly Regex TimeLeft = new(@"\d+(d|h|m|s|:\d+)( \d+[hms])?");
    private static readonly Key[] WaysByKey = [Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Down];

    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
    private readonly int _seed;
    private readonly SamplePlayer? _player;
    private readonly Random _random;
    private readonly Dictionary<string, int> _pressed = [];
    private readonly Queue<string> _last = [];
    private readonly Dictionary<string, int> _sizes = [];
    private readonly HashSet<string> _known = [];
    private List<string>? _screens;
    private readonly List<string> _requests = [];
    private HeadlessGame _game;
    private Monkey _monkey;
    private Func<string, float?> _delay = _ => 0f;
    private Func<string, bool> _losesAnswer = _ => false;
    private int _lockedFor;
    private bool _wasInMatch;
    private bool _wasAway;
    private bool _hasQuit;
    private long _steps;

    public Visit(SamplePlayer? player, int seed)
    {
        (_player, _seed, _random) = (player, seed, new Random(seed));
        (_game, _monkey) = Start(player, firstMoment: null);
    }

    public int Presses { get; private set; }

    public int Matches { get; private set; }

    public double Hours => _steps / 3600.0 / StepsASecond;

    public IEnumerable<string> Controls => _pressed.Keys;

    /// <summary>What went wrong, each with the presses before it.</summary>
    public List<string> Faults { get; } = [];

    public void Play(int presses)
    {
        try
        {
            for (var rests = 1; Presses < presses; rests++)
            {
                for (var moods = MoodsEachRest; moods > 0; moods--)
                {
                    PlayInOneMood();
                }

                Rest();
                if (rests % RestsEachEvening == 0)
                {
                    ComeBackLater();
                }
            }
        }
        catch (Exception failure)
        {
            Report("ended", failure.ToString());
        }
    }

    public void OnRequestSent(ServerRequest request)
    {
        if (!Array.Exists(HarmlessCalls, name => request.PayloadData!.MethodName.StartsWith(name, StringComparison.Ordinal))
            && _requests.Contains(NameOf(request)))
        {
            Report($"{request.PayloadData!.MethodName} asked for twice at once", NameOf(request));
        }

        _requests.Add(NameOf(request));
    }

    public void OnRequestResponseReceived(ServerRequest request, Response response)
    {
    }

    public void OnRequestResponseWebDataBuilt(ServerRequest request, ResponseWebData data) => _requests.Remove(NameOf(request));

    public void Dispose()
    {
        _game.Dispose();
        Directory.Delete(_folder, recursive: true);
    }

    public override string ToString() =>
        $"seed {_seed}, {_player?.Id ?? "first start"}: {Presses} presses on {_pressed.Count} controls, {Matches} matches, {Hours:0.0} h, "
        + $"{Faults.Count} faults{string.Concat(Faults.Select(fault => $"\n  {fault}"))}";

    private (HeadlessGame Game, Monkey Monkey) Start(SamplePlayer? player, DateTimeOffset? firstMoment)
    {
        var game = new HeadlessGame(
            _folder,
            serverOptions: options => options with
            {
                TeachesNewPlayers = _player is null,
                Random = new Random(_random.Next()),
                Log = _ => { },
            },
            prepare: Prepare,
            player: player,
            firstMoment: firstMoment);
        game.World.Failures.Reported += failure => Report($"{failure.Owner}: {failure.Exception.Message}", failure.Exception.ToString());
        game.Host.QuitRequested += () => _hasQuit = true;
        game.Until(() => game.IsStarted, "the end of the start");
        return (game, new Monkey(game.World, _random, _pressed));
    }

    private void Prepare(GameClient client)
    {
        _requests.Clear();
        if (_seed % 2 == 0)
        {
            SlowComputer.Prepare(client);
        }

        client.Modules.Get<IServerModule>().ReceiveRequestsStatusUpdates(this);
        client.Services.Replace<IServerService>(new TroubledWay(client)
        {
            Delay = method => _delay(method),
            LosesAnswer = method => _losesAnswer(method),
        });
    }

    private void PlayInOneMood()
    {
        var longestGap = 2 << _random.Next(8);
        var (isAway, endsEarly) = (false, false);
        switch (_random.Next(9))
        {
            case 0:
                var seconds = _random.NextSingle() * 12f;
                _delay = _ => seconds;
                break;
            case 1:
                _delay = _ => _random.Next(3) == 0 ? null : 0.2f;
                break;
            case 2:
                _losesAnswer = _ => _random.Next(3) == 0;
                break;
            case 3:
                _wasAway = isAway = true;
                _game.StopServer();
                Note("the server is gone");
                Step(_random.Next(4) == 0 ? LongestOutage : 0);
                break;
            case 4 or 5:
                _delay = _ => 0.3f;
                break;
            case 6:
                (_delay, _losesAnswer, endsEarly) = (_ => 1f, _ => _random.Next(2) == 0, true);
                break;
        }

        for (var left = PressesEachMood; left > 0; left--)
        {
            Note(_monkey.PressAnything());
            Presses++;
            Step(_random.Next(longestGap));
            if (_random.Next(PressesEachMood) == 0)
            {
                LookAway();
            }

            if (endsEarly && _requests.Count > 0 && _random.Next(4) == 0)
            {
                ComeBackLater();
                endsEarly = false;
            }
        }

        if (isAway)
        {
            _game.StartServer();
            Note("the server is back");
        }

        (_delay, _losesAnswer) = (_ => 0f, _ => false);
    }

    /// <summary>Also in the game's own window: it comes back in another size.</summary>
    private void LookAway()
    {
        var (width, height) = Windows[_random.Next(Windows.Length)];
        Note($"another window, then {width}x{height}");
        _game.World.Input.State.FeedFocusLost();
        Signal(isAway: true);
        Step(_random.Next(10 * StepsASecond));
        Signal(isAway: false);
        _game.World.Invoke(() => _game.World.Screen.Resize(width, height));

        void Signal(bool isAway) => _game.World.Invoke(() =>
        {
            _game.Host.SignalFocus(!isAway);
            _game.Host.SignalPause(isAway);
        });
    }

    /// <summary>Nobody presses in haste, and the server is well.</summary>
    private void Rest()
    {
        // What was pressed last still has its time.
        Step(5 * StepsASecond);
        var hasOnlyKeys = _random.Next(2) == 0;
        for (var left = MostWaysBack; !IsHome(); left--)
        {
            if (left == 0)
            {
                Report($"no way back to the lobby{(hasOnlyKeys ? " by keys" : string.Empty)}", $"there is {string.Join(", ", Screens())}");
                ComeBackLater();
                return;
            }

            // What a room has missed while the server was gone it learns when it is opened again.
            // While the loading screen of a purchase leaves, nobody has seen yet what was bought.
            if (!_wasAway && !IsLocked() && _requests.Count == 0 && _game.World.All<GBLoadingScreen>().Count == 0)
            {
                CompareBalances();
            }

            GoBack(hasOnlyKeys);
            Step(3 * StepsASecond);
            if (_hasQuit)
            {
                // Without its first lobby the game has nothing to offer, says so and ends.
                _hasQuit = false;
                ComeBackLater();
                return;
            }
        }

        _wasAway = false;
        CompareBalances();

        // What closes is still seen going.
        Step(StepsASecond);
        CompareScreens();
        CompareTexts();

        // Idle effects stay for their next turn, a few of each kind.
        var modules = _game.Root.Modules.Distinct.Where(module => module is not SoundsAndVFXModule);
        Measure("listeners", modules.Sum(module => module.Broadcaster.ListenerCount));
        Measure("objects", Count(_game.World.Roots));
    }

    private void GoBack(bool hasOnlyKeys)
    {
        var controls = _monkey.Controls;
        var leaves = SureWays.Select(name => controls.Find(control => control.Name == name)).FirstOrDefault(way => way is not null);
        Note(leaves is not null ? _monkey.Press(leaves)
            : hasOnlyKeys ? _monkey.Press(WaysByKey[_random.Next(WaysByKey.Length)])
            : controls.Count == 1 || (controls.Count > 1 && _random.Next(5) == 0) ? _monkey.Press(controls[_random.Next(controls.Count)])
            : _monkey.Press(Key.Escape));
    }

    private bool IsHome() => _game.Root.Modules.Get<ILobbyModule>().IsInLobby && !IsLocked() && _requests.Count == 0
        && _game.World.All<GBLoginReloadPopup>().Count == 0
        && _monkey.Controls.Exists(
            control => control.Name == "playButton" && control.SceneObject.GetComponentInParent<GBLobbyRoot>() is not null);

    private void CompareBalances()
    {
        var answer = _game.Complete(
            () => _game.Root.Modules.Get<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("lobby"))));
        var owned = answer.Data.Records!["lobby"]!.SelectToken("components.topBar.balance")!;

        // What is still being won is counted once the player has seen it.
        var open = _monkey.Controls.Select(Monkey.ScreenOf).ToHashSet();
        foreach (var balance in _game.World.All<GBBalance>().Where(balance => open.Contains(Monkey.ScreenOf(balance))))
        {
            var shown = balance.SceneObject.GetComponentInChildren<RollingNumber>()!.Value;
            var amount = owned.SelectToken($"{CurrencyIn(balance)}.amount")!.Value<long>();
            if (shown != amount)
            {
                Report($"wrong balance of {balance.Currency}", $"shown {shown}, owned {amount} with {string.Join(", ", Screens())}");
            }
        }
    }

    /// <summary>Under the lobby there is nothing else, and over it only what goes by itself.</summary>
    private void CompareScreens()
    {
        _screens ??= Screens();
        var others = Screens().Except(_screens).Except(["tooltip"]).ToList();
        if (others.Count > 0)
        {
            Report($"left open: {string.Join(", ", others)}", string.Join(", ", Screens()));
        }
    }

    /// <summary>The lobby says what it says to somebody who has just come in.</summary>
    private void CompareTexts()
    {
        var said = Texts();
        _game.Complete(() => _game.Root.Factories.Get<IFlowFactory>().Create<ReloadLobbyFlow>().ExecuteAsync());
        Step(StepsASecond);
        var isSaid = Texts();
        if (!said.SequenceEqual(isSaid))
        {
            var (old, fresh) = (said.Except(isSaid), isSaid.Except(said));
            Report("the lobby was outdated", $"it said {string.Join(" | ", old)}, and says {string.Join(" | ", fresh)}");
        }
    }

    private List<string> Texts() =>
    [
        .. from lobby in _game.World.All<GBLobbyRoot>()
           from label in lobby.SceneObject.GetComponentsInChildren<Label>()
           where label.SceneObject.GetComponentInParent<BriefMessage>() is null
           select $"{label.Name}: {TimeLeft.Replace(label.Text, "...")}" into text
           orderby text
           select text,
    ];

    private List<string> Screens() => [.. _game.World.All<Canvas>().Where(canvas => canvas.IsRoot).Select(canvas => canvas.Name)];

    private static string NameOf(ServerRequest request) => JsonConvert.SerializeObject(request.PayloadData);

    private static string CurrencyIn(GBBalance balance) => balance.Currency == "energy" ? "energy" : $"{balance.Currency}s";

    /// <summary>Or earlier: somebody has put the clock right.</summary>
    private void ComeBackLater()
    {
        Note("the program ends");
        var pause = _random.Next(3) == 0 ? TimeSpan.FromSeconds(5) : TimeSpan.FromHours((_random.NextDouble() * 84) - 24);
        var later = _game.World.Clock.GetUtcNow() + pause;
        _game.Dispose();
        (_game, _monkey) = Start(player: null, later);
    }

    private void Step(int count)
    {
        for (; count > 0; count--)
        {
            _monkey.Advance();
            _game.World.Step();
            _steps++;
            Look();
        }
    }

    private void Look()
    {
        var isInMatch = _game.Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart);
        Matches += isInMatch && !_wasInMatch ? 1 : 0;
        _wasInMatch = isInMatch;
        _lockedFor = IsLocked() && _requests.Count == 0 ? _lockedFor + 1 : 0;
        if (_lockedFor == LongestLock)
        {
            var inputLock = _game.Root.Modules.Get<IInputLockModule>();
            Report("input stays locked", $"module {inputLock.IsLocked}, input {_game.World.Input.IsEnabled}");
        }
    }

    /// <summary>The store's question waits for the player, and all else for the answer.</summary>
    private bool IsLocked() => _game.World.All<GBStorePurchase>().Count == 0
        && (_game.Root.Modules.Get<IInputLockModule>().IsLocked || !_game.World.Input.IsEnabled);

    private void Note(string press)
    {
        _last.Enqueue($"{_steps / (float)StepsASecond:0.0} {press}");
        if (_last.Count > PressesTold)
        {
            _last.Dequeue();
        }
    }

    private void Report(string fault, string details)
    {
        if (_known.Add(fault))
        {
            Faults.Add($"{fault}\n    after {string.Join(" | ", _last)}\n    {details.ReplaceLineEndings("\n    ")}");
        }
    }

    /// <summary>A lobby is as large as the first one; its cards differ a little.</summary>
    private void Measure(string what, int count)
    {
        if (_sizes.TryAdd(what, count) || count <= _sizes[what] * LargestGrowth)
        {
            return;
        }

        Report($"more and more {what}", $"{_sizes[what]} at first, now {count}");
    }

    private static int Count(IEnumerable<SceneObject> objects) =>
        objects.Where(part => !KeptObjects.Contains(part.Name)).Sum(part => 1 + Count(part.Children));
}
