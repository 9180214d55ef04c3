/*
 * Carries one athlete through cutting out a ball that another is about to pass or shoot. Entering
 * starts a routine that waits for the ball to leave the foot and then fixes the meeting point, the
 * way to face and the delay before the swing. From there each update moves, swings and tries to
 * take the ball, in that order, with _athleteState as the link between the routines and the
 * updates. The end of the swing clip finishes the action, not the touch of the ball. The claim in
 * _ball.InterceptorId is shared with other athletes and is given back on exit.
 */
using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Engine.Board;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>
/// Cuts out a pass or a shot: waits until the ball has left the foot, runs to where it comes by nearest and takes it there, or turns it
/// away. Who is not to get it, or would come too late, makes a few steps towards it and misses.
/// </summary>
public sealed class InterceptState : BaseAthleteState
{
    private const string InterceptAnimationName = "Interception";
    private const string InterceptAnimState = "InterceptState";
    private const string ReadyTrigger = "Ready";
    private const string RunTrigger = "Run";
    private const string ForwardBool = "Forward";
    private const int Points = 4;

    /// <summary>From the body to a ball that can be taken.</summary>
    private const float AthleteReachRange = 1.2f;

    // The ball makes steps, too.
    private const float PointTolerance = 0.2f;
    private const float LookTolerance = 5f;
    private const float MissDistance = 2f;

    private InterceptStateParameters _parameters = new();
    private AthleteInterceptState _athleteState;
    /// <summary>
    /// The trigger set last, the swing's own included. MoveToInterceptionPoint reads it to tell
    /// whether the athlete still shows the run.
    /// </summary>
    private string? _currentAnimationTrigger;
    private Vector3 _interceptionPoint;
    private Vector3 _forwardDirection;
    private bool _isGrounded;
    /// <summary>
    /// Seconds left before the swing. Only a won interception sets it; the other outcomes rely on
    /// finding it at zero, so that they swing at once.
    /// </summary>
    private float _delayBeforeAnimation;
    private bool _isAnimPlaying;
    private bool _isIntercepted;
    /// <summary>
    /// True only while the claim on the ball is this athlete's own, so that leaving the state
    /// cannot wipe out another's.
    /// </summary>
    private bool _interceptorIdSet;

    private enum AthleteInterceptState
    {
        /// <summary>The ball has not left the foot yet.</summary>
        Initialization = 0,

        /// <summary>It is known where it can be met.</summary>
        ReadyToPerform = 1,

        /// <summary>Runs there, and swings in time.</summary>
        PerformingInterception = 2,

        Finished = 3,
    }

    public override ActionState State => ActionState.Intercept;

    /// <summary>
    /// Nothing is offered once somebody has claimed the ball, nor before a kick-off, even if an
    /// intercept action is pending.
    /// </summary>
    public override int EnterPoints() =>
        Pending?.State == ActionState.Intercept && !_module.IsKickOffState && _ball.InterceptorId is null ? Points : 0;

    // A goalkeeper who comes out for a pass has decided with it.
    protected override bool HasIntent() => Pending?.GPEAction?.Type != AthleteActionType.GoalieInterceptPassIntent;

    protected override void OnEnterInternal()
    {
        var action = _cachedStateActionData!;
        // Without parameters of the right kind the ones from the last interception stay in use, or
        // the defaults if there were none.
        _parameters = action.Parameters as InterceptStateParameters ?? _parameters;
        _canExit = _isIntercepted = false;
        _athleteState = AthleteInterceptState.Initialization;
        if (!HasIntent())
        {
            // Without an intent the outcome is already in the action, so it is taken over here,
            // before the routines read it.
            ActionIntentOutcome = action.OutcomeType;
        }

        var originBallOwner = _module.GetAthleteWithBall();
        SetAnimationTrigger(ReadyTrigger);
        // The kind of parameters tells a pass from a kick. With no owner the switch gets null and
        // falls to the default, which ends the action, so the owner is not null in the two cases
        // above it.
        switch (originBallOwner is null ? null : _module.GetStateParams<IInterceptParameters>(originBallOwner))
        {
            case PassStateParameters:
                StartRoutine(WaitForPass(originBallOwner!));
                break;
            case KickStateParameters:
                StartRoutine(WaitForKick(originBallOwner!));
                break;
            default:
                CompleteAction();
                break;
        }
    }

    protected override void UpdateInternal()
    {
        MoveToInterceptionPoint();
        PlayInterceptAnimation();
        TryReceiveBall();
        if (_athleteState == AthleteInterceptState.Finished)
        {
            CompleteAction();
        }
    }

    protected override void OnExitInternal()
    {
        _delayBeforeAnimation = 0f;
        _isAnimPlaying = false;
        if (_interceptorIdSet)
        {
            _interceptorIdSet = false;
            _ball.InterceptorId = null;
        }
    }

    private IEnumerator<Wait> WaitForPass(string passer)
    {
        var pass = _states.GetState<IExternalPassState>(passer);
        // The second condition keeps the athlete from waiting forever when the passer leaves the
        // pass without playing the ball, or when no pass state was found.
        yield return Wait.Until(() => pass?.BallMoveInitiated == true || _module.GetCurrentState(passer) != ActionState.Pass);
        if (pass?.BallMoveInitiated != true)
        {
            CompleteAction();
            yield break;
        }

        EvaluateInterceptionPossibility(pass.DesiredTrajectory);
    }

    private IEnumerator<Wait> WaitForKick(string shooter)
    {
        var kick = _states.GetState<IExternalKickState>(shooter);
        yield return Wait.Until(() => kick?.BallMoveInitiated == true || _module.GetCurrentState(shooter) != ActionState.Kick);
        if (kick?.BallMoveInitiated != true)
        {
            CompleteAction();
            yield break;
        }

        // No trajectory is read from the kick state: each shot is planned as a high ball.
        EvaluateInterceptionPossibility(PassTrajectory.AerialHigh);
    }

    private void EvaluateInterceptionPossibility(PassTrajectory trajectory)
    {
        var plan = new InterceptionPlan(_athlete, _module, _parameters, trajectory);
        (_interceptionPoint, _forwardDirection, _isGrounded) = (plan.Point, plan.Forward, plan.IsGrounded);
        // Three ways lead on from here. Won and reachable: run and swing after the planned delay.
        // Out of reach: the outcome becomes a miss, whatever it was before. Reachable but not won:
        // a miss stays a miss, and another outcome still runs to the planned point, but without a
        // delay.
        if (IsWon && plan.IsPossible)
        {
            _delayBeforeAnimation = plan.DelayBeforeAnimation;
            _athleteState = AthleteInterceptState.ReadyToPerform;
            return;
        }

        if (!plan.IsPossible)
        {
            ActionIntentOutcome = ExecuteActionOutcome.Miss;
            SetAnimationTrigger(RunTrigger);
        }

        if (ActionIntentOutcome == ExecuteActionOutcome.Miss)
        {
            // The spot lies 2 units from where the athlete stands now, however far the planned
            // point is: with a point 6 units away he stops 4 short of it.
            _interceptionPoint = _athlete.Transform.Position + (_athlete.GetDirectionTo(_interceptionPoint) * MissDistance);
        }

        _athleteState = ActionIntentOutcome == ExecuteActionOutcome.Miss
            ? AthleteInterceptState.PerformingInterception
            : AthleteInterceptState.ReadyToPerform;
    }

    private void MoveToInterceptionPoint()
    {
        if (_athleteState == AthleteInterceptState.ReadyToPerform)
        {
            _athleteState = AthleteInterceptState.PerformingInterception;
            _athlete.SetAnimatorBool(ForwardBool, true);
            SetAnimationTrigger(RunTrigger);
        }

        if (_athleteState != AthleteInterceptState.PerformingInterception)
        {
            return;
        }

        if (_athlete.DistanceTo(_interceptionPoint) > AthleteMotion.ArrivalDistance)
        {
            // The run goes on during the swing too, since the state stays PerformingInterception
            // until the clip ends.
            _athlete.MoveToDirection(_athlete.GetDirectionTo(_interceptionPoint), _parameters.AthleteSpeed);
        }
        else if (_currentAnimationTrigger == RunTrigger)
        {
            // The check on the run trigger lets this happen once on arrival, and keeps it from
            // cutting off a swing that has already begun.
            SetAnimationTrigger(ReadyTrigger);
        }

        var angle = _athlete.AngleTo(_forwardDirection);
        if (Math.Abs(angle) > LookTolerance)
        {
            _athlete.Rotate(angle, _parameters.RotationSpeed);
        }
    }

    private void PlayInterceptAnimation()
    {
        if (_athleteState != AthleteInterceptState.PerformingInterception || _isAnimPlaying)
        {
            return;
        }

        if (_delayBeforeAnimation > 0f)
        {
            // The swing starts in the update after the delay has run out. With 0.05 seconds left
            // and steps of 0.02, three updates count down to -0.01 and the fourth one swings.
            _delayBeforeAnimation -= DeltaTime;
            return;
        }

        _isAnimPlaying = true;
        _athlete.Animator.SetFloat(InterceptAnimState, _isGrounded ? 0f : 1f);
        _currentAnimationTrigger = _athlete.SetSkillTrigger(_parameters.SkillTrigger, State, InterceptAnimationName);
        StartRoutine(WaitForAnimationToEnd(_currentAnimationTrigger));
    }

    private IEnumerator<Wait> WaitForAnimationToEnd(string animation)
    {
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(animation));
        // Only marks the end. The next update completes the action, after a last try for the ball.
        _athleteState = AthleteInterceptState.Finished;
    }

    private void TryReceiveBall()
    {
        if (ActionIntentOutcome == ExecuteActionOutcome.Miss
            || _athleteState == AthleteInterceptState.Initialization
            || _ball.InterceptorId is not null
            || _isIntercepted
            || !_module.IsBallInTransition)
        {
            return;
        }

        var (start, ball) = (_ball.BallMovementData!.StartPosition, _ball.Transform.Position);
        // Compares ground distances from where the ball set off, so height plays no part. With a
        // point 6 units from the start, a ball that has covered 5.9 counts as there, one at 5.7
        // does not.
        var hasCome = start.GroundDistanceTo(_interceptionPoint) <= start.GroundDistanceTo(ball) + PointTolerance;
        if (!hasCome || _athlete.DistanceTo(ball) > AthleteReachRange)
        {
            return;
        }

        // Until he is on his way with it, no other athlete may go for the ball.
        _ball.InterceptorId = _athlete.ID;
        // The first flag lets the exit release the claim, the second stops a further touch in this
        // same interception.
        _interceptorIdSet = _isIntercepted = true;
        _module.OnInterceptSuccess();
        ExecuteAction(_cachedStateActionData!);
        if (ActionIntentOutcome == ExecuteActionOutcome.Catch)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }
        else
        {
            DeflectBall();
        }
    }

    private void DeflectBall()
    {
        var range = _module.Chance.Between(_parameters.MinDeflectRange, _parameters.MaxDeflectRange);
        // The draw is centred on zero, so the cone opens equally to both sides of where the
        // athlete faces. With 80 degrees, a draw of 0.75 gives 0.25 * 80 = 20 degrees off the
        // middle, and the limit is 40 either way.
        var yaw = float.DegreesToRadians((_module.Chance.NextSingle() - 0.5f) * _parameters.DeflectConeAngle);
        var way = Vector3.Transform(_athlete.Transform.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw)) * range;
        var destination = _ball.Transform.Position + way;
        BallDeflection.Send(_ball, _module, destination, _isGrounded ? _parameters.LegDeflectData : _parameters.ChestDeflectData);
    }

    private void SetAnimationTrigger(string trigger)
    {
        _athlete.SetAnimatorTrigger(trigger);
        _currentAnimationTrigger = trigger;
    }
}
