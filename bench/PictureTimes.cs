using Sixaside.Window;

namespace Bench;

/// <summary>How long the pictures of one scene take, whole and without a part of theirs.</summary>
internal sealed class PictureTimes
{
    // They take turns, so that other work on the machine slows them all alike.
    private static readonly FrameParts[] Hidden = [FrameParts.None, FrameParts.Figures, FrameParts.Interface];

    private readonly List<double>[] _times = [[], [], []];
    private readonly List<double> _steps = [];
    private readonly List<double> _pauses = [];

    public static string Head => "         a second  slowest 1%  a picture  its step  figures  interface  collections besides";

    public int Count => _steps.Count;

    /// <summary>What to leave out of the next picture.</summary>
    public FrameParts NextHidden => Hidden[Count % Hidden.Length];

    /// <param name="pause">What a collection of garbage took of it. That is no fault of the scene, and counts by itself.</param>
    public void Add(TimeSpan step, TimeSpan whole, TimeSpan pause)
    {
        _times[Count % Hidden.Length].Add((whole - pause).TotalMilliseconds);
        _steps.Add(step.TotalMilliseconds);
        if (pause > TimeSpan.Zero)
        {
            _pauses.Add(pause.TotalMilliseconds);
        }
    }

    /// <summary>Writes a line below the <see cref="Head"/>.</summary>
    public object Tell(string scene)
    {
        var times = _times.Select(times => times.Order().ToArray()).ToArray();
        var (whole, median) = (times[0], Median(times[0]));
        var result = new
        {
            fps = Math.Round(1000.0 / whole.Average(), 1),
            fpsLow = Math.Round(1000.0 / whole[(int)(whole.Length * 0.99)], 1),
            frameMs = Math.Round(median, 1),
            stepMs = Math.Round(Median(_steps.Order().ToArray()), 1),
            figuresMs = Math.Round(median - Median(times[1]), 1),
            interfaceMs = Math.Round(median - Median(times[2]), 1),
            longestPauseMs = Math.Round(_pauses.DefaultIfEmpty().Max(), 1),
        };
        Console.WriteLine(
            $"{scene,-7}{result.fps,10:0.0}{result.fpsLow,12:0.0}{result.frameMs,8:0.0} ms{result.stepMs,7:0.0} ms"
            + $"{result.figuresMs,6:0.0} ms{result.interfaceMs,8:0.0} ms  {_pauses.Count}, up to {result.longestPauseMs:0} ms");
        return result;
    }

    private static double Median(double[] sorted) => sorted[sorted.Length / 2];
}
