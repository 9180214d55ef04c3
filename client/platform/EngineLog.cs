namespace Client.Platform;

public enum LogLevel
{
    Error,
    Assert,
    Warning,
    Log,
    Exception,
}

/// <summary>Where the lines of the developer log go. The program that runs the client writes them to its console or a file.</summary>
public static class EngineLog
{
    public static event Action<LogLevel, string>? Written;

    /// <summary>Whether the reader of the log shows coloured labels; a plain file does not.</summary>
    public static bool ShowsCategories { get; set; }

    /// <summary>Whether what is only of use while something is built is written, too.</summary>
    public static bool ShowsDebugLines { get; set; }

    public static void Write(LogLevel level, string line) => Written?.Invoke(level, line);
}
