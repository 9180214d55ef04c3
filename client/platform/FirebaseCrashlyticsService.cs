using Client.Core;
using Scene;

namespace Client.Platform;

public interface IFirebaseCrashlyticsService
{
    void SetUserId(string? userId);

    /// <summary>Notes an error that the game survived.</summary>
    void ReportException(string message);

    /// <summary>Notes what may help to understand the errors around it.</summary>
    void Log(string line);
}

/// <summary>The crash reporter: "crashes.log" in the player's folder. Failures that did not stop the game stand there, too.</summary>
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
        client.Failures.Reported += ReportFailure;
        client.Lifetime.Register(() => client.Failures.Reported -= ReportFailure);
    }

    /// <summary>Whether the developer log may write here; once true it stays so.</summary>
    public static bool IsFirebaseInitialised => _ready is not null;

    public void SetUserId(string? userId) => _report.Write($"user {userId}");

    public void ReportException(string message) => _report.Write($"error {message}");

    public void Log(string line) => _report.Write(line);

    internal static void LogLine(string message) => _ready?.Log(message);

    private void ReportFailure(Failure failure) => ReportException($"{failure.Owner}: {failure.Exception}");
}
