using Client.Core.Tools;

namespace Client.Match.Actors.States.Challenges;

/// <summary>A challenge that somebody has decided for, user or engine.</summary>
public abstract class OrderedChallengeState : ChallengeState
{
    private const int Points = 4;
    private const int SkillPoints = 6;

    // The user's athlete lunges whenever the button is pressed, if only into the void.
    public override int EnterPoints() =>
        Pending is { } action && action.State == State && (IsBallThere() || IsSelected) ? action.GPEAction.IsSkill() ? SkillPoints : Points : 0;

    protected override bool HasIntent() => IsBallThere();

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        Lunge((ChallengeParameters)_cachedStateActionData!.Parameters);
    }

    protected override void UpdateInternal() => GoOn();
}

public sealed class TackleState : OrderedChallengeState
{
    public override ActionState State => ActionState.Tackle;

    protected override string Animation => "Tackle";
}

public sealed class SlidingTackleState : OrderedChallengeState
{
    public override ActionState State => ActionState.SlidingTackle;

    protected override string Animation => "SlidingTackle";
}
