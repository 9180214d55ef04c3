using Client.Core;
using Client.Core.Controllers;
using Client.Start;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;
using Tests.Scene.Input;

namespace Tests.Client.Screens;

/// <summary>Presses everything on a screen once, as somebody does who wants to know what it is, and goes back to where they were.</summary>
internal sealed class ScreenWalk(GameScreen screen)
{
    private const int StepsToOpen = 1200;
    private const int StepsToAnswer = 60;

    // After ten seconds without anything to press, players end the program.
    private const int StepsOfPatience = 600;
    private const int MostWaysBack = 4;

    private readonly HashSet<string> _pressed = [];
    private readonly List<string> _faults = [];

    public static IReadOnlyList<string> FindFaults(GameScreen screen)
    {
        var walk = new ScreenWalk(screen);
        while (!walk.GoOn())
        {
            // Something led far away. The rest is pressed in a new game.
        }

        return walk._faults;
    }

    /// <summary>Those that a press reaches, by their way through the tree.</summary>
    private static Dictionary<string, Selectable> Controls(TestClient game)
    {
        var found = new Dictionary<string, Selectable>();
        foreach (var control in game.World.All<Selectable>().Where(control => control.IsUsable && IsOnTop(control)))
        {
            var path = string.Join('/', Ancestors(control.SceneObject).Reverse());
            found.TryAdd(Enumerable.Range(1, int.MaxValue).Select(i => $"{path}#{i}").First(name => !found.ContainsKey(name)), control);
        }

        return found;
    }

    private static IEnumerable<string> Ancestors(SceneObject? part)
    {
        for (; part != null; part = part.Parent)
        {
            yield return part.Name;
        }
    }

    private static bool IsOnTop(Selectable control)
    {
        var rect = control.SceneObject.GetComponent<RectTransform>()!;
        return control.World.Screen.Touches(control.SceneObject, rect.LocalToScreen(rect.Rect.Center));
    }

    private static int Listeners(TestClient game) => game.Root.Modules.Distinct.Sum(module => module.Broadcaster.ListenerCount);

    private static bool IsInMatch(TestClient game) =>
        game.Root.Controllers.Get<IMatchStateProvider>() is var state && !state.IsInState(MatchState.None) && !state.IsInState(MatchState.MatchCompleted);

    /// <returns>Whether everything has been pressed.</returns>
    private bool GoOn()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Run(game, screen.GoThere);
        var before = Controls(game);
        Open(game);
        foreach (var name in Controls(game).Keys.Except(_pressed).ToArray())
        {
            if (!TryGoBack(game, () => Controls(game).ContainsKey(name)))
            {
                return false;
            }

            _pressed.Add(name);
            if (Controls(game)[name] is Button button)
            {
                new Player(game.World).Click(button);
                if (!HasAnswered(game, name))
                {
                    return false;
                }
            }
        }

        Close(game, before);
        var listeners = Listeners(game);
        Open(game);
        Close(game, before);
        if (Listeners(game) > listeners)
        {
            _faults.Add($"{Listeners(game) - listeners} listeners stay when it closes");
        }

        return true;
    }

    /// <returns>Whether the way goes on from here.</returns>
    private bool HasAnswered(TestClient game, string pressed)
    {
        game.Step(StepsToAnswer);
        if (IsInMatch(game) != screen.IsInMatch)
        {
            return false;
        }

        if (!HasControls(game))
        {
            _faults.Add($"after {pressed} there is nothing left to press");
            return false;
        }

        return true;
    }

    /// <summary>Waits for them: goals are celebrated, and a server takes its time.</summary>
    private static bool HasControls(TestClient game)
    {
        for (var left = StepsOfPatience; left > 0 && Controls(game).Count == 0; left--)
        {
            game.Step();
        }

        return Controls(game).Count > 0;
    }

    private void Close(TestClient game, Dictionary<string, Selectable> before)
    {
        // In a match other buttons come and go.
        if (!TryGoBack(game, () => screen.IsInMatch ? before.Keys.Any(Controls(game).ContainsKey) : before.Keys.All(Controls(game).ContainsKey)))
        {
            _faults.Add($"the way back ends before {string.Join(", ", before.Keys.Except(Controls(game).Keys))}");
        }
    }

    private static bool TryGoBack(TestClient game, Func<bool> isThere)
    {
        for (var left = MostWaysBack; left > 0 && HasControls(game) && !isThere(); left--)
        {
            // Some popups leave no choice but one.
            if (Controls(game) is { Count: 1 } only)
            {
                new Player(game.World).Click(only.Values.Single());
            }
            else
            {
                new Player(game.World).Tap(Key.Escape);
            }

            game.Step(StepsToAnswer);
        }

        return isThere();
    }

    private void Open(TestClient game) => Run(game, screen.Open);

    private static void Run(TestClient game, Func<GameClient, Task> way)
    {
        var running = Task.CompletedTask;
        game.Do(() => (running = way(game.Root)).Forget());
        for (var left = StepsToOpen; left > 0 && !running.IsCompleted; left--)
        {
            game.Step();
        }

        game.Step(StepsToAnswer);
    }
}
