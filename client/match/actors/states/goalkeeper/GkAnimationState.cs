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
    GkMoveLeftHigh = 18,
    GkMoveRightHigh = 19,
}

internal static class GkAnimator
{
    public const string GkGetReadyTriggerKey = "Gk_GetReady_State";
    public const string GkSaveTriggerKey = "GkSave";
    public const string GkStateKey = "GkState";

    public static void ShowReady(this IAthleteStateProvider athlete, GkAnimationState state)
    {
        athlete.Animator.SetFloat(GkStateKey, (float)state);
        athlete.SetAnimatorTrigger(GkGetReadyTriggerKey);
    }
}
