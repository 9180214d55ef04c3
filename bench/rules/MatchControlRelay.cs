/*
 * Wraps a match control and passes each call on with the same arguments, returning what comes
 * back. A subclass can step in only at the virtual members: picking an action, executing it, the
 * two kinds of collision, and a goal. An override has to call its base, or the engine does not get
 * the call.
 */
using System.Numerics;
using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Bots;

namespace Bench.Rules;

/// <summary>Hands every call on to the engine. Who wants to know of some of them overrides those.</summary>
public abstract class MatchControlRelay(IMatchControl control) : IMatchControl
{
    /// <summary>
    /// Asked of the wrapped control at each read, so no board is kept here that could grow old.
    /// </summary>
    public BoardData Board => control.Board;

    /// <summary>
    /// An override sees the pick both before and after it is made, by working around the base call.
    /// </summary>
    public virtual GPEResult<AthleteAction> PickActionBehavior(
        string athleteId, BoardTimeViewData timeViewData, PickActionPayload? payload) =>
        control.PickActionBehavior(athleteId, timeViewData, payload);

    public virtual GPEResult<List<BoardEvent>> ExecuteAction(AthleteAction action, BoardTimeViewData timeViewData) =>
        control.ExecuteAction(action, timeViewData);

    public AthleteAction GetAthleteAction(AthleteActionType type, string athleteId, Vector2 target) =>
        control.GetAthleteAction(type, athleteId, target);

    public virtual GPEResult<List<BoardEvent>> ExecuteCollisionEvent(IntentChallengeEvent intentEvent, BoardTimeViewData timeViewData) =>
        control.ExecuteCollisionEvent(intentEvent, timeViewData);

    public virtual GPEResult<List<BoardEvent>> ExecuteCollisionAction(
        AthleteActionType collision, string athleteId, BoardTimeViewData timeViewData) =>
        control.ExecuteCollisionAction(collision, athleteId, timeViewData);

    public ActionAngleRangeData GetActionRangeRadius(ActionRangeType actionRangeType, int angle) =>
        control.GetActionRangeRadius(actionRangeType, angle);

    /// <summary>
    /// Not virtual, like the other plain members: to watch loose balls, this has to become virtual
    /// first.
    /// </summary>
    public GPEResult<List<BoardEvent>> SetLooseBall(BoardTimeViewData timeViewData) => control.SetLooseBall(timeViewData);

    public GPEResult<List<BoardEvent>> SetGoalieSave(AthleteTeamSide side) => control.SetGoalieSave(side);

    public virtual GPEResult<List<BoardEvent>> Goal(AthleteTeamSide side) => control.Goal(side);

    public AthleteBuffState? AthleteBuffStateComplete(string athleteId) => control.AthleteBuffStateComplete(athleteId);

    public float GetActionCooldown(string athleteId, string actionId) => control.GetActionCooldown(athleteId, actionId);

    public bool IsMatchComplete() => control.IsMatchComplete();

    public List<IReadOnlyDictionary<string, string>> GetAnalyticsData() => control.GetAnalyticsData();
}
