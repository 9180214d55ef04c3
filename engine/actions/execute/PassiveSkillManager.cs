/*
 * Turns a reaction into an intent that is ready to execute. AdjustAction limits the target to the
 * athlete's move zone, lets ConsiderSkillUsage choose between a skill and the core action, and
 * wraps the result in the matching intent class.
 */
using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Actions.Execute;

/// <summary>Acts for an athlete who only reacts, with the first of its skills that fits and is ready.</summary>
public sealed class PassiveSkillManager(ConfigSuite config, ActionExecutionManager manager)
{
    public static PassiveSkillManager Use(ConfigSuite config, ActionExecutionManager manager) => new(config, manager);

    /// <summary>
    /// Without a target the action's own is used. The switch goes by the requested type, not by the
    /// chosen skill, so a skill runs through the same class as the core action that it replaces.
    /// Types not listed throw.
    /// </summary>
    public IActionExecute AdjustAction(ExecuteProps props, AthleteActionType actionType, AthleteData athlete, Vector2? target = null)
    {
        var to = config.Presets(athlete.Side).Areas[BoardAreas.MoveZone].GetInside(target ?? props.Action.To);
        var adjusted = props.AdjustAction(ConsiderSkillUsage(actionType, athlete, to));

        return actionType switch
        {
            AthleteActionType.InterceptPassIntent or AthleteActionType.InterceptShotIntent => new InterceptIntentExecute(manager, adjusted),
            AthleteActionType.ReceivePassIntent => new ReceivePassIntentExecute(manager, adjusted),
            AthleteActionType.GoalieInterceptPassIntent or AthleteActionType.GoalieInterceptShotIntent =>
                new GoalieInterceptIntentExecute(manager, adjusted),
            AthleteActionType.DefendBallIntent => new DefendBallIntentExecute(manager, adjusted),
            _ => throw new ArgumentOutOfRangeException(nameof(actionType), actionType, "Nobody reacts with this action"),
        };
    }

    /// <summary>
    /// The order of the athlete's skills decides when several fit. The core action is the fallback,
    /// and its cooldown is not checked here.
    /// </summary>
    public AthleteAction ConsiderSkillUsage(AthleteActionType actionType, AthleteData athlete, Vector2 to)
    {
        foreach (var skill in athlete.Skills)
        {
            if (!athlete.HasCooldown(skill.Id) && config.GetActionData<AthleteActionData>(skill.Id).ExecuteType == actionType)
            {
                return config.GetAthleteAction(skill.Id, athlete.Id, to);
            }
        }

        return config.GetCoreAthleteAction(actionType, athlete.Id, to);
    }
}
