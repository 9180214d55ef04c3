using Engine.Board;

namespace Engine.Actions.Execute;

public sealed class HoldExecute(ActionExecutionManager manager, ExecuteProps props) : ActionOutcomesExecute(manager, props)
{
    protected override GPEResult<bool> Apply() => CreateSelfActionEvent(moveTo: null, rival: null);
}

/// <summary>Reports a move. The athlete's positions come with the caller's time views.</summary>
public sealed class MoveExecute(ActionExecutionManager manager, ExecuteProps props) : ActionOutcomesExecute(manager, props)
{
    protected override GPEResult<bool> Apply()
    {
        var moved = CreateSelfActionEvent(moveTo: null, rival: null);
        if (moved.Ok)
        {
            UpdateHolderBallMove();
        }

        return moved;
    }
}

public sealed class PickupBallExecute(ActionExecutionManager manager, ExecuteProps props) : ActionOutcomesExecute(manager, props)
{
    protected override GPEResult<bool> HasApplyPrerequisites() =>
        Board.Ball.HolderId is null
            ? Passed
            : GPEResult.Failure<bool>(GPEErrorCode.NotAllowed, "Athlete can't get ball if theres a ball holder");

    protected override GPEResult<bool> Apply()
    {
        var picked = CreateSelfActionEvent(moveTo: null, rival: null);
        if (picked.Ok)
        {
            SetSelfBallPossession();
        }

        return picked;
    }
}

/// <summary>A tackle without an opponent in reach. It shows as the intent that it looks like, and costs as much.</summary>
public sealed class OutOfRangeExecute(ActionExecutionManager manager, ExecuteProps props, AthleteActionType intentType)
    : ActionOutcomesExecute(manager, props.OverrideActionType(intentType))
{
    protected override GPEResult<bool> Apply() => CreateSelfOutOfRangeActionEvent();
}
