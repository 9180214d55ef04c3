using Client.Core.Tools;
using Client.Match.Field.Zones;
using Engine.Board;
using Engine.Board.Tutorial;

namespace Client.Match.Presentation.Missions;

/// <summary>Turns what a lesson asks for into what the pitch shows.</summary>
public sealed class MatchMissionFactory
{
    public MatchMissionType GetTypeOf(TutorialMissionData? mission) => mission switch
    {
        ActionMissionData { ActionTypes: var actions } when FindType(actions) is { } type => type,
        GoalMissionData => MatchMissionType.ScoreGoal,
        ActionToAreaMissionData { ActionTypes: var actions } when actions.Contains(AthleteActionType.Run) => MatchMissionType.Move,
        CompleteMatchMissionData => MatchMissionType.CompletePractice,
        _ => MatchMissionType.None,
    };

    public MatchMissionData Create(TutorialMissionData mission) => new(
        GetTypeOf(mission),
        mission is ActionToAreaMissionData { AreaTo: var area }
            ? [new MissionZoneData(area.From.ToVector2Int(), area.To.ToVector2Int(), FieldZoneType.Move, Guid.NewGuid().ToString())]
            : []);

    private static MatchMissionType? FindType(List<AthleteActionType> actions) =>
        actions.Contains(AthleteActionType.PassGroundedIntent) ? MatchMissionType.PassGrounded
        : actions.Contains(AthleteActionType.ShotGroundedIntent) || actions.Contains(AthleteActionType.ShotLoftedIntent)
            ? MatchMissionType.Kick
        : actions.Contains(AthleteActionType.TackleIntent) ? MatchMissionType.Tackle
        : actions.Contains(AthleteActionType.PassLoftedIntent) ? MatchMissionType.PassLofted
        : null;
}
