// The log is for development builds only; this file is always one.
#define DEBUG

using Client.Core.Logging;
using Client.Platform;

namespace Tests.Client.Core.Logging;

public sealed class LogServiceTests
{
    [Fact]
    public void A_line_names_who_wrote_it_also_from_inside_an_asynchronous_method()
    {
        var message = Guid.NewGuid().ToString();
        var lines = new List<(LogLevel, string)>();
        void Note(LogLevel level, string line)
        {
            if (line.Contains(message, StringComparison.Ordinal))
            {
                lines.Add((level, line));
            }
        }

        EngineLog.Written += Note;
        LogService.LogWarning(message, LogData.Network);
        _ = WriteLater();
        EngineLog.Written -= Note;

        Assert.Equal([(LogLevel.Warning, $"[LogServiceTests] {message}"), (LogLevel.Log, $"[LogServiceTests] {message}")], lines);

        async Task WriteLater()
        {
            LogService.Log(message);
            await Task.CompletedTask;
        }
    }
}
