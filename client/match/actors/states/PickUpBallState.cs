namespace Client.Match.Actors.States;

/// <summary>Takes a ball that lies near and is nobody's. Athletes do that by themselves, without being told.</summary>
public sealed class PickUpBallState : BaseAthleteState
{
    private const int Points = 3;
    private const float PickUpDistance = 2f;
    private const float Reach = 0.5f;
    private const float Speed = 8f;
    private const float RotationSpeed = 20f;
    private const float LongestTry = 1f;

    private PickupBallCondition _enterCondition = null!;
    private double _startTime;

    public override ActionState State => ActionState.PickUpBall;

    /// <summary>Somebody else was quicker, or the ball is on its way again.</summary>
    private bool BallWasPickedUp => !_module.IsBallLoose || _module.GetAthleteWithBall() != null;

    public override int EnterPoints() => _enterCondition.IsTrue() ? Points : 0;

    protected override void OnStateInit() => _enterCondition = new PickupBallCondition(_athlete, _ball, _module, PickUpDistance);

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _startTime = Now;
        _module.ClearAction(_athlete.ID);
        _athlete.Show(RunAnimations.Run);
    }

    protected override void UpdateInternal()
    {
        if (BallWasPickedUp || HasCome(_startTime + LongestTry))
        {
            CompleteAction();
        }
        else if (_athlete.DistanceTo(_ball.Transform.Position) > Reach)
        {
            MoveToBall();
        }
        else
        {
            AttachBall();
        }
    }

    private void MoveToBall()
    {
        var place = _ball.Transform.Position;
        var heading = _athlete.GetDirectionTo(place);
        _athlete.TurnOnTheRun(heading, heading, RotationSpeed);
        _athlete.RunTo(place, Speed);
    }

    private void AttachBall()
    {
        ExecuteAction();
        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }

        CompleteAction();
    }
}
