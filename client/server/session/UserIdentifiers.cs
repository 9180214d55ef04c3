using Newtonsoft.Json;

namespace Client.Server.Session;

/// <summary>By what the server knows a device again. Only what is set is sent.</summary>
[JsonObject(MemberSerialization.OptIn)]
public sealed class UserIdentifiers(string soccerId)
{
    [JsonProperty("soccer-device-id")]
    public string SoccerID { get; } = soccerId;

    [JsonProperty("ios-vendor-id")]
    public string? IOSVendorId { get; set; }

    [JsonProperty("icloud-id")]
    public string? ICloudId { get; set; }

    [JsonProperty("android-vendor-id")]
    public string? AndroidVendorID { get; set; }

    [JsonProperty("firebase-user-id")]
    public string? FirebaseUserID { get; set; }
}
