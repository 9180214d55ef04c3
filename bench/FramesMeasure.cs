using System.Diagnostics;
using System.Numerics;
using Scene;
using Scene.Assets;
using Sixaside.Samples;
using Sixaside.Window;

namespace Bench;

/// <summary>How fast the picture of a match is drawn, and what its parts cost.</summary>
internal sealed class FramesMeasure : IMeasure
{
    private const int WarmUp = 60;

    public string Name => "frames";

    public string Description => "a match-like scene in a window of 1280x720: frames a second and where their time goes";

    public object? Run(BenchOptions options)
    {
        using var window = new GameWindow(smoothEdges: false) { WaitsForDisplay = false };
        var world = new World();
        world.Failures.Reported += failure => Console.Error.WriteLine($"{failure.Owner}: {failure.Exception.Message}");
        StreetMatch.Create(world);
        var frame = new Frame(world, AssetStore.Shared.Root);
        var stage = new Stage(Vector2.Zero, new Vector2(1280f, 720f));

        // Pictures with and without a part take turns, so that other work on the machine slows them all alike.
        FrameParts[] hidden = [FrameParts.None, FrameParts.Figures, FrameParts.Interface];
        var times = hidden.ToDictionary(parts => parts, _ => new List<double>());
        var steps = new List<double>();
        var count = options.Count(900);
        for (var i = -WarmUp; i < count; i++)
        {
            var watch = Stopwatch.StartNew();
            world.Step();
            frame.Record();
            var step = watch.Elapsed.TotalMilliseconds;
            frame.Hidden = hidden[(i + WarmUp) % hidden.Length];
            frame.Draw(stage, part: 1f);
            if (i >= 0)
            {
                steps.Add(step);
                times[frame.Hidden].Add(watch.Elapsed.TotalMilliseconds);
            }
        }

        var whole = times[FrameParts.None].Order().ToArray();
        var result = new
        {
            fps = Math.Round(1000.0 / whole.Average(), 1),
            fpsLow = Math.Round(1000.0 / whole[(int)(whole.Length * 0.99)], 1),
            stepMs = Math.Round(steps.Average(), 2),
            figuresMs = Cost(FrameParts.Figures),
            interfaceMs = Cost(FrameParts.Interface),
            memoryMb = Math.Round(Process.GetCurrentProcess().WorkingSet64 / 1048576.0),
        };
        Console.WriteLine($"{result.fps} frames a second, {result.fpsLow} in the slowest hundredth; a frame takes {whole.Average():0.0} ms");
        Console.WriteLine($"  game step {Share(result.stepMs)}, figures {Share(result.figuresMs)}, interface {Share(result.interfaceMs)}; {result.memoryMb} MB of memory");
        return result;

        double Cost(FrameParts parts) => Math.Round(Math.Max(Median(whole) - Median([.. times[parts].Order()]), 0.0), 2);
        string Share(double milliseconds) => $"{milliseconds:0.0} ms ({milliseconds / whole.Average():0%})";
    }

    private static double Median(double[] sorted) => sorted[sorted.Length / 2];
}
