using Client.Core.Records;
using Newtonsoft.Json;

namespace Client.Match.Tutorial;

/// <summary>The moments of a match at which a lesson can begin.</summary>
public enum TagType
{
    Match = 0,
    Summary = 1,
}

/// <param name="MatchNumber">Counted with the match that is being played.</param>
/// <param name="MatchAsset">The lesson that begins with the match.</param>
/// <param name="LobbyAsset">The lesson that begins with its summary.</param>
public sealed record TutorialConfig(int MatchNumber, string? MatchAsset, string? LobbyAsset);

public sealed class TutorialIdData : BaseDataRecord
{
    /// <summary>The script of the match that is a lesson.</summary>
    public const string MatchTutorialAssetName = "TutorialMocks/mock-default-tutorial";

    [JsonProperty("configs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<TutorialConfig> Configs { get; private set; } = [];

    public override string GetJSONName() => "tutorials";
}
