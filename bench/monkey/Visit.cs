/*
 * Plays a headless game with random presses while its way to the server is slow, loses answers or
 * is gone, and collects the faults in one log. Play alternates moods of presses with rests, in
 * which the game must find its lobby again and agree with the server, and now and then restarts
 * it. The visit waits through Step, which moves monkey and world and then looks for new matches
 * and lasting locks. A restart replaces game and monkey but keeps folder, random source, log and
 * counts. Dispose comes last, as it deletes the folder.
 */
using Client.Core.Controllers;
using Client.Core.Flows;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Server;
using Client.Start;
using Client.Ui.Screens.Loading;
using Client.Ui.Screens.Locks;
using Newtonsoft.Json;
using Scene.Input;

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
    private const int LongestOutage = 300 * StepsASecond;
    private const int LongestLock = 12 * StepsASecond;
    private const int MostWaysBack = 80;

    // Asked for twice at once, they cost nothing and change nothing more.
    private static readonly string[] HarmlessCalls = ["get", "mark", "equip", "commit", "terminate"];
    private static readonly (int Width, int Height)[] Windows = [(1280, 720), (1024, 768), (1920, 1080), (2560, 1080), (640, 480)];

    // Out of a match, and out of a lobby that knows only what was said last.
    private static readonly string[] SureWays = ["endMatchFinalButton", "endMatchAskButton", "reloadButton"];

    /// <summary>
    /// One entry is drawn at random, so Escape comes three times in five.
    /// </summary>
    private static readonly Key[] WaysByKey = [Key.Escape, Key.Escape, Key.Escape, Key.Enter, Key.Down];

    private readonly string _folder = Directory.CreateTempSubdirectory("sixaside-bench-").FullName;
    private readonly int _seed;
    private readonly SamplePlayer? _player;
    private readonly Random _random;
    private readonly Dictionary<string, int> _pressed = [];
    private readonly FaultLog _log = new();
    private readonly Inspector _inspector;
    /// <summary>
    /// Payloads of requests still without an answer. The same request sent twice stands here twice,
    /// and each answer takes one away.
    /// </summary>
    private readonly List<string> _requests = [];
    private HeadlessGame _game;
    private Monkey _monkey;
    /// <summary>
    /// Prepare hands over lambdas that read this field and the next at each call, so a new mood
    /// works at once and also outlives a restart.
    /// </summary>
    private Func<string, float?> _delay = _ => 0f;
    private Func<string, bool> _losesAnswer = _ => false;
    private int _lockedFor;
    private bool _wasInMatch;
    private bool _wasAway;
    private bool _hasQuit;
    private long _steps;

    /// <summary>
    /// The fields are set first because Start already draws from the random source, and Prepare
    /// looks at the seed.
    /// </summary>
    public Visit(SamplePlayer? player, int seed)
    {
        (_player, _seed, _random, _inspector) = (player, seed, new Random(seed), new Inspector(_log));
        (_game, _monkey) = Start(player, firstMoment: null);
    }

    public int Presses { get; private set; }

    public int Matches { get; private set; }

    /// <summary>
    /// Counted over all restarts: 216000 steps are one hour.
    /// </summary>
    public double Hours => _steps / 3600.0 / StepsASecond;

    public IEnumerable<string> Controls => _pressed.Keys;

    /// <inheritdoc cref="FaultLog.Faults"/>
    public IReadOnlyList<string> Faults => _log.Faults;

    /// <summary>
    /// Presses is checked only after a whole round of 6 moods with 25 presses each, so Play(200)
    /// makes 300. Presses on the way back in Rest are not counted.
    /// </summary>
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
            // An exception ends the visit but does not reach the caller, who finds it among the
            // faults.
            _log.Report("ended", failure.ToString());
        }
    }

    public void OnRequestSent(ServerRequest request)
    {
        if (!Array.Exists(HarmlessCalls, name => request.PayloadData!.MethodName.StartsWith(name, StringComparison.Ordinal))
            && _requests.Contains(NameOf(request)))
        {
            _log.Report($"{request.PayloadData!.MethodName} asked for twice at once", NameOf(request));
        }

        // Added even when it is a double, so that two answers find two entries.
        _requests.Add(NameOf(request));
    }

    public void OnRequestResponseReceived(ServerRequest request, Response response)
    {
    }

    /// <summary>
    /// Only here is a request over, not when its response is received. Removing a name that is not
    /// in the list changes nothing.
    /// </summary>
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
        // The server's random source is seeded from the visit's own. Whether it teaches depends on
        // the field and not on the parameter, which is null at each restart.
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
        game.World.Failures.Reported += failure =>
            _log.Report($"{failure.Owner}: {failure.Exception.Message}", failure.Exception.ToString());
        game.Host.QuitRequested += () => _hasQuit = true;
        game.Until(() => game.IsStarted, "the end of the start");
        return (game, new Monkey(game.World, _random, _pressed));
    }

    private void Prepare(GameClient client)
    {
        // What the game before had asked would otherwise stay in the list and keep IsHome false.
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
        // A power of two from 2 to 256, fixed for the mood. With 2, a press follows at once or
        // after one step; with 256, after up to 255 steps, about 4 s.
        var longestGap = 2 << _random.Next(8);
        var (isAway, endsEarly) = (false, false);
        // 7 and 8 have no case, so two draws in nine bring no trouble.
        switch (_random.Next(9))
        {
            case 0:
                // Drawn once, so all calls of this mood wait equally long. The next case draws
                // anew for each call.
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
                // Rest still needs _wasAway after this method has ended; isAway only brings the
                // server back below.
                _wasAway = isAway = true;
                _game.StopServer();
                Note("the server is gone");
                // One outage in four first lasts 300 s before anything is pressed.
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

            // Happens at most once in a mood, and only while a request is on its way, so the game
            // ends without having seen the answer.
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
        // Up to 599 steps, just under 10 s, pass while the game is away. The size changes only
        // after its return.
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
        // Drawn once for the whole rest, so the way home has to be found by keys alone, apart from
        // the sure buttons in GoBack.
        var hasOnlyKeys = _random.Next(2) == 0;
        // At most 80 tries with 3 s after each, 240 s in all. A game that is already home presses
        // nothing.
        for (var left = MostWaysBack; !IsHome(); left--)
        {
            if (left == 0)
            {
                _log.Report(
                    $"no way back to the lobby{(hasOnlyKeys ? " by keys" : string.Empty)}",
                    $"there is {string.Join(", ", Inspector.ScreensOf(_game.World))}");
                ComeBackLater();
                return;
            }

            // What a room has missed while the server was gone it learns when it is opened again.
            // While the loading screen of a purchase leaves, nobody has seen yet what was bought.
            if (!_wasAway && !IsLocked() && _requests.Count == 0 && _game.World.All<GBLoadingScreen>().Count == 0)
            {
                _inspector.CompareBalances(_game, _monkey);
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

        // Cleared only at home. A rest that ends in a restart leaves it set, and the next one
        // again compares no balances on the way.
        _wasAway = false;
        _inspector.CompareBalances(_game, _monkey);

        // What closes is still seen going.
        Step(StepsASecond);
        _inspector.CompareScreens(_game.World);
        // Taken before the reload, because a lobby that kept up with the server reads the same
        // after it.
        var said = Inspector.TextsOfLobby(_game.World);
        _game.Complete(() => _game.Root.Factories.Get<IFlowFactory>().Create<ReloadLobbyFlow>().ExecuteAsync());
        Step(StepsASecond);
        _inspector.CompareTexts(said, _game.World);
        _inspector.CompareSizes(_game);
    }

    private void GoBack(bool hasOnlyKeys)
    {
        var controls = _monkey.Controls;
        // The order of SureWays decides, not that of the controls. These buttons come first even
        // in a rest with keys only.
        var leaves = SureWays.Select(name => controls.Find(control => control.Name == name)).FirstOrDefault(way => way is not null);
        // With the mouse allowed, a lone control is pressed each time and one of several only one
        // time in five. Otherwise, also when there is no control, it is Escape.
        Note(leaves is not null ? _monkey.Press(leaves)
            : hasOnlyKeys ? _monkey.Press(WaysByKey[_random.Next(WaysByKey.Length)])
            : controls.Count == 1 || (controls.Count > 1 && _random.Next(5) == 0) ? _monkey.Press(controls[_random.Next(controls.Count)])
            : _monkey.Press(Key.Escape));
    }

    /// <summary>
    /// The button's name is not enough, it must also stand below the lobby's root. Open requests
    /// count as not home.
    /// </summary>
    private bool IsHome() => _game.Root.Modules.Get<ILobbyModule>().IsInLobby && !IsLocked() && _requests.Count == 0
        && _game.World.All<GBLoginReloadPopup>().Count == 0
        && _monkey.Controls.Exists(
            control => control.Name == "playButton" && control.SceneObject.GetComponentInParent<GBLobbyRoot>() is not null);

    /// <summary>
    /// The whole payload as text, so one method asked with different data is no double. It must
    /// read the same at the answer as at the sending, or the entry stays.
    /// </summary>
    private static string NameOf(ServerRequest request) => JsonConvert.SerializeObject(request.PayloadData);

    /// <summary>Or earlier: somebody has put the clock right.</summary>
    private void ComeBackLater()
    {
        Note("the program ends");
        // One time in three 5 s, else evenly between 24 h back and 60 h ahead: a draw of 0.25
        // gives 21 - 24 = -3 h.
        var pause = _random.Next(3) == 0 ? TimeSpan.FromSeconds(5) : TimeSpan.FromHours((_random.NextDouble() * 84) - 24);
        var later = _game.World.Clock.GetUtcNow() + pause;
        // The old game has to be gone first, because the new one starts in the same folder.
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
            // Looks after each single step, so a match or a lock that begins within a long wait is
            // seen too.
            Look();
        }
    }

    private void Look()
    {
        var isInMatch = _game.Root.Controllers.Get<IMatchStateProvider>().IsInState(MatchState.MatchStart);
        Matches += isInMatch && !_wasInMatch ? 1 : 0;
        _wasInMatch = isInMatch;
        _lockedFor = IsLocked() && _requests.Count == 0 ? _lockedFor + 1 : 0;
        // Equal and not greater, so a lasting lock is reported once, after 720 steps or 12 s.
        if (_lockedFor == LongestLock)
        {
            var inputLock = _game.Root.Modules.Get<IInputLockModule>();
            _log.Report("input stays locked", $"module {inputLock.IsLocked}, input {_game.World.Input.IsEnabled}");
        }
    }

    /// <summary>The store's question waits for the player, and all else for the answer.</summary>
    private bool IsLocked() => _game.World.All<GBStorePurchase>().Count == 0
        && (_game.Root.Modules.Get<IInputLockModule>().IsLocked || !_game.World.Input.IsEnabled);

    private void Note(string press) => _log.Note($"{_steps / (float)StepsASecond:0.0} {press}");
}
