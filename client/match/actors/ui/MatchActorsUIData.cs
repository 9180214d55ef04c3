using Client.Core.Records;

namespace Client.Match.Actors.Ui;

public sealed class MatchActorsUIData : BaseDataRecord
{
    public const string ViewAssetName = "GBMatchActorsUI";

    public override string GetJSONName() => "match_actors_ui";
}
