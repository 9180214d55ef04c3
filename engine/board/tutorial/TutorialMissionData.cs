/*
 * Checks whether the player has done what a chapter asks. The missions keep no progress:
 * TutorialMissionProgressData calls CheckMissions for each update and remembers a success.
 * Missions about actions share SuccessfulEvents, which picks the fitting events, and the area and
 * teammate variants then test where those actions went. Goal missions look at the events alone,
 * match missions at the clock alone. The converter builds the right class from "type".
 */
using System.Runtime.Serialization;
using Engine.Board.Configs;
using Engine.Board.Events;
using Newtonsoft.Json;
using Newtonsoft.Json.Linq;

namespace Engine.Board.Tutorial;

[JsonConverter(typeof(WireEnumConverter))]
public enum TutorialMissionType
{
    [EnumMember(Value = "athlete-action")]
    Action = 0,

    [EnumMember(Value = "athlete-action-to-area")]
    ActionToArea = 1,

    [EnumMember(Value = "athlete-action-to-teammate")]
    ActionToTeammate = 2,

    [EnumMember(Value = "score-goal")]
    ScoreGoal = 3,

    [EnumMember(Value = "complete-match")]
    CompleteMatch = 4,
}

/// <summary>What the player is to do. It is checked against the board and the events of each engine call.</summary>
[JsonConverter(typeof(TutorialMissionsDataConvertor))]
public abstract class TutorialMissionData(TutorialMissionType type)
{
    [JsonProperty("type")]
    public TutorialMissionType Type { get; } = type;

    public abstract bool CheckMissions(BoardData board, List<BoardEvent> events);
}

/// <summary>An athlete does one of some actions.</summary>
public class ActionMissionData(TutorialMissionType type, string athleteId, List<AthleteActionType> actionTypes) : TutorialMissionData(type)
{
    /// <summary>Stands for the home athlete with the ball.</summary>
    public const string Holder = "holder";

    /// <summary>
    /// The three are interchangeable for a mission, since the player's pace should not decide it.
    /// </summary>
    private static readonly AthleteActionType[] Moves = [AthleteActionType.Walk, AthleteActionType.Run, AthleteActionType.Sprint];

    [JsonProperty("athlete")]
    public string AthleteId { get; } = athleteId;

    /// <summary>
    /// The widened list, and the one that events are compared with. GuideTypes keeps the list as it
    /// was given.
    /// </summary>
    [JsonProperty("actions")]
    public List<AthleteActionType> ActionTypes { get; } = AdjustActions(actionTypes);

    /// <summary>The actions as the lesson's file names them.</summary>
    [JsonIgnore]
    public List<AthleteActionType> GuideTypes { get; } = actionTypes;

    /// <summary>Any move stands for all three, and a pass or a shot for both of its kinds.</summary>
    public static List<AthleteActionType> AdjustActions(List<AthleteActionType> actionTypes)
    {
        // A new list, because GuideTypes holds on to the argument and must not see the widening.
        var adjusted = new List<AthleteActionType>();
        foreach (var type in actionTypes)
        {
            switch (type)
            {
                case AthleteActionType.Walk or AthleteActionType.Run or AthleteActionType.Sprint:
                    // Takes out moves added earlier, so that they appear once. Walk, Pass, Run
                    // ends as PassGrounded, PassLofted, Walk, Run, Sprint and not with six moves.
                    Array.ForEach(Moves, move => adjusted.Remove(move));
                    adjusted.AddRange(Moves);
                    break;
                case AthleteActionType.Shot:
                    // The general Shot is replaced, not kept, so an event must carry one of the
                    // two kinds to match. Pass works likewise. Naming either twice repeats its
                    // kinds, which makes no difference to Contains.
                    adjusted.AddRange([AthleteActionType.ShotGrounded, AthleteActionType.ShotLofted]);
                    break;
                case AthleteActionType.Pass:
                    adjusted.AddRange([AthleteActionType.PassGrounded, AthleteActionType.PassLofted]);
                    break;
                default:
                    adjusted.Add(type);
                    break;
            }
        }

        return adjusted;
    }

    /// <summary>
    /// Finds out which athlete is meant, then keeps the events of that athlete that count as done.
    /// The list is empty when nothing fits; the subclasses narrow it further by target.
    /// </summary>
    public List<AthleteActionEvent> SuccessfulEvents(BoardData board, List<BoardEvent> events)
    {
        var athleteId = AthleteId;
        if (athleteId == Holder)
        {
            // The holder is taken from the board as handed in, not from the events. Without a
            // holder, or with one from the other side, no event counts.
            if (board.GetBallHolder() is not { Side: AthleteTeamSide.Home } holder)
            {
                return [];
            }

            athleteId = holder.Id;
        }

        // A collision event counts only when its challenge was won, even if athlete and action
        // fit. Events of other classes have no such condition.
        return
        [
            .. events.OfType<AthleteActionEvent>().Where(e =>
                e.AthleteId == athleteId
                && ActionTypes.Contains(e.ActionType)
                && e is not CollisionEvent { State: not ChallengedEventState.Won }),
        ];
    }

    public override bool CheckMissions(BoardData board, List<BoardEvent> events) => SuccessfulEvents(board, events).Count > 0;
}

public sealed class ActionToAreaMissionData(string athleteId, List<AthleteActionType> actionTypes, AreaData areaTo)
    : ActionMissionData(TutorialMissionType.ActionToArea, athleteId, actionTypes)
{
    [JsonProperty("areaTo")]
    public AreaData AreaTo { get; } = areaTo;

    /// <summary>
    /// Athlete, action and target must agree in one and the same event. A fitting pass outside the
    /// area and another athlete's pass into it do not add up to a success.
    /// </summary>
    public override bool CheckMissions(BoardData board, List<BoardEvent> events) =>
        SuccessfulEvents(board, events).Exists(e => AreaTo.IsInside(e.ActionTo));
}

public sealed class ActionToTeammateMissionData(string athleteId, List<AthleteActionType> actionTypes, List<string> teammates)
    : ActionMissionData(TutorialMissionType.ActionToTeammate, athleteId, actionTypes)
{
    /// <summary>
    /// The limit itself is too far: a distance of 5.9 passes, 6 does not.
    /// </summary>
    private const float CloseDistance = 6;

    [JsonProperty("teammates")]
    public List<string> Teammates { get; } = teammates;

    public override bool CheckMissions(BoardData board, List<BoardEvent> events) =>
        SuccessfulEvents(board, events).Exists(e => CloseToTeammates(board, e.ActionTo));

    /// <summary>
    /// Measures from where the teammates stand on this board to the action's target, and one close
    /// teammate is enough. An id that the board does not know gives null, and null compared with
    /// the limit is false, so it is passed over.
    /// </summary>
    public bool CloseToTeammates(BoardData board, Vector2 actionTo) =>
        Teammates.Exists(id => board.GetAthlete(id)?.Cords.DistanceTo(actionTo) < CloseDistance);
}

public sealed class GoalMissionData(AthleteTeamSide side) : TutorialMissionData(TutorialMissionType.ScoreGoal)
{
    [JsonProperty("side")]
    public AthleteTeamSide Side { get; } = side;

    /// <summary>
    /// Goals of the other side are ignored, also when both occur in the same list.
    /// </summary>
    public override bool CheckMissions(BoardData board, List<BoardEvent> events) =>
        events.Exists(e => e is GoalEvent goal && goal.Side == Side);
}

public sealed class CompleteMatchMissionData() : TutorialMissionData(TutorialMissionType.CompleteMatch)
{
    public override bool CheckMissions(BoardData board, List<BoardEvent> events) => board.IsTimeComplete();
}

public sealed class TutorialMissionsDataConvertor : DataJsonConverter<TutorialMissionData>
{
    protected override TutorialMissionData Read(JObject source, JsonSerializer serializer)
    {
        // Action is handed over as the kind for a mission that names no type. A new kind needs a
        // case here, or reading throws.
        return GetKind<TutorialMissionType>(source, TutorialMissionType.Action) switch
        {
            TutorialMissionType.Action => new ActionMissionData(TutorialMissionType.Action, Athlete(), Actions()),
            TutorialMissionType.ActionToArea =>
                new ActionToAreaMissionData(Athlete(), Actions(), GetRequired<AreaData>(source, serializer, "areaTo")),
            TutorialMissionType.ActionToTeammate =>
                new ActionToTeammateMissionData(Athlete(), Actions(), GetRequired<List<string>>(source, serializer, "teammates")),
            TutorialMissionType.ScoreGoal => new GoalMissionData(GetEnum(source, "side", AthleteTeamSide.Home)),
            TutorialMissionType.CompleteMatch => new CompleteMatchMissionData(),
            _ => throw new InvalidOperationException("Unknown TutorialMissionType"),
        };

        // Local functions, so that "athlete" and "actions" are read just for the kinds that use
        // them. A goal or match mission can leave them out.
        string Athlete() => GetRequired<string>(source, serializer, "athlete");
        List<AthleteActionType> Actions() => GetEnumList<AthleteActionType>(source, serializer, "actions");
    }
}
