using System.Collections.Concurrent;
using System.Text.RegularExpressions;

namespace Client.Platform;

/// <summary>
/// A text file in the player's folder that takes what would go to an outside service. Writing never fails and never holds the game up.
/// </summary>
internal sealed partial class LocalReport(ClientSettings settings, string fileName)
{
    // Two files of this size at most: the last one and the one before it.
    private const long MostBytes = 2_000_000;

    private readonly string _path = Path.Combine(settings.DataFolder, fileName);
    private readonly ConcurrentQueue<string> _lines = new();
    private int _isWriting;

    public void Write(string line)
    {
        // Players send these files to others when they ask for help.
        line = EmailAddress().Replace(line, "(address)");
        if (settings.ReportSink is { } sink)
        {
            sink(fileName, line);
            return;
        }

        _lines.Enqueue($"{DateTimeOffset.UtcNow:O} {line}");
        StartWriting();
    }

    [GeneratedRegex(@"[\w.+-]+@[\w-]+(\.[\w-]+)+")]
    private static partial Regex EmailAddress();

    private void StartWriting()
    {
        if (!_lines.IsEmpty && Interlocked.Exchange(ref _isWriting, 1) == 0)
        {
            ThreadPool.QueueUserWorkItem(static report => report.WriteWaiting(), this, preferLocal: false);
        }
    }

    private void WriteWaiting()
    {
        try
        {
            Directory.CreateDirectory(settings.DataFolder);
            if (new FileInfo(_path) is { Exists: true, Length: > MostBytes })
            {
                File.Move(_path, _path + ".old", overwrite: true);
            }

            using var file = new StreamWriter(_path, append: true);
            while (_lines.TryDequeue(out var line))
            {
                file.WriteLine(line);
            }
        }
        catch (Exception failure) when (failure is IOException or UnauthorizedAccessException)
        {
            // A full disk costs the report, not the game.
            _lines.Clear();
        }
        finally
        {
            Interlocked.Exchange(ref _isWriting, 0);
        }

        // A line may have come between the last look and the end.
        StartWriting();
    }
}
