using System.Diagnostics;
using Client.Core;
using Client.Match.Bridge;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Sequence;
using Scene;
using Scene.Input;
using Scene.Rendering;
using Sixaside.Window;

namespace Bench;

/// <summary>How fast the lobby, a match and its goals are drawn, and what the parts of their pictures cost.</summary>
internal sealed class FramesMeasure : IMeasure
{
    private const int FirstPictures = 60;
    private const int Athletes = 12;

    // What a player does in a second and a half, over and over: each key with the step at which it goes down and comes up.
    private const int Round = 90;
    private static readonly (Key Key, int Down, int Up)[] Moves = [(Key.D, 0, 70), (Key.Shift, 10, 40), (Key.J, 45, 55), (Key.L, 75, 85)];

    public string Name => "frames";

    public string Description => "lobby, match and goals in a window of 1280x720: frames a second and where their time goes";

    public object? Run(BenchOptions options)
    {
        using var game = new FreshGame();
        var world = game.World;
        WarmUp.Start().Join();
        var (count, lobby, match, goals) = (options.Count(600), new PictureTimes(), new PictureTimes(), new PictureTimes());
        PassUntil(game, () => FreshGame.IsInLobby);
        for (var i = -FirstPictures; i < count; i++)
        {
            Measure(game, i < 0 ? new() : lobby);
        }

        PassUntil(game, () => IsInMatch(world));
        for (var i = -FirstPictures; match.Count < count || goals.Count < count; i++)
        {
            Play();
            Measure(game, i < 0 ? new() : world.All<TransitionCutscene>().Count > 0 ? goals : match);
        }

        Console.WriteLine(PictureTimes.Head);
        var result = new
        {
            lobby = lobby.Tell("lobby"),
            match = match.Tell("match"),
            goals = goals.Tell("goals"),
            memoryMb = Math.Round(Process.GetCurrentProcess().WorkingSet64 / 1048576.0),
        };
        Console.WriteLine($"{result.memoryMb} MB of memory");
        return result;

        void Play()
        {
            var moment = (int)(world.Clock.Step % Round);
            foreach (var (key, down, up) in Moves)
            {
                if (moment == down || moment == up)
                {
                    world.Input.State.FeedKey(key, moment == down);
                }
            }

            // Goals are too rare to wait for them. While one is celebrated, no other counts.
            if (match.Count >= count)
            {
                var client = BaseClient.Instance!;
                var scorer = client.Modules.Get<IMatchModule>().GetAthletesData()[0];
                world.Invoke(() => client.Modules.Get<IGoalHandler>().HandleGoal(scorer).Forget());
            }
        }
    }

    private static bool IsInMatch(World world)
    {
        // The first thing that the game offers is to play.
        world.Input.State.FeedKey(Key.Enter, world.Clock.Step % 30 == 0);
        return world.All<Figure>().Count >= Athletes && !world.Screen.Items.Any(item => item.HidesAll(world.Screen.Size));
    }

    private static void PassUntil(FreshGame game, Func<bool> condition)
    {
        while (!condition())
        {
            Measure(game, new());
        }
    }

    /// <summary>One step and its picture.</summary>
    private static void Measure(FreshGame game, PictureTimes times)
    {
        var (watch, pauses) = (Stopwatch.StartNew(), GC.GetTotalPauseDuration());
        game.Step();
        var step = watch.Elapsed;
        game.Draw(times.NextHidden);
        times.Add(step, watch.Elapsed, GC.GetTotalPauseDuration() - pauses);
    }
}
