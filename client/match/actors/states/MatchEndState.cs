namespace Client.Match.Actors.States;

/// <summary>Shows how the athlete takes the result. It does so until the pitch is cleared.</summary>
public sealed class MatchEndState : BaseAthleteState
{
    private const int Points = 5;
    private const string MatchEndTrigger = "MatchEnd";

    public override ActionState State => ActionState.MatchEnd;

    public override int EnterPoints() => Pending?.State == ActionState.MatchEnd ? Points : 0;

    public override bool CanExit() => false;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal() => _athlete.SetAnimatorTrigger(MatchEndTrigger);
}
