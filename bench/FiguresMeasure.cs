using System.Diagnostics;
using System.Numerics;
using Client.Core;
using Client.Core.Flows;
using Client.Features.Collection;
using Client.Features.Lobby;
using Scene;
using Scene.Assets;
using Scene.Widgets;
using Sixaside.Window;

namespace Bench;

/// <summary>Whether a collection of everybody opens at once and scrolls evenly.</summary>
internal sealed class FiguresMeasure : IMeasure
{
    // From one end to the other in so many seconds.
    private const float Sweep = 6f;

    private readonly Stage _stage = new(Vector2.Zero, new Vector2(1280f, 720f));

    public string Name => "figures";

    public string Description => "forty living athletes in one row: the longest picture while it opens, frames a second while it scrolls";

    public object? Run(BenchOptions options)
    {
        using var window = new GameWindow(smoothEdges: false) { WaitsForDisplay = false };
        var world = new World();
        world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
        var frame = new Frame(world, AssetStore.Shared.Root);
        using var game = new FreshGame(world);
        WarmUp.Start().Join();
        WaitForLobby(world, frame);

        var watch = Stopwatch.StartNew();
        Open(world);
        var opening = new List<double> { watch.Elapsed.TotalMilliseconds };
        for (var i = 0; i < 90; i++)
        {
            opening.Add(Picture(world, frame));
        }

        var list = world.All<ScrollView>()[0];
        var scrolling = new List<double>();
        for (var i = 0; i < options.Count(720); i++)
        {
            var place = i / 60f / Sweep % 2f;
            list.HorizontalPosition = place < 1f ? place : 2f - place;
            scrolling.Add(Picture(world, frame));
        }

        var resting = Enumerable.Range(0, 120).Select(_ => Picture(world, frame)).ToList();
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

    private void WaitForLobby(World world, Frame frame)
    {
        while (BaseClient.Instance?.Modules.Get<ILobbyModule>().IsInLobby != true)
        {
            Picture(world, frame);
        }

        for (var i = 0; i < 120; i++)
        {
            Picture(world, frame);
        }
    }

    private static void Open(World world) =>
        world.Invoke(BaseClient.Instance!.Factories.Get<IFlowFactory>().Create<OpenBallersCollectionFlow>().Execute);

    private double Picture(World world, Frame frame)
    {
        var watch = Stopwatch.StartNew();
        world.Step();
        frame.Record();
        frame.Draw(_stage, part: 1f);
        return watch.Elapsed.TotalMilliseconds;
    }
}
