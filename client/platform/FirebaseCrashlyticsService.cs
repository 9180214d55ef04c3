using Client.Core;

namespace Client.Platform;

public interface IFirebaseCrashlyticsService
{
    void SetUserId(string? userId);

    /// <summary>Notes an error that the game survived.</summary>
    void ReportException(string message);
}

/// <summary>The crash reporter: "crashes.log" in the player's folder.</summary>
[RegisteredAs<IFirebaseCrashlyticsService>]
public sealed class FirebaseCrashlyticsService : BaseService, IFirebaseCrashlyticsService
{
    private static FirebaseCrashlyticsService? _ready;
    private readonly LocalReport _report;

    public FirebaseCrashlyticsService(BaseClient client)
        : base(client.Services)
    {
        _report = new LocalReport(client.Settings, "crashes.log");
        _services.Get<IFirebaseService>().OnFirebaseInitialised += () => _ready = this;
    }

    /// <summary>Whether the developer log may write here; once true it stays so.</summary>
    public static bool IsFirebaseInitialised => _ready != null;

    public void SetUserId(string? userId) => _report.Write($"user {userId}");

    public void ReportException(string message) => _report.Write($"error {message}");

    internal static void LogLine(string message) => _ready?._report.Write(message);
}
