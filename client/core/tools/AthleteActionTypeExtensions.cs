/*
 * Maps an engine action to the button that asks for it. Several actions share a button, so the
 * action cannot be told back from it. Whatever has no arm here falls to Move without an error, so
 * a new action needs its own arm to get another button.
 */
using Client.Match;
using Engine.Board;

namespace Client.Core.Tools;

public static class AthleteActionTypeExtensions
{
    /// <summary>The button that asks for it.</summary>
    public static InputButtonType ToButtonType(this AthleteActionType action) => action switch
    {
        AthleteActionType.Sprint => InputButtonType.Sprint,
        AthleteActionType.Pass or AthleteActionType.PassGroundedIntent or AthleteActionType.PassGrounded or AthleteActionType.PassLofted =>
            InputButtonType.Pass,
        AthleteActionType.Shot or AthleteActionType.TapShot or AthleteActionType.ShotGroundedIntent => InputButtonType.Kick,
        AthleteActionType.TackleIntent or AthleteActionType.Tackle => InputButtonType.Tackle,
        _ => InputButtonType.Move,
    };
}
