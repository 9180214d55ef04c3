namespace Client.Match.Actors.States;

/// <summary>What an athlete shows while it is on its feet.</summary>
internal static class RunAnimations
{
    /// <summary>Begins a state of the animator that is called like its trigger, unless the athlete shows it already.</summary>
    public static void Show(this IAthleteStateProvider athlete, string trigger)
    {
        if (!athlete.Animator.IsIn(trigger))
        {
            athlete.SetAnimatorTrigger(trigger);
        }
    }
}
