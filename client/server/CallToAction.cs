using Newtonsoft.Json;

namespace Client.Server;

/// <summary>Something that the player may do, with the signature by which the server knows it again.</summary>
public sealed record CallToAction([property: JsonProperty("action")] string Action, [property: JsonProperty("sig")] string Signiature);

public sealed record Cost([property: JsonProperty("currency")] string Currency, [property: JsonProperty("amount")] int Amount);

public sealed record Reward([property: JsonProperty("amount")] int Amount, [property: JsonProperty("meta")] RewardMetadata? Meta);

public sealed record RewardMetadata([property: JsonProperty("multiplier")] int Multiplier);
