using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Features.Lobby.Identity;

public sealed class PlayerIdentityData : BaseDataRecord
{
    public const string PlayerIdentityRootName = "Player Identity Root";

    /// <summary>How many flags there are to choose from.</summary>
    [JsonProperty("amountOfFlagsInIdentity")]
    public int AmountOfFlagsInIdentity { get; private set; } = 30;

    /// <summary>Of the last opponents, if they have one.</summary>
    public string? AwayFlagSprite { get; set; }

    public FlagComponentsDataSO FlagComponentsData { get; set; } = null!;

    /// <summary>Whether the player is choosing a name and a flag.</summary>
    public bool IsOpened { get; set; }

    public override string GetJSONName() => "player_identity";
}
