using System.Diagnostics;
using System.Numerics;
using Client.Core;
using Client.Features.Lobby;
using Client.Match.Bridge;
using Client.Match.Presentation.Cutscenes;
using Client.Match.Sequence;
using Scene;
using Scene.Assets;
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

    private readonly Stage _stage = new(Vector2.Zero, new Vector2(1280f, 720f));
    private readonly World _world = new();
    private Frame _frame = null!;

    public string Name => "frames";

    public string Description => "lobby, match and goals in a window of 1280x720: frames a second and where their time goes";

    private static bool IsInLobby => BaseClient.Instance?.Modules.Get<ILobbyModule>().IsInLobby == true;

    public object? Run(BenchOptions options)
    {
        using var window = new GameWindow(smoothEdges: false) { WaitsForDisplay = false };
        _world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
        _frame = new Frame(_world, AssetStore.Shared.Root);
        using var game = new FreshGame(_world);
        WarmUp.Start().Join();
        var (count, lobby, match, goals) = (options.Count(600), new PictureTimes(), new PictureTimes(), new PictureTimes());
        PassUntil(() => IsInLobby);
        for (var i = -FirstPictures; i < count; i++)
        {
            Measure(i < 0 ? new() : lobby);
        }

        PassUntil(IsInMatch);
        for (var i = -FirstPictures; match.Count < count || goals.Count < count; i++)
        {
            Play();
            Measure(i < 0 ? new() : _world.All<TransitionCutscene>().Count > 0 ? goals : match);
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
            var moment = (int)(_world.Clock.Step % Round);
            foreach (var (key, down, up) in Moves)
            {
                if (moment == down || moment == up)
                {
                    _world.Input.State.FeedKey(key, moment == down);
                }
            }

            // Goals are too rare to wait for them. While one is celebrated, no other counts.
            if (match.Count >= count)
            {
                var client = BaseClient.Instance!;
                var scorer = client.Modules.Get<IMatchModule>().GetAthletesData()[0];
                _world.Invoke(() => client.Modules.Get<IGoalHandler>().HandleGoal(scorer).Forget());
            }
        }
    }

    private bool IsInMatch()
    {
        // The first thing that the game offers is to play.
        _world.Input.State.FeedKey(Key.Enter, _world.Clock.Step % 30 == 0);
        return _world.All<Figure>().Count >= Athletes && !_world.Screen.Items.Any(item => item.HidesAll(_stage.Size));
    }

    private void PassUntil(Func<bool> condition)
    {
        while (!condition())
        {
            Measure(new());
        }
    }

    /// <summary>One step and its picture.</summary>
    private void Measure(PictureTimes times)
    {
        var (watch, pauses) = (Stopwatch.StartNew(), GC.GetTotalPauseDuration());
        _world.Step();
        _frame.Record();
        var step = watch.Elapsed;
        _frame.Hidden = times.NextHidden;
        _frame.Draw(_stage, part: 1f);
        times.Add(step, watch.Elapsed, GC.GetTotalPauseDuration() - pauses);
    }
}
