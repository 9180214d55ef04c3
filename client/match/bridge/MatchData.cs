using Client.Core.Records;
using Client.Match.Sequence;
using Engine.Board;
using Engine.Board.Events;

namespace Client.Match.Bridge;

public sealed class MatchData : BaseDataRecord
{
    public const string WhistleSoundName = "RefereeWhistle";

    /// <summary>Seconds until the ball goes back to the centre.</summary>
    public float AfterHomeGoalDelay { get; init; } = 1f;

    /// <summary>Of the current match, until its end.</summary>
    public GBWhistle? GBWhistle { get; set; }

    /// <summary>Contests that other athletes have been drawn into, by the action that answers them.</summary>
    public Dictionary<Guid, IntentChallengeEvent> ResponseEvents { get; } = [];

    /// <summary>Contests that an athlete's own intent has opened, by that intent.</summary>
    public Dictionary<Guid, IntentChallengeEvent> UnexecutedIntentEvents { get; } = [];

    public List<Task> BoardAnalyticTasks { get; } = [];

    /// <summary>What the board was like before the last call, for the crash log.</summary>
    public BoardData? BoardBeforeException { get; set; }

    public override string GetJSONName() => "match";
}
