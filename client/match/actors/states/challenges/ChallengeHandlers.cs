using Client.Core.Tools;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States.Challenges;

/// <summary>What a challenger shows when it comes out one way, and for how long.</summary>
public interface IChallengeHandler
{
    /// <param name="state">The float that chooses the clip.</param>
    /// <param name="trigger">Starts it.</param>
    void Handle(string state, string trigger);

    float GetDuration();
}

internal abstract class ChallengeHandler(IAthleteStateProvider athlete, StateParameters parameters, ActionState action) : IChallengeHandler
{
    protected abstract int Outcome { get; }

    public abstract float GetDuration();

    public void Handle(string state, string trigger)
    {
        athlete.Animator.SetFloat(state, Outcome);
        athlete.SetSkillTrigger(parameters.SkillTrigger, action, trigger);
    }
}

internal sealed class TackleSuccessHandler(TackleStateParameters parameters, IAthleteStateProvider athlete, ActionState action)
    : ChallengeHandler(athlete, parameters, action)
{
    protected override int Outcome => (int)ChallengeAnimationOutcome.Success;

    public override float GetDuration() => parameters.DurationSuccess;
}

internal sealed class TackleFailHandler(
    TackleStateParameters parameters, IAthleteStateProvider athlete, ActionState action, GBMatchBallActor ball)
    : ChallengeHandler(athlete, parameters, action)
{
    private readonly IAthleteStateProvider _athlete = athlete;

    // The ball looks where its holder looks.
    protected override int Outcome => (int)(BallUtils.GetOriginRelativeToOpponent(_athlete.Transform, ball.Transform) == DirectionType.Front
        ? ChallengeAnimationOutcome.FailOriginFront
        : ChallengeAnimationOutcome.FailOriginBack);

    public override float GetDuration() => parameters.DurationFail;
}

internal sealed class TackleOutOfRangeHandler(TackleStateParameters parameters, IAthleteStateProvider athlete, ActionState action)
    : ChallengeHandler(athlete, parameters, action)
{
    protected override int Outcome => (int)ChallengeAnimationOutcome.OutOfReach;

    public override float GetDuration() => parameters.DurationOutOfRange;
}

internal sealed class StealHandler(IAthleteStateProvider athlete, StateParameters parameters, StealAnimationOutcome outcome, float duration)
    : ChallengeHandler(athlete, parameters, ActionState.Steal)
{
    protected override int Outcome => (int)outcome;

    public override float GetDuration() => duration;
}
