using Client.Core.Controllers;
using Client.Match.Presentation.Buffs;
using Client.Match.Presentation.Cameras;
using Client.Ui.Screens.Errors;
using Client.Ui.Sound;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Screens;

/// <summary>Presses everything on a screen once, as somebody does who wants to know what it is, and goes back to where they were.</summary>
internal sealed class ScreenWalk(GameScreen screen)
{
    private const int StepsUntilAnswered = 90;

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

    // A match that goes on behind a screen brings effects of its own.
    private static int Listeners(Visitor visitor) => visitor.Game.Root.Modules.Distinct
        .Where(module => module is not (ISoundsAndVFXModule or IBuffModule or IMatchCameraModule))
        .Sum(module => module.Broadcaster.ListenerCount);

    private static bool IsInMatch(Visitor visitor) => visitor.Game.Root.Controllers.Get<IMatchStateProvider>() is var state
        && !state.IsInState(MatchState.None) && !state.IsInState(MatchState.MatchCompleted);

    /// <returns>Whether everything has been pressed.</returns>
    private bool GoOn()
    {
        using var visitor = new Visitor(SamplePlayer.MidSeason);
        visitor.Go(screen.GoThere);
        var before = visitor.Controls.Keys.ToList();
        visitor.Go(screen.Open);
        foreach (var name in visitor.Controls.Keys.Except(_pressed).ToArray())
        {
            if (!visitor.TryGoBack(controls => controls.ContainsKey(name)))
            {
                return false;
            }

            _pressed.Add(name);
            if (visitor.Controls[name] is not Button)
            {
                continue;
            }

            visitor.Press(name);
            if (IsInMatch(visitor) != screen.IsInMatch)
            {
                return false;
            }

            if (!visitor.HasControls())
            {
                _faults.Add($"after {name} there is nothing left to press");
                return false;
            }
        }

        Close(visitor, before);
        var listeners = Listeners(visitor);
        visitor.Go(screen.Open);
        Close(visitor, before);
        for (var left = 3 * StepsUntilAnswered; left > 0 && Listeners(visitor) > listeners; left--)
        {
            // What goes by itself takes its time.
            visitor.Game.Step();
        }

        if (Listeners(visitor) > listeners)
        {
            _faults.Add($"{Listeners(visitor) - listeners} listeners stay when it closes");
        }

        return true;
    }

    private void Close(Visitor visitor, List<string> before)
    {
        // What covers nothing stays until somebody answers it.
        if (visitor.Game.Press<GBErrorUIModule>())
        {
            visitor.Game.Step(StepsUntilAnswered);
        }

        // In a match other buttons come and go.
        if (!visitor.TryGoBack(now => screen.IsInMatch ? before.Exists(now.ContainsKey) : before.TrueForAll(now.ContainsKey)))
        {
            _faults.Add($"the way back ends before {string.Join(", ", before.Except(visitor.Controls.Keys))}");
        }
    }
}
