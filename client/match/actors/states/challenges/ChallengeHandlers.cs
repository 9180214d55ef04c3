/*
 * Shows the tackler's side of a challenge and tells how long it lasts. BaseChallengeState creates
 * one handler for each result when the tackle begins, picks one, calls Handle and then turns
 * GetDuration into the end time. The shared base class drives the animator, while the subclasses
 * supply only the clip and the duration.
 */
using Client.Core.Tools;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States.Challenges;

/// <summary>What a tackler shows when it comes out one way, and for how long.</summary>
public interface IChallengeHandler
{
    /// <param name="state">The float that chooses the clip.</param>
    /// <param name="trigger">Starts it.</param>
    void Handle(string state, string trigger);

    /// <summary>
    /// Counted from the start of the tackle: with 0.9, one begun at 30.0 ends after 30.9, or sooner
    /// if its animation is over. The caller also takes the stumble after a miss as a fifth of it,
    /// here 0.18.
    /// </summary>
    float GetDuration();
}

internal abstract class ChallengeHandler(IChallengeStateParams parameters, IAthleteStateProvider athlete, ActionState action)
    : IChallengeHandler
{
    protected IChallengeStateParams Parameters { get; } = parameters;

    protected IAthleteStateProvider Athlete { get; } = athlete;

    /// <summary>
    /// Read during Handle, not at construction, so an outcome that depends on positions uses those
    /// of that moment.
    /// </summary>
    protected abstract ChallengeAnimationOutcome Outcome { get; }

    public abstract float GetDuration();

    public void Handle(string state, string trigger)
    {
        // A skill has one picture, whatever comes of it.
        if (Parameters.SkillTrigger == ActionSkillTrigger.Default)
        {
            // Set before the trigger, so that the choice of clip is in place when the animation
            // starts.
            Athlete.Animator.SetFloat(state, (float)Outcome);
        }

        Athlete.SetSkillTrigger(Parameters.SkillTrigger, action, trigger);
    }
}

internal sealed class TackleSuccessHandler(IChallengeStateParams parameters, IAthleteStateProvider athlete, ActionState action)
    : ChallengeHandler(parameters, athlete, action)
{
    protected override ChallengeAnimationOutcome Outcome => ChallengeAnimationOutcome.Success;

    public override float GetDuration() => Parameters.DurationSuccess;
}

/// <summary>
/// Picks the clip by the side the tackler comes from. Any answer but Front counts as coming from
/// behind.
/// </summary>
internal sealed class TackleFailHandler(
    IChallengeStateParams parameters, IAthleteStateProvider athlete, ActionState action, GBMatchBallActor ball)
    : ChallengeHandler(parameters, athlete, action)
{
    // The ball looks where its holder looks.
    protected override ChallengeAnimationOutcome Outcome =>
        BallUtils.GetOriginRelativeToOpponent(Athlete.Transform, ball.Transform) == DirectionType.Front
            ? ChallengeAnimationOutcome.FailOriginFront
            : ChallengeAnimationOutcome.FailOriginBack;

    public override float GetDuration() => Parameters.DurationFail;
}

internal sealed class TackleOutOfRangeHandler(IChallengeStateParams parameters, IAthleteStateProvider athlete, ActionState action)
    : ChallengeHandler(parameters, athlete, action)
{
    protected override ChallengeAnimationOutcome Outcome => ChallengeAnimationOutcome.OutOfReach;

    public override float GetDuration() => Parameters.DurationOutOfRange;
}
