using System.Diagnostics.CodeAnalysis;
using Scene.Animation;
using Scene.Objects;

namespace Client.Core.Animation;

/// <summary>What routines of the screens wait for. An animator that is missing, destroyed or switched off holds nobody up.</summary>
public static class AnimatorExtensions
{
    // No animation that somebody waits for lasts longer.
    private const float AllAnimationsTimeoutMax = 15f;

    /// <summary>Until a state begins. A state that does not exist never would: that is reported, and the wait ends.</summary>
    public static Wait WaitForAnimationStart(this Animator? animator, string stateName)
    {
        if (animator.IsAlive() && animator.Definition?.States.All(state => state.Name != stateName) == true)
        {
            animator.World.Failures.Report(animator.Name, new InvalidOperationException($"There is no state '{stateName}' to wait for."));
            return Wait.NextStep;
        }

        return Wait.Until(() => !IsPlaying(animator) || animator.IsIn(stateName));
    }

    /// <summary>A state from its beginning to its end.</summary>
    public static IEnumerator<Wait> WaitForAnimationEnd(this Animator? animator, string stateName)
    {
        yield return animator.WaitForAnimationStart(stateName);
        yield return Wait.Until(() => !IsPlaying(animator) || !animator.IsIn(stateName) || animator.NormalizedTime >= 1f);
    }

    /// <summary>Sets a trigger and waits for the end of what it begins. A trigger that begins nothing holds nobody up.</summary>
    public static IEnumerator<Wait> PlayToEnd(this Animator? animator, string trigger)
    {
        var before = animator?.StateName;
        if (!animator.TrySetTrigger(trigger))
        {
            yield break;
        }

        // The animator may have had its turn in this step already.
        yield return Wait.NextStep;
        yield return Wait.NextStep;
        var latest = animator!.World.Time.UnscaledElapsed + AllAnimationsTimeoutMax;
        yield return Wait.Until(() =>
            !IsPlaying(animator) || animator.IsIn(before!) || animator.IsLooping || animator.NormalizedTime >= 1f
            || animator.World.Time.UnscaledElapsed >= latest);
    }

    /// <summary>Whether there was somebody to take it.</summary>
    public static bool TrySetTrigger(this Animator? animator, string name)
    {
        if (!IsPlaying(animator))
        {
            return false;
        }

        animator.SetTrigger(name);
        return true;
    }

    public static bool TrySetBool(this Animator? animator, string name, bool value)
    {
        if (!IsPlaying(animator))
        {
            return false;
        }

        animator.SetBool(name, value);
        return true;
    }

    private static bool IsPlaying([NotNullWhen(true)] Animator? animator) => animator.IsAlive() && animator.IsActiveAndEnabled;
}
