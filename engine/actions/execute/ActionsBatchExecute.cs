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

            foreach (var boardEvent in executed.Value!)
            {
                if (boardEvent is not IntentChallengeEvent challengeEvent)
                {
                    events.Add(boardEvent);
                }
                else if (FilterAthleteEvent(challengeEvent))
                {
                    events.Add(AdjustLostState(challengeEvent));
                }
            }
        }

        return GPEResult.Resolve(events);
    }

    /// <summary>Interceptions that nobody should see: too close to the passer, or lost.</summary>
    private static bool FilterAthleteEvent(IntentChallengeEvent challengeEvent) =>
        !FilterOutWhenLost.TryGetValue(challengeEvent.ActionType, out var tooClose)
        || (challengeEvent.Distance > tooClose && challengeEvent.State == ChallengedEventState.Won);

    /// <summary>A goalkeeper who is beaten dives as any other: the skill only shows when it saves.</summary>
    private static AthleteActionEvent AdjustLostState(IntentChallengeEvent challengeEvent) =>
        challengeEvent is { ActionType: AthleteActionType.GoalieInterceptShotIntent, State: ChallengedEventState.Lost }
            ? challengeEvent.ModifyActionId(ActionsCatalogConfig.GetCoreActionId(AthleteActionType.GoalieInterceptShotIntent))
            : challengeEvent;
}
