using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Engine.Board;

/// <summary>Decides the next few challenges of one side's action beforehand. Only lessons and a player's first match carry any.</summary>
public sealed class TossTicket(
    AthleteTeamSide side,
    string actionId,
    int count,
    ChallengedEventState? state = null,
    List<BoardActionOutcomeType>? outcomes = null)
{
    [JsonProperty("actionId")]
    public string ActionId { get; } = actionId;

    [JsonProperty("side")]
    public AthleteTeamSide Side { get; } = side;

    /// <summary>How many challenges it still decides.</summary>
    [JsonProperty("count")]
    public int Count { get; set; } = count;

    /// <summary>The outcomes allowed when it is won; none means all.</summary>
    [JsonProperty("outcomes")]
    public List<BoardActionOutcomeType> Outcomes { get; } = outcomes ?? [];

    [JsonProperty("state")]
    public ChallengedEventState State { get; } = state ?? ChallengedEventState.Won;
}
