namespace Client.Match.Actors.States;

/// <summary>Which of the skills' animations an action shows instead of its usual one.</summary>
public enum ActionSkillTrigger
{
    Default = 0,
    Skill01 = 1,
    Skill02 = 2,
    Skill03 = 3,
}

internal static class SkillAnimations
{
    /// <summary>A skill's pass looks different from a skill's tackle: the animator chooses by the number of the state.</summary>
    private const string SkillState = "SkillState";

    /// <summary>Runs go on until the athlete stops.</summary>
    private const string SkillIsRun = "SkillIsRun";

    /// <summary>Starts the skill's animation, or the usual one of an action that is none.</summary>
    /// <param name="athlete">Who shows it.</param>
    /// <param name="skill">Which one.</param>
    /// <param name="state">What the athlete does.</param>
    /// <param name="trigger">The usual animation.</param>
    /// <returns>The name of what is shown, as a trigger and as a state of the animator.</returns>
    public static string SetSkillTrigger(this IAthleteStateProvider athlete, ActionSkillTrigger skill, ActionState state, string trigger)
    {
        if (skill != ActionSkillTrigger.Default)
        {
            athlete.Animator.SetFloat(SkillState, (float)state);
            athlete.Animator.SetBool(SkillIsRun, state == ActionState.Move);
            trigger = skill.ToString();
        }

        athlete.SetAnimatorTrigger(trigger);
        return trigger;
    }
}
