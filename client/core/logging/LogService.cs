using System.Diagnostics;
using System.Runtime.CompilerServices;
using Client.Platform;

namespace Client.Core.Logging;

/// <summary>
/// The developer log. Calls to it are left out of a release build, arguments included. What must not get lost goes to the failure log
/// or to the crash reporter.
/// </summary>
public static class LogService
{
    private const string Development = "DEBUG";

    [Conditional(Development)]
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void LogDebug(string message, LogData? category = null)
    {
        if (EngineLog.ShowsDebugLines)
        {
            LogInternal(message, LogLevel.Log, category);
        }
    }

    [Conditional(Development)]
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void Log(string message, LogData? category = null, bool sendToCrashReporter = false)
    {
        LogInternal(message, LogLevel.Log, category);
        ReportIf(sendToCrashReporter, message);
    }

    [Conditional(Development)]
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void LogWarning(string message, LogData? category = null, bool sendToCrashReporter = false)
    {
        LogInternal(message, LogLevel.Warning, category);
        ReportIf(sendToCrashReporter, message);
    }

    [Conditional(Development)]
    [MethodImpl(MethodImplOptions.NoInlining)]
    public static void LogError(string message, LogData? category = null, bool sendToCrashReporter = false)
    {
        LogInternal(message, LogLevel.Error, category);
        ReportIf(sendToCrashReporter, message);
    }

    [Conditional(Development)]
    public static void LogException(Exception error, bool sendToCrashReporter = false)
    {
        EngineLog.Write(LogLevel.Exception, $"{error}");
        ReportIf(sendToCrashReporter, $"{error}");
    }

    /// <param name="message">What the line says.</param>
    /// <param name="level">Which of the engine's logs takes it.</param>
    /// <param name="category">Shown only where colours are; elsewhere the class that logs stands in its place.</param>
    [MethodImpl(MethodImplOptions.NoInlining)]
    internal static void LogInternal(string message, LogLevel level, LogData? category)
    {
        category = EngineLog.ShowsCategories ? category : null;
        var caller = NameOf(new StackFrame(2).GetMethod()?.DeclaringType);
        if (caller is null)
        {
            EngineLog.Write(LogLevel.Log, category is null ? message : $"<color=#{category.Color}>{category.Type}</color> {message}");
            return;
        }

        var line = category is null ? $"[{caller}] {message}" : $"<color=#{category.Color}>{category.Type} |</color> {message}";
        EngineLog.Write(level is LogLevel.Warning or LogLevel.Error ? level : LogLevel.Log, line);
    }

    internal static void ReportInternal(string message)
    {
        if (!FirebaseCrashlyticsService.IsFirebaseInitialised)
        {
            return;
        }

        try
        {
            FirebaseCrashlyticsService.LogLine(message);
        }
        catch (Exception failure)
        {
            EngineLog.Write(LogLevel.Exception, $"{failure}");
        }
    }

    private static void ReportIf(bool isWanted, string message)
    {
        if (isWanted)
        {
            ReportInternal(message);
        }
    }

    // What an asynchronous method or a lambda runs in has a name of the compiler's making; the class around it is meant.
    private static string? NameOf(Type? type)
    {
        while (type is { Name: ['<', ..], DeclaringType: { } outer })
        {
            type = outer;
        }

        return type?.Name;
    }
}
