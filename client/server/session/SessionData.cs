using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Server.Session;

/// <summary>What a long absence does to the client.</summary>
public enum SessionReloadType
{
    None = 0,
    Soft = 1,

    /// <summary>It starts anew.</summary>
    Hard = 2,
}

public sealed class SessionData : BaseDataRecord
{
    public const string SoccerSaveKey = "SoccerKey";
    public const string LoginSaveKey = "LoginKey";

    /// <summary>An absence longer than this ends in a reload.</summary>
    public static readonly TimeSpan ReloadSpan = TimeSpan.FromMinutes(15);

    [JsonProperty("token")]
    public string? SessionToken { get; private set; }

    [JsonProperty("id")]
    public string? SessionId { get; private set; }

    [JsonProperty("country")]
    public string? Country { get; private set; }

    [JsonProperty("region")]
    public string? Region { get; private set; }

    [JsonProperty("playerId")]
    public string? PlayerId { get; private set; }

    [JsonProperty("email")]
    public string? UserEmail { get; set; }

    [JsonProperty("nickname")]
    public string? Nickname { get; set; }

    [JsonProperty("flag")]
    public string? HomeFlagSignature { get; set; }

    [JsonProperty("daysSinceJoined")]
    public int DaysSinceJoined { get; private set; }

    // Replaced, not merged: a segment that the player has left must go.
    [JsonProperty("segment", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public Dictionary<string, string> Segment { get; private set; } = [];

    [JsonProperty("reloadType")]
    public SessionReloadType ReloadType { get; private set; } = SessionReloadType.Hard;

    [JsonProperty("lifetimePlayerMatchesCount")]
    public int LifetimeMatchesPlayed { get; private set; }

    /// <summary>There is a session, and nothing keeps the game from going on.</summary>
    public bool IsConnected { get; set; }

    /// <summary>When the window last gained or lost the focus.</summary>
    public DateTimeOffset? UnfocusTime { get; set; }

    public override string GetJSONName() => "session";

    public void Clear() => SessionToken = Country = Region = PlayerId = UserEmail = Nickname = null;
}
