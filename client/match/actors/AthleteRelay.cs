using Client.Core;
using Client.Core.Tools;
using Client.Features.Skills;
using Client.Match.Bridge;
using Client.Match.Selection;
using Client.Match.Sequence;

namespace Client.Match.Actors;

/// <summary>
/// Keeps the match going from athlete to athlete: it has the engine carry out what an athlete does, hands the answers to those who are
/// drawn into it, and asks for the next action of each athlete who has finished and is not the user's.
/// </summary>
internal sealed class AthleteRelay(BaseClient client, AthleteActions actions, Broadcaster broadcaster, Action<ActionViewData> start)
    : ClientPart(client)
{
    private readonly MatchActorsData _moduleData = client.GetRecord<MatchActorsData>();
    [Neighbour] private readonly IMatchModule _matchModule = null!;
    [Neighbour] private readonly IMatchSelectionModule _selectionModule = null!;
    [Neighbour] private readonly IMatchAutoplayModule _matchAutoplayModule = null!;
    [Neighbour] private readonly ISkillStateModule _skillStateModule = null!;
    [Neighbour] private readonly IActionFactory _actionFactory = null!;

    public bool IsMoveSkillActive => _skillStateModule.GetActiveSkill()?.Action?.State == ActionState.Move;

    /// <summary>Whether the athlete waits for the user and not for the engine.</summary>
    public bool IsUsers(string athleteId) => !_matchAutoplayModule.IsAutoPlayEnabled && _selectionModule.SelectedActor?.ID == athleteId;

    public void DecideAll()
    {
        foreach (var athlete in actions.Athletes)
        {
            if (!IsUsers(athlete) && actions.GetCurrentAction(athlete) is null)
            {
                Decide(athlete);
            }
        }
    }

    /// <summary>
    /// Lets the engine decide what an athlete does next. When it cannot, the athlete stands for a moment; the others must not wait for it.
    /// </summary>
    public void Decide(string athleteId)
    {
        try
        {
            actions.Set(_matchModule.DecideAction(athleteId));
        }
        catch (GPEPickActionException failure)
        {
            _client.Failures.Report($"next action of {athleteId}", failure);
        }
    }

    public void CompleteAction(string athleteId, string? actionId)
    {
        actions.RemoveAction(athleteId, actionId);

        // The athlete has to answer another one meanwhile. A new decision would take the place of that, and the ball would be missed.
        if (actions.GetCurrentAction(athleteId)?.State is ActionState.ReceivePass or ActionState.GKSave or ActionState.DefendBall)
        {
            return;
        }

        if (_moduleData.ReceiveAction?.AthleteID == athleteId)
        {
            _moduleData.ReceiveAction = null;
        }

        var isPlaying = !_matchModule.IsKickOffState && _selectionModule.SelectedActor is not null;
        if (_moduleData.ActorsActivated && (_matchAutoplayModule.IsAutoPlayEnabled || (isPlaying && !IsUsers(athleteId))))
        {
            Decide(athleteId);
        }
    }

    /// <summary>The athlete begins.</summary>
    public ExecuteActionOutcome ExecuteIntent(ActionViewData action, ActionState state)
    {
        if (action.GPEAction?.Id == MatchActorsData.StopActionId)
        {
            return ExecuteActionOutcome.Success;
        }

        var result = _matchModule.ExecuteIntent(ForEngine(action, state));
        if (state != ActionState.Pass && result == ExecuteActionResult.Failed)
        {
            return ExecuteActionOutcome.Failed;
        }

        if (action.GPEAction.IsSkill() && (action.State is ActionState.Tackle or ActionState.SlidingTackle || IsMoveSkillActive))
        {
            _skillStateModule.CreateTimer(action.GPEAction!.ActionId);
        }

        if (state is ActionState.Pass or ActionState.Kick)
        {
            // The receiver of a pass that was cut out may still wait for it, and must not wait for this one.
            _moduleData.ReceiveAction = null;
        }

        Answer(result);
        if (result.ResponseActions.Count > 0)
        {
            _moduleData.ResponseActions[action.Guid] = result;
        }

        return result.ViewData.OutcomeType;
    }

    /// <summary>Foot and ball meet, or whatever the athlete has begun for.</summary>
    public ExecuteActionOutcome ExecuteAction(ActionViewData action, ActionState state)
    {
        var result = _matchModule.ExecuteAction(ForEngine(action, state));
        if (action.GPEAction.IsSkill())
        {
            _skillStateModule.CreateTimer(action.GPEAction!.ActionId);
        }

        if (HasUserLostBall(action))
        {
            _selectionModule.Switch(isAutomatic: true);
        }

        Answer(result);
        TellAnswering(action);
        return result.ViewData.OutcomeType;
    }

    private ActionViewData ForEngine(ActionViewData action, ActionState state) =>
        action.State == ActionState.None ? _actionFactory.Create(state, action.AthleteID) : action;

    /// <summary>Athletes whom the action draws in drop what they do and answer at once.</summary>
    private void Answer(ExecuteActionResult result)
    {
        foreach (var response in result.ResponseActions)
        {
            actions.ClearAction(response.AthleteID);
            if (response.State is ActionState.ReceivePass or ActionState.GKSave)
            {
                _moduleData.ReceiveAction = response;
            }

            broadcaster.Broadcast(new ForceExitActorEvent(response.AthleteID));
            start(response);
            broadcaster.Broadcast(new ForceUpdateActorEvent(response.AthleteID));
        }
    }

    private void TellAnswering(ActionViewData source)
    {
        if (_moduleData.ResponseActions.Remove(source.Guid, out var result))
        {
            foreach (var response in result.ResponseActions)
            {
                broadcaster.Broadcast(new ActionSourceExecutedEvent(response.AthleteID, response.State));
            }
        }
    }

    /// <summary>An opponent has the ball now: the user should get an athlete who can win it back.</summary>
    private bool HasUserLostBall(ActionViewData action) =>
        _matchModule.GetAthleteData(action.AthleteID)?.Side == TeamSide.Away
        && (action.State == ActionState.PickUpBall
            || action is { State: ActionState.Intercept, OutcomeType: ExecuteActionOutcome.Catch }
            || (action.State != ActionState.Move
                && _matchModule.GetBallData().HolderID is { } holder
                && _matchModule.GetAthleteData(holder)?.Side == TeamSide.Away));
}
