using Client.Core;
using Client.Core.Records;
using Client.Core.Tools;
using Client.Match.Setup;
using Client.Platform.Analytics;
using Engine.Board;
using Engine.Board.Events;

namespace Client.Match.Bridge;

/// <summary>
/// Has the engine carry out what figures play: an intent when the figure begins, the action itself at the moment of contact. Contests that
/// an intent opens wait here until then.
/// </summary>
internal sealed class ActionExecutor(BaseClient client, MatchBoard board, EngineEventReader reader) : ClientPart(client)
{
    private readonly MatchData _data = client.GetRecord<MatchData>();
    [Neighbour] private readonly IEngineHandler _engine = null!;
    [Neighbour] private readonly IActionFactory _actions = null!;
    [Neighbour] private readonly IAnalyticsService _analytics = null!;
    [Neighbour] private readonly ISerializerService _serializer = null!;

    public ExecuteActionResult ExecuteIntent(ActionViewData action)
    {
        var view = Prepare();
        var result = action.State == ActionState.Steal
            ? _engine.Control.ExecuteCollisionAction(action.State.ToAthleteAction(), action.AthleteID, view)
            : _engine.Control.ExecuteAction(action.GPEAction!, view);
        return Process(action, result);
    }

    public ExecuteActionResult ExecuteAction(ActionViewData action)
    {
        var view = Prepare();
        GPEResult<List<BoardEvent>> result;
        if (action.GPEAction is not { } engineAction)
        {
            result = _engine.Control.ExecuteCollisionAction(action.State.ToAthleteAction(), action.AthleteID, view);
        }
        else if (_data.UnexecutedIntentEvents.Remove(action.Guid, out var contest) || _data.ResponseEvents.Remove(action.Guid, out contest))
        {
            result = _engine.Control.ExecuteCollisionEvent(contest, view);
        }
        else
        {
            result = _engine.Control.ExecuteCollisionAction(engineAction.Type, action.AthleteID, view);
        }

        return Process(action, result);
    }

    private BoardTimeViewData Prepare()
    {
        board.RememberWhoRestarts();
        var current = _engine.Control.Board;
        _data.BoardBeforeException = new BoardData(current, current.Time.StartedAt);
        return board.TimeView();
    }

    private ExecuteActionResult Process(ActionViewData action, GPEResult<List<BoardEvent>> result)
    {
        if (!result.Ok)
        {
            return Refuse(action, result.Error);
        }

        board.Refresh();
        board.UpdateBall();
        AthleteActionEvent? own = null;
        var responses = new List<ActionViewData>();
        foreach (var boardEvent in result.Value)
        {
            if (boardEvent is not AthleteActionEvent actionEvent)
            {
                reader.Read(boardEvent, action);
            }
            else if (actionEvent.AthleteId == action.AthleteID)
            {
                own = actionEvent;
                if (actionEvent is IntentChallengeEvent contest)
                {
                    _data.UnexecutedIntentEvents.TryAdd(action.Guid, contest);
                }
            }
            else
            {
                var response = _actions.Create(actionEvent);
                responses.Add(response);
                if (actionEvent is IntentChallengeEvent contest)
                {
                    _data.ResponseEvents.Add(response.Guid, contest);
                }
            }
        }

        reader.ReadMissingHints(action, result.Value);
        return new ExecuteActionResult(own is null ? action : _actions.Update(action, own), responses);
    }

    private ExecuteActionResult Refuse(ActionViewData action, GPEError error)
    {
        // All of this happens in normal play: a skill that is not ready yet, an opponent who has got away before it came to the tackle, and
        // a pass or a holder that another athlete has reached first.
        if (error.Code is GPEErrorCode.ActionOnCooldown or GPEErrorCode.OutOfRange or GPEErrorCode.CantFindBallHolder
            || action.State == ActionState.ReceivePass
            || (error.Code == GPEErrorCode.ChallengeNotFound
                && action.State is ActionState.Steal or ActionState.Intercept or ActionState.Tackle or ActionState.SlidingTackle))
        {
            return ExecuteActionResult.Failed;
        }

        var boardText = _serializer.SerializeJson(_data.BoardBeforeException!, withTypeHandling: true);
        _analytics.Log($"Gpe Exception occured: {error.Message}\nBoard:\n{boardText}\nAction:\n{action}");
        throw new GPEExecuteActionException(error.Message);
    }
}
