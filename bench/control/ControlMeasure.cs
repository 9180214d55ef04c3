/*
 * Plays whole matches in parallel with simulated users and gathers how the controls answered. Each
 * match has its own world, user, watches and figures, so the threads share only the bag that takes
 * the finished figures. Play drives one match step by step, and Run merges the results and has
 * ControlTable print them.
 */
using System.Collections.Concurrent;
using Bench.Matches;
using Client.Core.Controllers;
using Scene.Input;
using Scene.Time;
using Server.Tables;

namespace Bench.Control;

/// <summary>Tells whether the controls feel direct: how soon the pitch answers, and whether the user gets the right athlete.</summary>
public sealed class ControlMeasure : IMeasure
{
    /// <summary>
    /// Five minutes of game time, so that a match that does not leave its state still ends.
    /// </summary>
    private const int MostSteps = 300 * SceneClock.StepsPerSecond;

    public string Name => "control";

    public string Description => "how soon athletes answer, and whether the user gets the right one (--device gamepad, mouse)";

    public object? Run(BenchOptions options)
    {
        var bet = TableFile.Read<EconomyTable>(ShippedMatches.ContentFolder, "economy.json").Bet(options.Text("bet") ?? "easy");
        var device = Enum.Parse<Device>(options.Text("device") ?? nameof(Device.Keyboard), ignoreCase: true);
        var played = new ConcurrentBag<ControlFigures>();
        Parallel.For(0, options.Count(12), options.Threads, i =>
        {
            // The seed and the kind of user hang on the index and not on the thread: even matches
            // get the scripted user, odd ones the restless one.
            var seed = options.Seed + i;
            using var match = new ClientMatch(MatchTerms.ForUser(seed, bet), isPlayedByUser: true);
            var hands = Hands.On(device, match.Game.World);
            played.Add(i % 2 == 0
                ? Play(match, new ScriptedUser(match, seed) { Hands = hands }, isSensible: true)
                : Play(match, new RestlessUser(match, seed) { Hands = hands }, isSensible: false));
        });

        var figures = new ControlFigures();
        foreach (var match in played)
        {
            figures.Add(match);
        }

        return new ControlTable(figures).Print();
    }

    /// <param name="match">A new one.</param>
    /// <param name="player">Who plays it.</param>
    /// <param name="isSensible">Whether it says something about the game when the player loses the ball or finds nobody.</param>
    private static ControlFigures Play(ClientMatch match, KeyboardUser player, bool isSensible)
    {
        var figures = new ControlFigures();
        var user = new UserView(match);
        var reactions = new ReactionWatch(user, figures);
        var selection = new SelectionWatch(user, figures);
        var passes = new PassWatch(user, figures);
        // Subscribes to the player's released keys, so it has to exist before the first Play.
        var presses = new PressWatch(user, player, figures);
        for (var steps = 0; match.IsIn(MatchState.MatchStart) && steps < MostSteps; steps++)
        {
            // The order matters: the user acts, the world answers, the view takes in the new step,
            // and only then do the watches compare it with the one before.
            player.Play();
            match.Game.World.Step();
            user.Update();
            reactions.Look();
            presses.Look();
            // The restless user steers and passes at random, which would say nothing about wrong
            // switches or passes.
            if (isSensible)
            {
                selection.Look();
                passes.Look();
            }
        }

        return figures;
    }
}
