/*
 * Translates states of the pitch into actions of the engine, and tells from an action's id whether
 * it is a skill.
 */
using Client.Match;
using Engine.Board;

namespace Client.Core.Tools;

/// <summary>What the pitch calls things, and what the match engine calls them.</summary>
public static class GPEExtensions
{
    /// <summary>
    /// None and Idle both become Hold, so the state cannot be told back from the action. Intercept
    /// and GKSave are known but throw, as does a value without an arm, so a caller has to keep
    /// those states away from here.
    /// </summary>
    public static AthleteActionType ToAthleteAction(this ActionState state) => state switch
    {
        ActionState.None or ActionState.Idle => AthleteActionType.Hold,
        ActionState.Move => AthleteActionType.Run,
        ActionState.Pass => AthleteActionType.Pass,
        ActionState.ReceivePass => AthleteActionType.ReceivePass,
        ActionState.Kick => AthleteActionType.Shot,
        ActionState.Tackle => AthleteActionType.Tackle,
        ActionState.PickUpBall => AthleteActionType.PickupBall,
        ActionState.Steal => AthleteActionType.PressIntent,
        ActionState.Intercept => throw new NotImplementedException("Intercept is not supported"),
        ActionState.GKSave => throw new NotImplementedException("GkSave is not supported"),
        _ => throw new ArgumentOutOfRangeException(nameof(state), state, "No action of the engine belongs to this state."),
    };

    /// <summary>
    /// A missing action passes on a null id and so counts as no skill.
    /// </summary>
    public static bool IsSkill(this AthleteAction? action) => ActionUtilities.IsSpecialAbility(action?.Id);
}
