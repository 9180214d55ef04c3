using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Lobby.Identity;

public sealed class PlayerIdentityData : BaseDataRecord
{
    public const string PlayerIdentityRootName = "Player Identity Root";
    public const string PlainAwayFlag = "blades:hexagon-chevron:lightning:1";

    /// <summary>How many flags there are to choose from.</summary>
    [JsonProperty("amountOfFlagsInIdentity")]
    public int AmountOfFlagsInIdentity { get; private set; } = 30;

    /// <summary>Of the last opponents; a plain one for those without a flag.</summary>
    public string AwayFlagSprite { get; set; } = PlainAwayFlag;

    public FlagComponentsDataSO FlagComponentsData { get; set; } = null!;

    /// <summary>Whether the player is choosing a name and a flag.</summary>
    public bool IsOpened { get; set; }

    public override string GetJSONName() => "player_identity";
}
