using Client.Core;
using Client.Features.Rewards.Purchasing;

namespace Client.Platform;

/// <summary>Attribution: tells where players came from and how long they stay.</summary>
public interface ISingularService
{
    void SetUserID(string? userId);

    void Initialize();

    Task Start();

    void TrackEvent(string eventName, IReadOnlyDictionary<string, object>? attributes = null);

    /// <summary>Something was bought.</summary>
    void TrackRevenueProduct(StoreProduct product, IReadOnlyDictionary<string, object> attributes);

    void ReportAppLaunch(string? userId);

    void AttemptReportRetention(int daysSinceJoined);

    void ReportMatchCount(int matchCount);
}

/// <summary>Attribution of this computer: "attribution.log" in the player's folder. Nothing leaves it.</summary>
[RegisteredAs<ISingularService>]
public sealed class SingularService(BaseClient client) : BaseService(client.Services), ISingularService
{
    private static readonly int[] RetentionDaysToReport = [1, 3, 7];

    // Once for each run of the program, however often the game is loaded.
    private static bool _isInitialised;

    private readonly LocalReport _report = new(client.Settings, "attribution.log");

    public void SetUserID(string? userId) => _report.Write($"user {userId}");

    public void Initialize()
    {
        if (!_isInitialised)
        {
            _isInitialised = true;
            _report.Write("initialised");
        }
    }

    public Task Start() => Task.CompletedTask;

    public void TrackEvent(string eventName, IReadOnlyDictionary<string, object>? attributes = null) =>
        _report.Write(attributes is { Count: > 0 }
            ? $"{eventName} {string.Join(", ", attributes.Select(attribute => $"{attribute.Key}: {attribute.Value}"))}"
            : eventName);

    public void TrackRevenueProduct(StoreProduct product, IReadOnlyDictionary<string, object> attributes) =>
        TrackEvent($"revenue {product.LocalizedPrice} {product.Id}", attributes);

    public void ReportAppLaunch(string? userId) => TrackEvent("sng_app_launch");

    public void AttemptReportRetention(int daysSinceJoined)
    {
        var key = $"reported_retention_for_day_{daysSinceJoined}";
        if (!RetentionDaysToReport.Contains(daysSinceJoined) || client.Preferences.GetInt(key) == 1)
        {
            return;
        }

        // The seventh day is remembered and not told.
        if (daysSinceJoined is 1 or 3)
        {
            TrackEvent($"sng_retention_report_{daysSinceJoined}");
        }

        client.Preferences.SetInt(key, 1);
        client.Preferences.Save();
    }

    public void ReportMatchCount(int matchCount)
    {
        if (matchCount is 3 or 4 or 5 or 6 or 10)
        {
            TrackEvent($"sng_matches_played_{matchCount}");
        }
    }
}
