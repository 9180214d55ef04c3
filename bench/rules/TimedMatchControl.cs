using System.Diagnostics;
using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Bots;

namespace Bench.Rules;

/// <summary>Measures how long the bots of a match think.</summary>
public sealed class TimedMatchControl(IMatchControl control) : IMatchControl
{
    public List<double> DecisionMs { get; } = [];

    public BoardData Board => control.Board;

    public GPEResult<AthleteAction> PickActionBehavior(string athleteId, BoardTimeViewData timeViewData, PickActionPayload? payload)
    {
        var start = Stopwatch.GetTimestamp();
        var decision = control.PickActionBehavior(athleteId, timeViewData, payload);
        DecisionMs.Add(Stopwatch.GetElapsedTime(start).TotalMilliseconds);
        return decision;
    }

    public GPEResult<List<BoardEvent>> ExecuteAction(AthleteAction action, BoardTimeViewData timeViewData) =>
        control.ExecuteAction(action, timeViewData);

    public AthleteAction GetAthleteAction(AthleteActionType type, string athleteId, Vector2 target) =>
        control.GetAthleteAction(type, athleteId, target);

    public GPEResult<List<BoardEvent>> ExecuteCollisionEvent(IntentChallengeEvent intentEvent, BoardTimeViewData timeViewData) =>
        control.ExecuteCollisionEvent(intentEvent, timeViewData);

    public GPEResult<List<BoardEvent>> ExecuteCollisionAction(
        AthleteActionType collision, string athleteId, BoardTimeViewData timeViewData) =>
        control.ExecuteCollisionAction(collision, athleteId, timeViewData);

    public ActionAngleRangeData GetActionRangeRadius(ActionRangeType actionRangeType, int angle) =>
        control.GetActionRangeRadius(actionRangeType, angle);

    public GPEResult<List<BoardEvent>> SetLooseBall(BoardTimeViewData timeViewData) => control.SetLooseBall(timeViewData);

    public GPEResult<List<BoardEvent>> SetGoalieSave(AthleteTeamSide side) => control.SetGoalieSave(side);

    public GPEResult<List<BoardEvent>> Goal(AthleteTeamSide side) => control.Goal(side);

    public AthleteBuffState? AthleteBuffStateComplete(string athleteId) => control.AthleteBuffStateComplete(athleteId);

    public float GetActionCooldown(string athleteId, string actionId) => control.GetActionCooldown(athleteId, actionId);

    public bool IsMatchComplete() => control.IsMatchComplete();

    public List<IReadOnlyDictionary<string, string>> GetAnalyticsData() => control.GetAnalyticsData();
}
