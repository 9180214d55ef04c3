using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions;

/// <summary>The view of an action that reaches over a range, turned to where the user steers or the athlete looks.</summary>
public class OutcomesActionBlackboard<T> : ActionBlackboard<T>
    where T : OutcomesActionData
{
    private readonly int _actionDirection;
    private readonly ActionRangeData _actionRange;

    public OutcomesActionBlackboard(ConfigSuite config, BoardData board, AthleteAction action)
        : base(config, board, action)
    {
        _actionRange = config.ActionsRange.GetRange(ActionData.RangeType(action.Level));
        _actionDirection = action.JoystickInput.HasValue ? action.JoystickLookAt : Self.LookAt;
    }

    public ActionRangeData ActionRange => _actionRange.Rotate(_actionDirection);

    /// <summary>The same action with its target drawn in to where the athlete can reach, and into the zone if there is one.</summary>
    public AthleteAction AdjustAction(AthleteAction action, AreaData? moveZone)
    {
        var to = ActionRange.GetInside(Self.Cords, action.To);

        return action.UpdateActionTo(moveZone?.GetInside(to) ?? to);
    }
}
