using System.Diagnostics;
using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Scene;
using Scene.Widgets;
using Sixaside.Window;

namespace Bench;

/// <summary>Whether a collection of everybody opens at once and scrolls evenly.</summary>
internal sealed class FiguresMeasure : IMeasure
{
    // From one end to the other in so many seconds.
    private const float Sweep = 6f;

    public string Name => "figures";

    public string Description => "forty living athletes in one row: the longest picture while it opens, frames a second while it scrolls";

    public object? Run(BenchOptions options)
    {
        using var game = new FreshGame();
        WarmUp.Start().Join();
        WaitForLobby(game);

        var watch = Stopwatch.StartNew();
        Open(game.World);
        var opening = new List<double> { watch.Elapsed.TotalMilliseconds };
        for (var i = 0; i < 90; i++)
        {
            opening.Add(Picture(game));
        }

        var list = game.World.All<ScrollView>()[0];
        var scrolling = new List<double>();
        for (var i = 0; i < options.Count(720); i++)
        {
            var place = i / 60f / Sweep % 2f;
            list.HorizontalPosition = place < 1f ? place : 2f - place;
            scrolling.Add(Picture(game));
        }

        var resting = Enumerable.Range(0, 120).Select(_ => Picture(game)).ToList();
        var result = new
        {
            longestWhileOpening = Math.Round(opening.Max(), 1),
            fpsScrolling = Math.Round(1000.0 / scrolling.Average()),
            fpsLow = Math.Round(1000.0 / scrolling.Order().ElementAt((int)(scrolling.Count * 0.99))),
            fpsResting = Math.Round(1000.0 / resting.Average()),
        };
        Console.WriteLine(string.Join(' ', opening.Take(30).Select(time => $"{time:0}")));
        Console.WriteLine(
            $"opens with no picture over {result.longestWhileOpening} ms; scrolls with {result.fpsScrolling} frames a second, "
            + $"{result.fpsLow} in the slowest hundredth; rests with {result.fpsResting}");
        return result;
    }

    private static void WaitForLobby(FreshGame game)
    {
        while (!FreshGame.IsInLobby)
        {
            Picture(game);
        }

        for (var i = 0; i < 120; i++)
        {
            Picture(game);
        }
    }

    private static void Open(World world) =>
        world.Invoke(BaseClient.Instance!.Factories.Get<IFlowFactory>().Create<OpenBallersCollectionFlow>().Execute);

    private static double Picture(FreshGame game)
    {
        var watch = Stopwatch.StartNew();
        game.Step();
        game.Draw();
        return watch.Elapsed.TotalMilliseconds;
    }
}
