using Client.Match.Bridge;

namespace Client.Match.Actors.Debugging;

/// <summary>Lines about what athletes do, for debugging.</summary>
public static class ActionReports
{
    /// <summary>Tells what the engine has made of an action.</summary>
    public static void ReportExecuteAction(
        this MatchActorsModule actors, ActionViewData action, ExecuteActionOutcome outcome, bool isIntent) => actors.Report(
        action,
        action.AthleteID,
        $"GPE Executing {(isIntent ? "Intent" : "Collision")}: {action.State} for Athlete: {action.AthleteID} "
        + $"with ID: {action.GPEAction?.Id} From: {action.From} To: {action.To} State {action.State} Outcome {outcome}");

    /// <summary>Tells what an athlete is to do next.</summary>
    public static void ReportPickedAction(this MatchActorsModule actors, ActionViewData action, string athleteId) => actors.Report(
        action, athleteId, $"GPE Action Picked for ID {athleteId}, Type: {action.State} From: {action.From} To: {action.To}");

    // Standing and running would drown all the rest.
    private static void Report(this MatchActorsModule actors, ActionViewData action, string athleteId, string log)
    {
        if (action.State is not (ActionState.Idle or ActionState.Move))
        {
            actors.Broadcaster.Broadcast(new DebugInfoEvent(athleteId, log, $"{action.State}"));
        }
    }
}
