namespace Client.Server;

/// <summary>Who the player is for the game server.</summary>
public interface ISessionModule
{
    int DaysSinceJoined { get; }

    /// <summary>Every segment as "key:value", joined by ";".</summary>
    string SegmentAnalyticData { get; }

    bool IsFirstTimeOpeningApp { get; }

    /// <summary>Always ends normally; what went wrong stands in a popup.</summary>
    Task CreateSession();

    string? GetCountry();

    string? GetRegion();

    string? GetPlayerID();

    string? GetSessionToken();

    string? GetSessionID();

    bool IsLoggedInAndConnected();

    /// <summary>The account has no address any more, as far as this client knows.</summary>
    void ResetUserEmail();

    void SaveLoginToken();

    SegmentValue GetSegment(SegmentKey key);
}
