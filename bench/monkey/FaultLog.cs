namespace Bench.Monkey;

/// <summary>Keeps each fault once, with what was pressed last.</summary>
internal sealed class FaultLog
{
    private const int PressesTold = 25;

    private readonly Queue<string> _last = [];
    private readonly HashSet<string> _known = [];
    private readonly List<string> _faults = [];

    /// <summary>What went wrong, each with the presses before it.</summary>
    public IReadOnlyList<string> Faults => _faults;

    public void Note(string press)
    {
        _last.Enqueue(press);
        if (_last.Count > PressesTold)
        {
            _last.Dequeue();
        }
    }

    public void Report(string fault, string details)
    {
        if (_known.Add(fault))
        {
            _faults.Add($"{fault}\n    after {string.Join(" | ", _last)}\n    {details.ReplaceLineEndings("\n    ")}");
        }
    }
}
