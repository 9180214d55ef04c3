using System.Numerics;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>What a goalkeeper shows. The animator knows these numbers; saves are put together from parts of these names.</summary>
public enum GkAnimationState
{
    GetReady = 1,
    GkWalk = 2,
    GkMoveFwd = 3,
    GkMoveBack = 4,
    GkMoveLeft = 5,
    GkMoveRight = 6,
    GkCatchLeft = 7,
    GkCatchRight = 8,
    GkCatchLeftGround = 9,
    GkCatchRightGround = 10,
    GkDeflectLeft = 11,
    GkDeflectRight = 12,
    GkDeflectLeftGround = 13,
    GkDeflectRightGround = 14,
    GkBlock = 15,
    GkBlockLeftGround = 16,
    GkBlockRightGround = 17,
}

internal static class GkAnimator
{
    public const string GkGetReadyTriggerKey = "Gk_GetReady_State";
    public const string GkSaveTriggerKey = "GkSave";
    public const string GkStateKey = "GkState";
    public const string GkSaveStateKey = "GkSaveState";

    public static void ShowReady(this IAthleteStateProvider athlete, GkAnimationState state)
    {
        athlete.Animator.SetFloat(GkStateKey, (float)state);
        athlete.Show(GkGetReadyTriggerKey);
    }

    /// <summary>Steps towards a place with the eyes on the ball.</summary>
    public static void ShowStep(this IAthleteStateProvider athlete, Vector3 place) => athlete.ShowReady(
        athlete.DistanceTo(place) < AthleteMotion.ArrivalDistance
            ? GkAnimationState.GetReady
            : athlete.AngleTo(athlete.GetDirectionTo(place)) switch
            {
                >= -45f and < 45f => GkAnimationState.GkMoveFwd,
                >= 45f and < 135f => GkAnimationState.GkMoveRight,
                >= -135f and < -45f => GkAnimationState.GkMoveLeft,
                _ => GkAnimationState.GkMoveBack,
            });
}
