/*
 * Takes an athlete through one attempt on the ball of the opponent who holds it on entry. While
 * the preparation time runs down, each update has StealShadow steer the athlete; the step that
 * uses it up calls GoForBall, which executes the steal or shows a miss. The outcome is fixed
 * before anything is shown, because the animation, the opponent's handler and the run with the
 * ball all read it. After a catch the routine MoveToTargetPosition ends the state; otherwise the
 * clock, a busy ball or a lost opponent can end it too.
 */
using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Scene.Objects;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Struggles beside an opponent with the ball and then goes for it. Athletes do that by themselves once they have kept close long enough.
/// </summary>
public sealed class StealState : BaseAthleteState, IChallengeExternalState
{
    private const int Points = 4;

    private StealCondition _stateCondition = null!;
    private StealStateParameters _stealStateParameters = null!;
    private StealShadow _shadow = null!;
    private string _athleteWithBall = string.Empty;
    /// <summary>
    /// Set when the attempt is shown, not on entry, so it is only looked at once the preparation
    /// time is used up.
    /// </summary>
    private double _endTime;
    private float _preparationDuration;
    /// <summary>
    /// Stays true from an executed steal until the exit. A mere miss leaves it false, so the
    /// athlete keeps struggling until the time is up.
    /// </summary>
    private bool _isExecutingSteal;
    private bool _enteredSteal;

    public override ActionState State => ActionState.Steal;

    public string InterceptorId => _athlete.ID;

    public ExecuteActionOutcome ChallengeActionOutcome => ActionIntentOutcome;

    public string AnimationTrigger => "StealOffensive";

    public string AnimationState => "StealOffensiveState";

    public string AnimationStateName => "StealOffensiveState";

    public IDefendStateParameters ChallengeStateParams => _stealStateParameters;

    protected override StateActionData? StateActionData => _cachedStateActionData;

    /// <summary>
    /// The athlete's own claim as interceptor does not count, only that of somebody else.
    /// </summary>
    private bool IsBallBusy =>
        _module.IsBallInTransition
        || _module.IsBallLoose
        || _ball.IsMoving()
        || (_ball.InterceptorId is { } interceptor && interceptor != _athlete.ID);

    /// <summary>
    /// No points while the state is already running; the flag is cleared on exit, and then the
    /// condition decides again.
    /// </summary>
    public override int EnterPoints() => _stateCondition.IsTrue() && !_enteredSteal ? Points : 0;

    // Who goes for the ball sees it through, except for one to whom it is coming.
    public override bool CanForceExit() => !_isExecutingSteal || _module.GetBallReceiver() == _athlete.ID;

    protected override void OnStateInit()
    {
        // Falls back to defaults when there are no parameters of this type. The condition, the
        // shadow and the opponent's handler all work with this one object.
        _stealStateParameters = _module.GetActionStateData(_athlete.ID, State)?.Parameters as StealStateParameters ?? new();
        _cachedStateActionData = new StateActionData(
            new ActionViewData(_athlete.ID) { State = State }, Vector3.Zero, _stealStateParameters);
        _stateCondition = new StealCondition(_athlete, _module, _ball, _stealStateParameters);
        _shadow = new StealShadow(_athlete, _module, _stealStateParameters);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _stateCondition.Reset();
        AllowSteering(false);

        // The opponent is settled here for the whole attempt; later steps compare the current
        // holder with this one.
        _athleteWithBall = _module.GetAthleteWithBall()!;
        _module.StartAction(_cachedStateActionData!);
        // Pending is read only after StartAction, and takes the place of the data that was handed
        // over.
        _cachedStateActionData = Pending;
        _enteredSteal = true;
        _preparationDuration = _stealStateParameters.PreparationDuration;
        _shadow.Begin(_athleteWithBall);
    }

    protected override void UpdateInternal()
    {
        var holder = _module.GetAthleteWithBall();
        // A holder other than these two makes the struggle pointless. Once the steal is executed
        // the check is off, since the ball is then expected to leave the opponent.
        if (holder != _athleteWithBall && holder != _athlete.ID && !_isExecutingSteal)
        {
            CompleteAction();
            return;
        }

        var (point, side) = _shadow.DetermineMovePosition();
        if (!_isExecutingSteal)
        {
            _shadow.Struggle(point, side);
        }

        // Fires once: with 0.05 left and steps of 0.02 it goes to 0.03, 0.01 and -0.01, and the
        // third step goes for the ball. From then on this branch is closed.
        if (_preparationDuration > 0f)
        {
            _preparationDuration -= DeltaTime;
            if (_preparationDuration <= 0f)
            {
                GoForBall(side);
            }
        }
        else if (IsBallBusy && !_isExecutingSteal)
        {
            CompleteAction();
            return;
        }

        if (!_isExecutingSteal)
        {
            _shadow.TrackOpponent(side);
        }

        CheckExitCondition();
    }

    protected override void OnExitInternal()
    {
        _isExecutingSteal = _enteredSteal = false;
        AllowSteering(true);
        // Only an own claim is released, so that of another athlete survives this exit.
        if (_ball.InterceptorId == _athlete.ID)
        {
            _ball.InterceptorId = null;
        }
    }

    private static StealAnimationOutcome GetDefenderOutcome(StealAnimationOutcome outcome) => outcome switch
    {
        StealAnimationOutcome.FrontSuccess or StealAnimationOutcome.SuccessBackLeft or StealAnimationOutcome.SuccessBackRight =>
            StealAnimationOutcome.SuccessOpponent,
        StealAnimationOutcome.FrontFail => StealAnimationOutcome.FrontFailOpponent,
        _ => StealAnimationOutcome.BackFailOpponent,
    };

    /// <summary>The moment has come. When the opponent has got away or is busy with another athlete, it is missed.</summary>
    private void GoForBall(StealAnimationOutcome side)
    {
        if (!_shadow.OpponentOutside
            && !IsBallBusy
            && _module.GetAthleteWithBall() == _athleteWithBall
            && _module.GetCurrentState(_athleteWithBall) is ActionState.Idle or ActionState.Move)
        {
            ExecuteSteal(side);
        }
        else
        {
            // Set before the animation, which reads the outcome to choose the clip and the
            // duration.
            ActionIntentOutcome = ExecuteActionOutcome.Miss;
            ShowStealAnimation(side);
        }
    }

    private void ExecuteSteal(StealAnimationOutcome side)
    {
        _isExecutingSteal = true;
        var action = _module.GetStealAction(_athlete.ID, _module.GetAthleteData(_athleteWithBall)!.Cords.ToVector2());
        _cachedStateActionData = new StateActionData(action, _athlete.Transform.Position, _stealStateParameters);
        // Must come before the claim, the animation and the opponent's handler: that handler reads
        // the outcome through this very object when it is initialized.
        ActionIntentOutcome = _module.ExecuteIntent(_cachedStateActionData, State);
        if (IsWon)
        {
            _ball.InterceptorId = _athlete.ID;
        }

        var outcome = ShowStealAnimation(side);
        _states.GetState<IDefendBallState>(_athleteWithBall)?.Initialize(
            new StealDefendBallStateHandler(this, _module, (int)GetDefenderOutcome(outcome), outcome));
        StartRoutine(MoveToTargetPosition(outcome));
        try
        {
            // Comes after both sides have been started, so a failure here is only reported and
            // does not stop them.
            ExecuteAction(_cachedStateActionData);
        }
        catch (Exception failure)
        {
            // Another athlete may have been quicker. What both have begun to show goes on.
            ReportFailure(failure);
        }
    }

    private StealAnimationOutcome ShowStealAnimation(StealAnimationOutcome side)
    {
        var skill = _stealStateParameters.SkillTrigger;
        var isLong = IsWon || skill != ActionSkillTrigger.Default;
        // A skill gets the long duration even when the steal is lost.
        _endTime = Now + (isLong ? _stealStateParameters.StealDurationSuccess : _stealStateParameters.StealDurationFail);
        if (skill != ActionSkillTrigger.Default)
        {
            _athlete.SetSkillTrigger(skill, State, AnimationTrigger);
            return StealAnimationOutcome.None;
        }

        // A lost attempt from the left or the right shows the same BackFail; only a won one tells
        // the sides apart.
        var outcome = (side, IsWon) switch
        {
            (StealAnimationOutcome.StruggleMoveFront, true) => StealAnimationOutcome.FrontSuccess,
            (StealAnimationOutcome.StruggleMoveLeft, true) => StealAnimationOutcome.SuccessBackLeft,
            (StealAnimationOutcome.StruggleMoveRight, true) => StealAnimationOutcome.SuccessBackRight,
            (StealAnimationOutcome.StruggleMoveFront, false) => StealAnimationOutcome.FrontFail,
            _ => StealAnimationOutcome.BackFail,
        };
        _athlete.Animator.SetFloat(AnimationState, (float)outcome);
        _athlete.SetAnimatorTrigger(AnimationTrigger);
        return outcome;
    }

    /// <summary>Takes the ball along: first to where it lay or, from the side, to a place ahead of it, then on from there.</summary>
    private IEnumerator<Wait> MoveToTargetPosition(StealAnimationOutcome outcome)
    {
        if (!IsWon)
        {
            // Nothing to carry; CheckExitCondition ends the state when the time is up.
            yield break;
        }

        var isFromFront = outcome == StealAnimationOutcome.FrontSuccess;
        var ballForward = _ball.Transform.Forward;
        // Taken before the ball is attached, so the run aims at where it was with the opponent.
        // From the side, the point lies one tile further along the ball's forward direction.
        var ballPoint = _ball.Transform.Position + (isFromFront ? Vector3.Zero : ballForward * _module.GetDistanceBetweenTiles());
        var toBall = _athlete.GetDirectionTo(ballPoint);
        var speed = _stealStateParameters.AthleteMoveSpeed;
        _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        if (ActionIntentOutcome == ExecuteActionOutcome.Deflected)
        {
            // A deflected ball is attached first and then sent off, towards the point the athlete
            // runs to.
            var range = _module.Chance.Between(_stealStateParameters.DeflectMinRange, _stealStateParameters.DeflectMaxRange);
            BallDeflection.Send(_ball, _module, _ball.Transform.Position + (toBall * range), _stealStateParameters.BallMovementData);
        }

        yield return Wait.For(Run(ballPoint, isFromFront ? speed : 2f * speed, isTurning: false));
        // Only a catch from the side carries on along the ball's old direction; the others keep to
        // the line on which they came.
        var isOnWayToBall = isFromFront || ActionIntentOutcome == ExecuteActionOutcome.Deflected;
        var end = ballPoint + ((isOnWayToBall ? toBall : ballForward) * _stealStateParameters.PostInterceptDistance);
        yield return Wait.For(Run(end, speed, isTurning: true));
        CompleteAction();
    }

    private IEnumerator<Wait> Run(Vector3 target, float speed, bool isTurning)
    {
        var (start, direction) = (_athlete.Transform.Position, _athlete.GetDirectionTo(target));
        // Measures the way covered from the start, not the nearness of the target, so passing the
        // target cannot keep the loop going. A target within the arrival distance gives zero or
        // less and no step is taken; a refused move ends the run early.
        var length = _athlete.DistanceTo(target) - AthleteMotion.ArrivalDistance;
        while (_athlete.DistanceTo(start) < length && _athlete.MoveInside(direction, speed, _module))
        {
            if (isTurning)
            {
                _shadow.TurnTo(direction);
            }

            yield return Wait.NextStep;
        }
    }

    private void CheckExitCondition()
    {
        // Whoever has the ball is finished when he is away with it, and everybody else when it has been shown that he has missed it. If he
        // only stayed close, an opponent who stands would keep the ball until the whistle.
        var isOver = _preparationDuration <= 0f && _endTime <= Now && ActionIntentOutcome != ExecuteActionOutcome.Catch;
        // A deflection ends here if its time is up before the run is, whereas a catch waits for
        // the routine. The exits of the opponent are no longer counted once the steal is executed.
        if (isOver || _shadow.HasLostOpponent)
        {
            CompleteAction();
        }
    }
}
