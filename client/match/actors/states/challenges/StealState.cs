using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Struggles beside an opponent with the ball and then goes for it. Athletes do that by themselves once they have kept close long enough.
/// </summary>
public sealed class StealState : BaseChallengeState<StealStateParameters>
{
    private const int Points = 4;
    private const string StruggleTrigger = "StealStruggle";
    private const string StruggleState = "StealStruggleState";
    private const string ReadyTrigger = "Ready";

    private StealCondition _stateCondition = null!;
    private StealAnimationOutcome _side;
    private StealAnimationOutcome _lastMoveOutcome;
    private Vector3 _previousTargetPosition;
    private Vector3 _carryDirection;
    private string? _athleteWithBall;
    private double _stealTime;
    private float _opponentExitTime;
    private int _opponentExits;
    private bool _isExecutingSteal;

    public override ActionState State => ActionState.Steal;

    public override string AnimationTrigger => "StealOffensive";

    protected override string AnimationStateName => "StealOffensiveState";

    private bool IsOpponentOutside => _opponentExitTime > 0f;

    private bool HasOpponentEscaped =>
        _opponentExits >= StateParameters.OpponentMaxExits || _opponentExitTime >= StateParameters.OpponentMaxExitTime;

    private float Reach => StateParameters.MaxTileDistance * _module.GetDistanceBetweenTiles();

    public override int EnterPoints() => _stateCondition.IsTrue() ? Points : 0;

    public override bool CanForceExit() => !_isExecutingSteal;

    protected override void OnStateInit()
    {
        StateParameters = StateActionData?.Parameters as StealStateParameters ?? new StealStateParameters();
        _stateCondition = new StealCondition(_athlete, _module, _ball, StateParameters);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        _stateCondition.Reset();
        _isExecutingSteal = false;
        _lastMoveOutcome = StealAnimationOutcome.None;
        (_opponentExits, _opponentExitTime) = (0, 0f);
        _athleteWithBall = _module.GetAthleteWithBall();
        _stealTime = Now + StateParameters.PreparationDuration;
        _module.ClearAction(_athlete.ID);
        _athlete.Show(RunAnimations.Run);
    }

    protected override void UpdateInternal()
    {
        if (_isExecutingSteal)
        {
            UpdateChallenge();
            return;
        }

        TrackOpponent();
        if (_athleteWithBall == null || _module.GetAthleteWithBall() != _athleteWithBall || !IsTargetFree() || HasOpponentEscaped)
        {
            CompleteAction();
        }
        else if (!HasCome(_stealTime))
        {
            Struggle(_athleteWithBall);
        }
        else if (IsOpponentOutside && IsSelected)
        {
            // Too fast for this one. A lunge would only take the stick away.
            CompleteAction();
        }
        else
        {
            ExecuteSteal(_athleteWithBall);
        }
    }

    protected override IChallengeHandler CreateSuccessHandler() => CreateHandler(GetOutcome(), StateParameters.DurationSuccess);

    protected override IChallengeHandler CreateFailHandler() => CreateHandler(GetOutcome(), StateParameters.DurationFail);

    protected override IChallengeHandler CreateOutOfRangeHandler() => CreateHandler(GetOutcome(), StateParameters.DurationOutOfRange);

    protected override BaseDefendBallStateHandler CreateDefendHandler() =>
        new StealDefendBallStateHandler(this, _module, GetDefenderOutcome(), GetOutcome());

    /// <summary>Whoever has won the ball takes it along: past the opponent, or on beside him. The next action begins right there.</summary>
    protected override void MoveToPostInterceptPosition()
    {
        if (!IsWon)
        {
            base.MoveToPostInterceptPosition();
        }
        else if (HasCome(ContactTime + (StateParameters.PostInterceptDistance / StateParameters.AthleteMoveSpeed)))
        {
            CompleteAction();
        }
        else
        {
            _athlete.RotateTo(_carryDirection, StateParameters.AthleteRotationSpeed);
            Move(_carryDirection, StateParameters.AthleteMoveSpeed);
        }
    }

    private StealHandler CreateHandler(StealAnimationOutcome outcome, float duration)
    {
        // A skill has one picture, whatever comes of it.
        var isSkill = StateParameters.SkillTrigger != ActionSkillTrigger.Default;
        return new StealHandler(_athlete, StateParameters, outcome, isSkill ? StateParameters.DurationSuccess : duration);
    }

    private StealAnimationOutcome GetOutcome() => (IsWon, _side) switch
    {
        (true, StealAnimationOutcome.StruggleMoveLeft) => StealAnimationOutcome.SuccessBackLeft,
        (true, StealAnimationOutcome.StruggleMoveRight) => StealAnimationOutcome.SuccessBackRight,
        (true, _) => StealAnimationOutcome.FrontSuccess,
        (false, StealAnimationOutcome.StruggleMoveFront) => StealAnimationOutcome.FrontFail,
        _ => StealAnimationOutcome.BackFail,
    };

    private StealAnimationOutcome GetDefenderOutcome() =>
        IsWon ? StealAnimationOutcome.SuccessOpponent
        : _side == StealAnimationOutcome.StruggleMoveFront ? StealAnimationOutcome.FrontFailOpponent
        : StealAnimationOutcome.BackFailOpponent;

    /// <summary>
    /// Runs along beside the opponent and leans on him, or gives way in front of him with the eyes on the ball. Beside somebody who stands
    /// he waits, and after somebody who gets away he runs.
    /// </summary>
    private void Struggle(string holder)
    {
        var (point, look, side) = DetermineMovePosition(holder);
        _side = side;
        _athlete.RotateTo(look, StateParameters.AthleteRotationSpeed);
        _athlete.RunTo(point, StateParameters.AthleteMoveSpeed);
        var distance = _athlete.DistanceTo(point);
        var isWaiting = distance < AthleteMotion.ArrivalDistance && point == _previousTargetPosition;
        _previousTargetPosition = point;
        if (isWaiting || distance > Reach)
        {
            _lastMoveOutcome = StealAnimationOutcome.None;
            _athlete.Show(isWaiting ? ReadyTrigger : RunAnimations.Run);
        }
        else if (side != _lastMoveOutcome)
        {
            _lastMoveOutcome = side;
            _athlete.Animator.SetFloat(StruggleState, (float)side);
            _athlete.SetAnimatorTrigger(StruggleTrigger);
        }
    }

    private (Vector3 Point, Vector3 Look, StealAnimationOutcome Side) DetermineMovePosition(string holder)
    {
        const float Beside = 0.8f;

        var place = _module.GetPositionData(holder);
        var (forward, right) = (Vector3.Transform(Vector3.UnitZ, place.Rotation), Vector3.Transform(Vector3.UnitX, place.Rotation));
        var way = _athlete.Transform.Position - place.Position;
        var (ahead, aside) = (Vector3.Dot(way, forward), Vector3.Dot(way, right));
        if (ahead > Math.Abs(aside))
        {
            var inFront = place.Position + (forward * (Reach - AthleteMotion.ArrivalDistance));
            return (inFront, -forward, StealAnimationOutcome.StruggleMoveFront);
        }

        return aside >= 0f
            ? (place.Position + (right * Beside), forward, StealAnimationOutcome.StruggleMoveRight)
            : (place.Position - (right * Beside), forward, StealAnimationOutcome.StruggleMoveLeft);
    }

    private void TrackOpponent()
    {
        if (_athlete.DistanceTo(_ball.Transform.Position) <= Reach)
        {
            _opponentExitTime = 0f;
            return;
        }

        _opponentExits += IsOpponentOutside ? 0 : 1;
        _opponentExitTime += DeltaTime;
    }

    private void ExecuteSteal(string holder)
    {
        _isExecutingSteal = true;
        _carryDirection = _side == StealAnimationOutcome.StruggleMoveFront
            ? _athlete.GetDirectionTo(_ball.Transform.Position)
            : Vector3.Transform(Vector3.UnitZ, _module.GetPositionData(holder).Rotation);
        if (IsOpponentOutside)
        {
            // Too late: the foot comes where the ball was, and the engine does not hear of it.
            ActionIntentOutcome = ExecuteActionOutcome.OutOfReach;
        }
        else
        {
            var action = _module.GetStealAction(_athlete.ID, _module.GetAthleteData(holder)!.Cords.ToVector2());
            _cachedStateActionData = new StateActionData(action, _athlete.Transform.Position, StateParameters);
            ActionIntentOutcome = _module.ExecuteIntent(_cachedStateActionData, State);
        }

        StartChallenge();
    }
}
