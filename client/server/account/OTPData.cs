using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Server.Account;

/// <summary>The one-time code that was sent last. What it says only the player knows.</summary>
public sealed class OTPData : BaseDataRecord
{
    [JsonProperty("expiresAt")]
    public DateTimeOffset ExpiresAt { get; private set; }

    [JsonProperty("id")]
    public string? Id { get; private set; }

    public override string GetJSONName() => "otp";
}
