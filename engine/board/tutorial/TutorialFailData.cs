/*
 * Tells whether the current chapter has to start again. TutorialProgressData.IsChapterFail puts
 * the board and events to the fails of the chapter, and one that holds is enough. The converter
 * picks the class by the "type" in the JSON and passes the other values to its constructor.
 */
using System.Runtime.Serialization;
using Engine.Board.Events;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Tutorial;

[JsonConverter(typeof(WireEnumConverter))]
public enum TutorialFailType
{
    [EnumMember(Value = "fail-match-state")]
    FailMatchState = 0,

    [EnumMember(Value = "lost-ball-possession")]
    LostBallPossession = 1,
}

/// <summary>What starts a chapter again.</summary>
[JsonConverter(typeof(TutorialFailDataConvertor))]
public abstract class TutorialFailData(TutorialFailType type)
{
    [JsonProperty("type")]
    public TutorialFailType Type { get; } = type;

    public abstract bool CheckFail(BoardData board, List<BoardEvent> events);
}

public sealed class MatchStateFailData(List<MatchState> states) : TutorialFailData(TutorialFailType.FailMatchState)
{
    [JsonProperty("states")]
    public List<MatchState> States { get; } = states;

    /// <summary>
    /// Looks at the state at the moment of the call and not at the events, so a state that came and
    /// went within one engine call is not seen. An empty list never fails.
    /// </summary>
    public override bool CheckFail(BoardData board, List<BoardEvent> events) => States.Contains(board.State);
}

/// <summary>
/// Judged by possession on the board alone: a ball lost and won back before the check does not fail
/// the chapter.
/// </summary>
public sealed class BallPossessionFailData(AthleteTeamSide allowedTeam) : TutorialFailData(TutorialFailType.LostBallPossession)
{
    [JsonProperty("allowed")]
    public AthleteTeamSide AllowedTeam { get; } = allowedTeam;

    [JsonIgnore]
    public AthleteTeamSide OtherSide => AllowedTeam.Other();

    // After a goal the ball goes to the other side by the rules, not by a mistake.
    public override bool CheckFail(BoardData board, List<BoardEvent> events) =>
        board.State != MatchState.Goal && board.Ball.Possession == OtherSide;
}

public sealed class TutorialFailDataConvertor : DataJsonConverter<TutorialFailData>
{
    /// <summary>
    /// Null and the two known classes pass through. A new subclass needs a place here and in Read,
    /// or it throws.
    /// </summary>
    public override void WriteJson(JsonWriter writer, object? value, JsonSerializer serializer) => base.WriteJson(
        writer,
        value is null or MatchStateFailData or BallPossessionFailData
            ? value
            : throw new InvalidOperationException("Unknown TutorialFailType"),
        serializer);

    protected override TutorialFailData Read(JObject source, JsonSerializer serializer) =>
        GetKind<TutorialFailType>(source) switch
        {
            TutorialFailType.FailMatchState => new MatchStateFailData(GetRequired<List<MatchState>>(source, serializer, "states")),
            TutorialFailType.LostBallPossession => new BallPossessionFailData(GetEnum(source, "allowed", AthleteTeamSide.Home)),
            _ => throw new InvalidOperationException("Unknown TutorialFailType"),
        };
}
