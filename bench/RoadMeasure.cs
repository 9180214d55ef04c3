using System.Diagnostics;
using Client.Core;
using Client.Core.Controllers;
using Client.Match.Timer;
using Client.Start;
using Client.Ui.Screens.Loading;
using Scene;
using Scene.Input;
using Scene.Objects;
using Scene.Time;
using Scene.Widgets;

namespace Bench;

/// <summary>
/// Goes the way around the matches as somebody in a hurry does: presses whatever has the focus, skips what can be skipped, and tells how
/// long each press takes to bring something new to do or to watch.
/// </summary>
internal sealed class RoadMeasure : IMeasure
{
    // Nobody presses a button that they have not seen.
    private const int StepsToLook = SceneClock.StepsPerSecond / 2;
    private const int StepsOfPlay = 3 * SceneClock.StepsPerSecond;

    private readonly List<(string Way, double Ms)> _waits = [];
    private readonly HashSet<IFocusTarget> _known = [];
    private World _world = null!;
    private MatchState? _knownState;
    private string _press = "start";
    private long _pressedAt = Stopwatch.GetTimestamp();
    private bool _isWaiting = true;
    private bool _wasCovered;
    private int _steps;
    private int _matchesLeft;

    public string Name => "road";

    public string Description => "how long players wait on the way from match to match (--count 2)";

    private static GameClient? Client => (GameClient?)BaseClient.Instance;

    private static MatchState? State => Client?.Controllers.Get<IMatchStateProvider>() is { } provider
        ? Enum.GetValues<MatchState>().FirstOrDefault(provider.IsInState)
        : null;

    /// <summary>Whether the old picture or the game's name lies over everything.</summary>
    private bool IsCovered => _world.All<KeptPicture>() is { Count: > 0 } pictures
        ? pictures.Any(picture => picture.Edge is null)
        : _world.All<GBLoadingScreen>().Count > 0;

    /// <summary>Players press on when there is something to choose.</summary>
    private bool IsWaitingForChoice => State is MatchState.None or MatchState.MatchCompleted && _world.Input.Focus.Current is null;

    private bool IsSomethingNew =>
        Client is not null && !IsCovered && (_wasCovered || State != _knownState || (_world.Input.Focus.Current is { } focus && !_known.Contains(focus)));

    public object? Run(BenchOptions options)
    {
        if (!WindowedGame.IsCompiledAsUsual(Name, options))
        {
            return null;
        }

        _matchesLeft = options.Count(2);
        WindowedGame.Run((world, window) =>
        {
            _world = world;
            window.Stepped += () => world.Invoke(Go);
        });
        Console.WriteLine("from a press to something new, in ms:");
        foreach (var (way, ms) in _waits)
        {
            Console.WriteLine($"  {ms,6:0}  {way}");
        }

        // The start has a measure of its own.
        var presses = _waits.Skip(1).ToList();
        return new
        {
            waits = presses.GroupBy(wait => wait.Way).ToDictionary(waits => waits.Key, waits => Math.Round(waits.Max(wait => wait.Ms))),
            longestWaitMs = Math.Round(presses.Max(wait => wait.Ms)),
        };
    }

    private void Go()
    {
        if (_isWaiting)
        {
            if (IsSomethingNew)
            {
                var news = State is MatchState.None or MatchState.MatchCompleted && _world.Input.Focus.Current is Component focus
                    ? focus.Name
                    : $"{State}";
                _waits.Add(($"{_press} to {news}", Stopwatch.GetElapsedTime(_pressedAt).TotalMilliseconds));
                (_isWaiting, _steps) = (false, 0);
            }

            _wasCovered = IsCovered;

            return;
        }

        // A button can be seen only once it is there.
        _steps = IsWaitingForChoice ? 0 : _steps + 1;
        if (State == MatchState.MatchStart)
        {
            if (_steps >= StepsOfPlay)
            {
                _matchesLeft--;
                Press("the whistle", () => Client!.Modules.Get<IMatchEndHandler>().EndMatch().Forget());
            }
        }
        else if (_steps >= StepsToLook)
        {
            if (_matchesLeft == 0 && State is MatchState.MatchCompleted)
            {
                Client!.Settings.Host.Quit();
            }
            else if (!TryPress("skip"))
            {
                TryPress("submit");
            }
        }
    }

    private bool TryPress(string action)
    {
        var name = action == "skip" ? "skip" : (_world.Input.Focus.Current as Component)?.Name ?? action;
        var isPressed = false;
        Press(name, () => isPressed = _world.Input.TryPress(action));
        _isWaiting = isPressed;
        return isPressed;
    }

    private void Press(string name, Action press)
    {
        _known.Clear();
        _known.UnionWith(_world.All<IFocusTarget>());
        (_press, _knownState, _pressedAt, _isWaiting) = (name, State, Stopwatch.GetTimestamp(), true);
        press();
    }
}
