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
    /// <summary>Which match is a lesson: its script, without the folder.</summary>
    public string MatchTutorialTag { get; set; } = "mock-default-tutorial";

    /// <summary>Scripts that are at hand already, by their tags. All others are read from the content.</summary>
    public Dictionary<string, string> LoadedTutorials { get; } = [];

    [JsonProperty("configs", ObjectCreationHandling = ObjectCreationHandling.Replace)]
    public List<TutorialConfig> Configs { get; private set; } = [];

    public override string GetJSONName() => "tutorials";
}
