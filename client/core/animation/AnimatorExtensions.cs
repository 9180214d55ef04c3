using System.Diagnostics.CodeAnalysis;
using Scene.Animation;
using Scene.Objects;

namespace Client.Core.Animation;

/// <summary>
/// What routines of the screens wait for. The wait ends at once for an animator that is missing, destroyed or switched off.
/// </summary>
public static class AnimatorExtensions
{
    // Waits end after so many seconds. No animation that is awaited lasts longer.
    private const float AllAnimationsTimeoutMax = 15f;

    /// <summary>Until a state begins. A state that does not exist never would: that is reported, and the wait ends.</summary>
    public static Wait WaitForAnimationStart(this Animator? animator, string stateName)
    {
        if (animator.IsAlive() && animator.Definition?.States.All(state => state.Name != stateName) != false)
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

    /// <summary>Sets a trigger and waits for the end of what it begins. If the trigger begins nothing, the wait ends at once.</summary>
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

    /// <summary>Until the pass of a looping state ends that runs now.</summary>
    public static Wait WaitForAnimationEndV2(this Animator? animator, string stateName)
    {
        if (!IsPlaying(animator))
        {
            return Wait.NextStep;
        }

        var end = MathF.Floor(animator.NormalizedTime) + 1f;
        var latest = animator.World.Time.Elapsed + AllAnimationsTimeoutMax;
        return Wait.Until(() =>
            !IsPlaying(animator) || !animator.IsIn(stateName) || animator.NormalizedTime >= end || animator.World.Time.Elapsed >= latest);
    }

    /// <summary>As long as a figure stands still at the end of this clip. For any other clip, the wait ends at once.</summary>
    public static Wait WaitForAnimationClipStart(this Animator? animator, string clip) =>
        Wait.Until(() => !IsPlaying(animator) || animator.Pose.Clip != clip || !HasEnded(animator));

    /// <summary>As long as a figure plays this clip.</summary>
    public static Wait WaitForAnimationClipEnd(this Animator? animator, string clip) =>
        Wait.Until(() => !IsPlaying(animator) || animator.Pose.Clip != clip || HasEnded(animator));

    /// <inheritdoc cref="WaitForAnimationClipEnd"/>
    public static Wait WaitForSingleAnimationEnd(this Animator? animator, string clipName) => animator.WaitForAnimationClipEnd(clipName);

    /// <summary>Until any transition runs, or the named one.</summary>
    public static Wait WaitForAnimationTransitionStart(this Animator? animator, string transitionName) =>
        Wait.Until(() => !IsPlaying(animator) || animator.IsInTransition || animator.TransitionName == transitionName);

    /// <summary>Until the named transition is over, or without a name the one that runs.</summary>
    public static Wait WaitForAnimationTransitionEnd(this Animator? animator, string? transitionName = null) =>
        Wait.Until(() =>
            !IsPlaying(animator) || !animator.IsInTransition || (transitionName is not null && animator.TransitionName != transitionName));

    public static Wait WaitForTask(Task task) => Wait.Until(() => task.IsCompleted);

    /// <summary>As long as the condition holds, but no longer than that many seconds of game time.</summary>
    public static Wait WaitWhileWithTimeout(
        this Component owner, Func<bool> condition, float seconds, CancellationToken cancellation = default)
    {
        var latest = owner.World.Time.Elapsed + seconds;
        return Wait.Until(() => !condition() || owner.World.Time.Elapsed >= latest || cancellation.IsCancellationRequested);
    }

    /// <summary>Whether the animator knows it and runs. Otherwise nothing follows that could be waited for.</summary>
    public static bool TrySetTrigger(this Animator? animator, string name)
    {
        if (!IsPlaying(animator) || !animator.Has(name))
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

    private static bool HasEnded(Animator animator) => !animator.IsLooping && animator.NormalizedTime >= 1f;

    private static bool IsPlaying([NotNullWhen(true)] Animator? animator) => animator.IsAlive() && animator.IsActiveAndEnabled;
}
