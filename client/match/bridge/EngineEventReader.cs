using Client.Core;
using Client.Core.Controllers;
using Client.Features.Skills;
using Client.Match.Presentation.Highlight;
using Client.Match.Selection;
using Engine.Board.Events;

namespace Client.Match.Bridge;

/// <summary>Passes on what the engine reports besides actions: buffs, the ball, and what has come into range.</summary>
internal sealed class EngineEventReader(BaseClient client, MatchBoard board) : ClientPart(client)
{
    [Neighbour] private readonly IGPEEventsController _events = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IRangeHighlightModule _highlights = null!;
    [Neighbour] private readonly IActionConverter _buttons = null!;

    public void Read(BoardEvent boardEvent, ActionViewData? cause)
    {
        switch (boardEvent)
        {
            case AthleteBuffEvent buff:
                ReadBuff(buff);
                break;
            case BallEvent ball:
                ReadBall(ball, cause);
                break;
            case InRangeEvent hint:
                ReadHint(GPEeventType.InRange, hint.AthleteId, hint.ActionIds);
                break;
            case OutOfRangeEvent hint:
                ReadHint(GPEeventType.OutOfRange, hint.AthleteId, hint.ActionIds);
                break;
        }
    }

    /// <summary>What the engine does not name after an action of the user's athlete is out of its reach now.</summary>
    public void ReadMissingHints(ActionViewData action, List<BoardEvent> boardEvents)
    {
        if (action.GPEAction is null || !IsSelected(action.AthleteID))
        {
            return;
        }

        var inRange = boardEvents.OfType<InRangeEvent>().SelectMany(hint => hint.ActionIds).Select(_buttons.ToButtonType);
        foreach (var button in Enum.GetValues<InputButtonType>().Except(inRange))
        {
            _highlights.Cancel(button);
        }
    }

    private void ReadBuff(AthleteBuffEvent buff)
    {
        var type = (BuffType)buff.BuffType;
        if (!Enum.IsDefined(type))
        {
            throw new ArgumentOutOfRangeException(nameof(buff), $"{type} is not presented in BuffType");
        }

        var data = new BuffEventData(
            buff.AthleteId, buff.InvokeAction.ToString(), type, buff.AthleteId, buff.InvokeActionId, buff.Factor, buff.Duration);
        _events.OnEventReceived(new GPEEventDataWithData<BuffEventData>(GPEeventType.Buff, buff.AthleteId, data));
    }

    private void ReadBall(BallEvent ball, ActionViewData? cause)
    {
        TeamSide? possession = ball.Possession is { } side ? BoardDataFactory.ToTeamSide(side) : null;
        var hasSideChanged = board.Model.Ball.Possession != possession;
        var hasHolderChanged = board.UpdateLastBallOwner();
        if (hasSideChanged || hasHolderChanged || cause?.State == ActionState.PickUpBall)
        {
            _events.OnEventReceived(new GPEEventData(GPEeventType.BallPossessionChanged, ball.HolderId));
        }
    }

    private void ReadHint(GPEeventType type, string athleteId, IReadOnlyList<string> actionIds)
    {
        if (IsSelected(athleteId))
        {
            _events.OnEventReceived(new GPEEventDataWithData<IReadOnlyList<string>>(type, athleteId, actionIds));
        }
    }

    private bool IsSelected(string athleteId) => _selection.SelectedActor?.ID == athleteId;
}
