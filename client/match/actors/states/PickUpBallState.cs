namespace Client.Match.Actors.States;

/// <summary>Takes a ball that lies near and is nobody's. Athletes do that by themselves, without being told.</summary>
public sealed class PickUpBallState : BaseAthleteState
{
    private const int Points = 3;
    private const float Distance = 2f;
    private const float Reach = 0.5f;
    private const float Speed = 8f;
    private const float RotationSpeed = 20f;
    private const float LongestTry = 1f;

    private PickupBallCondition _enterCondition = null!;
    private double _startTime;

    public override ActionState State => ActionState.PickUpBall;

    public override int EnterPoints() => _enterCondition.IsTrue() ? Points : 0;

    protected override void OnStateInit() => _enterCondition = new PickupBallCondition(_athlete, _ball, _module, Distance);

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _startTime = Now;
        _module.ClearAction(_athlete.ID);
        _athlete.SetAnimatorTrigger(RunAnimations.Run);
    }

    protected override void UpdateInternal()
    {
        if (!_module.IsBallLoose || _module.GetAthleteWithBall() != null || HasCome(_startTime + LongestTry))
        {
            CompleteAction();
            return;
        }

        var place = _ball.Transform.Position;
        _athlete.TurnTo(_athlete.DirectionTo(place), RotationSpeed);
        if (_athlete.DistanceTo(place) > Reach)
        {
            _athlete.RunTo(place, Speed);
            return;
        }

        ExecuteAction();
        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }

        CompleteAction();
    }

    protected override void OnExitInternal()
    {
    }
}
