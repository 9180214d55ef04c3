using Bench;
using Client.Core;
using Client.Start;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Screens;

/// <summary>Somebody who looks around in the game: opens screens, presses what can be pressed, and goes back.</summary>
internal sealed class Visitor(SamplePlayer player) : IDisposable
{
    private const int MostStepsToOpen = 1200;

    // Long enough for the animations with which screens come and go.
    private const int StepsUntilStill = 90;

    // After ten seconds without anything to press, players end the program.
    private const int StepsOfPatience = 600;

    // One press may open several packs, each with its cards.
    private const int MostWaysBack = 16;

    public TestClient Game { get; } = new TestClient(player: player, prepare: SlowComputer.Prepare).UntilStarted();

    /// <summary>What a press reaches, by its way through the tree.</summary>
    public Dictionary<string, Selectable> Controls
    {
        get
        {
            var found = new Dictionary<string, Selectable>();
            foreach (var control in Game.World.All<Selectable>().Where(control => control.IsUsable && IsOnTop(control)))
            {
                var path = string.Join('/', Ancestors(control.SceneObject).Reverse());
                found.Add(Enumerable.Range(1, int.MaxValue).Select(i => $"{path}#{i}").First(name => !found.ContainsKey(name)), control);
            }

            return found;
        }
    }

    /// <returns>Whether it ends: the screen is there.</returns>
    public bool Go(Func<GameClient, Task> way)
    {
        var running = Task.CompletedTask;
        Game.Do(() => (running = way(Game.Root)).Forget());
        for (var left = MostStepsToOpen; left > 0 && !running.IsCompleted; left--)
        {
            Game.Step();
        }

        Game.Step(StepsUntilStill);
        return running.IsCompletedSuccessfully;
    }

    public void Press(string control)
    {
        Game.Player.Click(Controls[control]);
        Game.Step(StepsUntilStill);
    }

    /// <summary>Waits for something to press: goals are celebrated, and a server takes its time.</summary>
    public bool HasControls()
    {
        for (var left = StepsOfPatience; left > 0 && Controls.Count == 0; left--)
        {
            Game.Step();
        }

        return Controls.Count > 0;
    }

    /// <summary>Closes one thing after the other until what they look for can be pressed.</summary>
    public bool TryGoBack(Func<IReadOnlyDictionary<string, Selectable>, bool> isThere)
    {
        for (var left = MostWaysBack; left > 0 && HasControls() && !isThere(Controls); left--)
        {
            Game.Player.Tap(Key.Escape);
            Game.Step(StepsUntilStill);
        }

        return isThere(Controls);
    }

    public void Dispose() => Game.Dispose();

    private static IEnumerable<string> Ancestors(SceneObject? part)
    {
        for (; part is not null; part = part.Parent)
        {
            yield return part.Name;
        }
    }

    private static bool IsOnTop(Selectable control)
    {
        var rect = control.SceneObject.GetComponent<RectTransform>()!;
        return control.World.Screen.Touches(control.SceneObject, rect.LocalToScreen(rect.Rect.Center));
    }
}
