namespace Client.Match.Actors.States.Challenges;

internal static class ChallengeAnimations
{
    /// <summary>Shows one side of a challenge.</summary>
    /// <param name="athlete">Whose.</param>
    /// <param name="animation">The challenger's trigger; the float that chooses among its clips is called like it.</param>
    /// <param name="outcome">Which clip.</param>
    public static void Show(this IAthleteStateProvider athlete, string animation, ChallengeAnimationOutcome outcome)
    {
        athlete.Animator.SetFloat($"{animation}State", (float)outcome);
        athlete.SetAnimatorTrigger(animation);
    }
}
