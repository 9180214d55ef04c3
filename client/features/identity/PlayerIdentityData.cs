using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Identity;

public sealed class PlayerIdentityData : BaseDataRecord
{
    public const string PlayerIdentityRootName = "Player Identity Root";

    /// <summary>How many flags there are to choose from.</summary>
    [JsonProperty("amountOfFlagsInIdentity")]
    public int AmountOfFlagsInIdentity { get; private set; } = 30;

    public override string GetJSONName() => "player_identity";
}
