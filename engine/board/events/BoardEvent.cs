using System.Globalization;
using Newtonsoft.Json;

namespace Engine.Board.Events;

/// <summary>Something that the engine did to the board. Events are never changed, and change nothing themselves.</summary>
[JsonObject(MemberSerialization.OptIn)]
public abstract class BoardEvent(BoardEventType type)
{
    /// <summary>When the event was made, for logs only: no rule reads it.</summary>
#pragma warning disable RS0030 // The match clock says nothing about when a log line was written.
    [JsonProperty("time")]
    public DateTime Time { get; } = DateTime.UtcNow;
#pragma warning restore RS0030

    [JsonProperty("type")]
    public BoardEventType Type { get; } = type;

    /// <summary>The start of a log line.</summary>
    protected string TimeText => Time.ToString("mm:ss.fff", CultureInfo.InvariantCulture);
}

public abstract class TossBoardEvent(BoardEventType type, List<TossData>? tosses) : BoardEvent(type)
{
    [JsonProperty("tosses")]
    public List<TossData> Tosses { get; } = tosses ?? [];
}

/// <summary>An event of one athlete, with who that was at the moment.</summary>
public abstract class AthleteBoardEvent(BoardEventType type, AthleteData athlete) : BoardEvent(type)
{
    [JsonProperty("athlete-id")]
    public string AthleteId { get; } = athlete.Id;

    [JsonProperty("athlete-role")]
    public AthleteRole AthleteRole { get; } = athlete.Role;

    [JsonProperty("athlete-role-index")]
    public int AthleteRoleIndex { get; } = athlete.RoleIndex;

    [JsonProperty("athlete-side")]
    public AthleteTeamSide AthleteSide { get; } = athlete.Side;

    public AthleteTeamSide OtherSide => AthleteSide.Other();
}

public abstract class AthleteTossEvent(AthleteData athlete, List<TossData>? tosses)
    : AthleteBoardEvent(BoardEventType.AthleteActionEvent, athlete)
{
    [JsonProperty("tosses")]
    public List<TossData>? Tosses { get; } = tosses;
}
