using Client.Core.Records;

namespace Client.Match.Score;

public sealed class MatchScoreData : BaseDataRecord
{
    public const string MatchScoreAssetName = "GBMatchScore";

    public bool AllowedToShow { get; set; } = true;

    public override string GetJSONName() => "match_score";
}
