using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Actions.Execute;

/// <summary>Runs an intent together with everything that its start sets in motion. The order decides the order of the draws.</summary>
public sealed class ActionsBatchExecute(List<IActionExecute> actions) : IActionExecute
{
    // Tiles. Who stands this close to the passer cannot react to the ball any more.
    private static readonly Dictionary<AthleteActionType, int> FilterOutWhenLost = new()
    {
        [AthleteActionType.InterceptPassIntent] = 3,
        [AthleteActionType.InterceptShotIntent] = 3,
        [AthleteActionType.GoalieInterceptPassIntent] = 2,
    };

    public IReadOnlyList<IActionExecute> Actions => actions;

    public static List<BoardEvent> FilterRelevantStates(List<BoardEvent> events) => AdjustLostStates(
        events.FindAll(boardEvent => boardEvent is not IntentChallengeEvent challengeEvent || FilterAthleteEvent(challengeEvent)));

    /// <summary>A goalkeeper who is beaten dives as any other: the skill only shows when it saves.</summary>
    public static List<BoardEvent> AdjustLostStates(List<BoardEvent> events) => events.ConvertAll(e =>
        e is IntentChallengeEvent { ActionType: AthleteActionType.GoalieInterceptShotIntent, State: ChallengedEventState.Lost } dive
            ? dive.ModifyActionId(ActionsCatalogConfig.GetCoreActionId(dive.ActionType))
            : e);

    /// <summary>Whether the pitch should show this: an interception does not count when it is lost or too close to the passer.</summary>
    public static bool FilterAthleteEvent(IntentChallengeEvent challengeEvent) =>
        !FilterOutWhenLost.TryGetValue(challengeEvent.ActionType, out var tooClose)
        || (challengeEvent.Distance > tooClose && challengeEvent.State == ChallengedEventState.Won);

    /// <summary>Stops at the first failure. What the actions before it have changed stays changed.</summary>
    public GPEResult<List<BoardEvent>> Execute()
    {
        List<BoardEvent> events = [];
        foreach (var action in actions)
        {
            var executed = action.Execute();
            if (!executed.Ok)
            {
                return executed;
            }

            events.AddRange(FilterRelevantStates(executed.Value));
        }

        return GPEResult.Resolve(events);
    }
}
