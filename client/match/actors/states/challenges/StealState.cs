using Client.Core.Tools;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Runs beside an opponent with the ball and then goes for it. Athletes do that by themselves once they have kept close for long enough.
/// </summary>
public sealed class StealState : ChallengeState
{
    private const int Points = 4;

    private StealStateParameters _parameters = null!;
    private StealCondition _stateCondition = null!;
    private string? _athleteWithBall;
    private double _lungeTime;
    private bool _isExecutingSteal;

    public override ActionState State => ActionState.Steal;

    protected override string Animation => "Tackle";

    public override int EnterPoints() => _stateCondition.IsTrue() ? Points : 0;

    public override bool CanForceExit() => !_isExecutingSteal;

    protected override void OnStateInit()
    {
        _parameters = StateActionData?.Parameters as StealStateParameters ?? new StealStateParameters();
        _stateCondition = new StealCondition(
            _athlete, _module, _ball, _parameters.MinTileDistance, _parameters.MaxTileDistance, _parameters.TriggerDuration);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        _stateCondition.Reset();
        _isExecutingSteal = false;
        _athleteWithBall = _module.GetAthleteWithBall();
        _lungeTime = Now + _parameters.PreparationDuration;
        _module.ClearAction(_athlete.ID);
        _athlete.SetAnimatorTrigger(RunAnimations.Run);
    }

    protected override void UpdateInternal()
    {
        if (_isExecutingSteal)
        {
            GoOn();
        }
        else if (_athleteWithBall == null || _module.GetAthleteWithBall() != _athleteWithBall || !IsBallThere())
        {
            CompleteAction();
        }
        else if (!HasCome(_lungeTime))
        {
            Press();
        }
        else if (_athlete.DistanceTo(_ball.Transform.Position) > _parameters.MaxTileDistance * _module.GetDistanceBetweenTiles())
        {
            // Too fast for this one.
            CompleteAction();
        }
        else
        {
            Steal(_athleteWithBall);
        }
    }

    private void Press()
    {
        var ball = _ball.Transform.Position;
        _athlete.TurnTo(_athlete.DirectionTo(ball), _parameters.AthleteRotationSpeed);
        if (_athlete.DistanceTo(ball) > _parameters.MinTileDistance + AthleteMotion.ArrivalDistance)
        {
            _athlete.RunTo(ball, _parameters.AthleteMoveSpeed);
        }
    }

    private void Steal(string holder)
    {
        _isExecutingSteal = true;
        var action = _module.GetStealAction(_athlete.ID, _module.GetAthleteData(holder)!.Cords.ToVector2());
        _cachedStateActionData = new StateActionData(action, _athlete.Transform.Position, _parameters);
        ActionIntentOutcome = _module.ExecuteIntent(_cachedStateActionData, State);
        Lunge(_parameters);
    }
}
