using Client.Core.Records;

namespace Client.Match.Calls;

public sealed class MatchServerData : BaseDataRecord
{
    /// <summary>Under this name an answer carries the board of a match.</summary>
    public const string MatchRecordName = "match2";

    /// <summary>The number of the next report. The server takes those of a match in this order.</summary>
    public int SequenceIndex { get; set; } = 1;

    public override string GetJSONName() => "match_server";
}
