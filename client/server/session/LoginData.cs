using Client.Core.Records;
using Client.Server.Account;
using Newtonsoft.Json;

namespace Client.Server.Session;

/// <summary>The token by which the server knows the player.</summary>
public sealed class LoginData : BaseDataRecord
{
    [JsonProperty("token")]
    public string? LoginToken { get; private set; }

    [JsonProperty("playerId")]
    public string? PlayerID { get; private set; }

    [JsonProperty("hasWallet")]
    public bool HasWallet { get; private set; }

    [JsonProperty("isNew")]
    public bool IsNew { get; private set; }

    /// <summary>The open login window, if there is one.</summary>
    public GBLoginModule? Popup { get; set; }

    /// <summary>The address that the player typed last.</summary>
    public string? CachedEmail { get; set; }

    /// <summary>From where the player came to the login.</summary>
    public string LoginSource { get; set; } = "Unknown";

    public override string GetJSONName() => "login";

    public void SetLoginToken(string token) => LoginToken = token;

    public void Clear()
    {
        LoginToken = PlayerID = CachedEmail = null;
        Popup = null;
        HasWallet = IsNew = false;
    }
}
