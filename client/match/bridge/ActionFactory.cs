using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Field;
using Engine.Board;
using Engine.Board.Events;

namespace Client.Match.Bridge;

/// <summary>Makes what figures play from what the engine says.</summary>
public interface IActionFactory
{
    /// <summary>What another athlete does in response.</summary>
    ActionViewData Create(AthleteActionEvent actionEvent);

    /// <summary>The same action with what came of it.</summary>
    ActionViewData Update(ActionViewData view, AthleteActionEvent actionEvent);

    ActionViewData Create(ActionState state, string athleteId);

    ActionViewData Create(AthleteAction action, string athleteId, Vector2 to, Vector2Int from, int angle);

    ActionViewData Create(ActionState state, string athleteId, Vector2Int to, Vector2Int from, AthleteAction? action, float range);
}

[RegisteredAs<IActionFactory>]
public sealed class ActionFactory(BaseClient client) : BaseFactory(client), IActionFactory
{
    [Neighbour] private readonly IMatchModule _match = null!;
    [Neighbour] private readonly IFieldModule _field = null!;

    public ActionViewData Create(AthleteActionEvent actionEvent)
    {
        var athlete = _match.GetAthleteData(actionEvent.AthleteId);
        var level = athlete?.Skills.FirstOrDefault(skill => skill.Id == actionEvent.Id)?.Level ?? 1;
        return new ActionViewData(
            ActionParser.ParseState(actionEvent.ActionType),
            actionEvent.AthleteId,
            actionEvent.ActionTo.ToVector2Int(),
            actionEvent.From.ToVector2Int(),
            new AthleteAction(actionEvent.ActionId, level, actionEvent.ActionType, actionEvent.AthleteId, actionEvent.ActionTo),
            GetRange(actionEvent.ActionId, level, athlete?.Rotation ?? 0),
            ActionParser.ParseOutcome(actionEvent.OutcomeType),
            GetRival(actionEvent));
    }

    public ActionViewData Update(ActionViewData view, AthleteActionEvent actionEvent) => new(
        view.State,
        actionEvent.AthleteId,
        actionEvent.ActionTo.ToVector2Int(),
        actionEvent.From.ToVector2Int(),
        view.GPEAction,
        view.Range,
        ActionParser.ParseOutcome(actionEvent.OutcomeType),
        GetRival(actionEvent));

    public ActionViewData Create(ActionState state, string athleteId) => new(athleteId) { State = state };

    public ActionViewData Create(AthleteAction action, string athleteId, Vector2 to, Vector2Int from, int angle) => new(
        ActionParser.ParseState(action), athleteId, to.ToVector2Int(), from, action, GetRange(action.ActionId, action.Level, angle));

    public ActionViewData Create(
        ActionState state, string athleteId, Vector2Int to, Vector2Int from, AthleteAction? action, float range) =>
        new(state, athleteId, to, from, action, range);

    private static string? GetRival(AthleteActionEvent actionEvent) => actionEvent switch
    {
        CollisionChallengeAttemptEvent attempt => attempt.RivalAthleteId,
        IntentChallengeAttemptEvent attempt => attempt.RivalAthleteId,
        _ => null,
    };

    private float GetRange(string actionId, int level, int angle)
    {
        var range = _match.GetActionRangeRadius(actionId, level, angle);
        return _field.GetDistanceBetweenTiles() * (range.Max - range.Min);
    }
}
