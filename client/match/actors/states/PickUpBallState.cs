/*
 * Walks an athlete through picking up a loose ball, one step per update: turn, run, attach, wait,
 * complete. PickupBallCondition decides whether the state offers any points. Once entered,
 * UpdateInternal first looks for reasons to stop early, then runs the current step. The attach
 * step carries out the action, and the two times stored on the way decide when to give up and when
 * the wait ends.
 */
using System.Numerics;

namespace Client.Match.Actors.States;

/// <summary>Takes a loose ball that lies near. Athletes do that by themselves, without a decision of the engine.</summary>
public sealed class PickUpBallState : BaseAthleteState
{
    private const int Points = 3;
    private const float PickUpDistance = 2f;
    private const float BallPickupDuration = 0.2f;
    private const float StepTwoTimeoutDuration = 1f;
    private const float Speed = 10f;
    private const float RotationSpeed = 50f;
    private const float RotationTolerance = 2f;
    private const float ReachTolerance = 0.1f;
    private const string JumpTrigger = "Jump";

    private PickupBallCondition _enterCondition = null!;
    private Step _step;
    private double _ballPickUpTime;
    private double _stepTwoStartTime;

    private enum Step
    {
        Rotate = 0,
        MoveToBall = 1,
        AttachBall = 2,
        WaitForAnimation = 3,
        CompleteAction = 4,
    }

    public override ActionState State => ActionState.PickUpBall;

    /// <summary>
    /// False while nobody holds the ball and also when this athlete does; only another holder ends
    /// the attempt.
    /// </summary>
    private bool BallWasPickedUp => _module.GetAthleteWithBall() is { } holder && holder != _athlete.ID;

    private bool IsBallOnAthlete => _ball.IsAttachedTo(_athlete.SceneObject);

    public override int EnterPoints() => _enterCondition.IsTrue() ? Points : 0;

    protected override void OnStateInit() => _enterCondition = new PickupBallCondition(_athlete, _ball, _module, PickUpDistance);

    protected override bool HasIntent() => false;

    /// <summary>
    /// Resets the times as well as the step: a pickup time of zero is what lets the wait end at
    /// once after a timeout.
    /// </summary>
    protected override void OnEnterInternal()
    {
        (_ballPickUpTime, _stepTwoStartTime, _step) = (0d, 0d, Step.Rotate);
        _canExit = false;
        _module.ClearAction(_athlete.ID);
        if (IsBallOnAthlete)
        {
            ExecuteAction();
            CompleteAction();
        }
    }

    protected override void UpdateInternal()
    {
        if (BallWasPickedUp)
        {
            CompleteAction();
            return;
        }

        // Limited to the steps before attaching, because AttachBall carries out the action itself
        // and it would otherwise run a second time.
        if (IsBallOnAthlete && _step is Step.Rotate or Step.MoveToBall)
        {
            ExecuteAction();
            CompleteAction();
            return;
        }

        var place = _athlete.Transform.Position;
        // Measured anew in each update, since the distance from the athlete's position to the ball
        // joint can change with the pose.
        var reach = Vector3.Distance(place, _athlete.GetBodyPart(BodyPart.BallJoint).Position) + ReachTolerance;
        switch (_step)
        {
            case Step.Rotate:
                RotateToBall();
                break;
            case Step.MoveToBall:
                MoveToBall(reach);
                break;
            case Step.AttachBall:
                AttachBall(reach);
                break;
            // A ball attached at 12.5 ends the wait in the first update after 12.7; completion
            // follows one update later.
            case Step.WaitForAnimation when Now > _ballPickUpTime + BallPickupDuration:
                _step = Step.CompleteAction;
                break;
            case Step.CompleteAction:
                CompleteAction();
                break;
            default:
                break;
        }
    }

    private bool IsBallWithin(float reach) => Vector3.Distance(_athlete.Transform.Position, _ball.Transform.Position) < reach;

    /// <summary>
    /// Lasts a single update: the step moves on whether or not the turn is finished.
    /// </summary>
    private void RotateToBall()
    {
        var angle = _athlete.AngleTo(_athlete.GetDirectionTo(_ball.Transform.Position));
        if (Math.Abs(angle) > RotationTolerance)
        {
            _athlete.SetAnimatorTrigger(JumpTrigger);
            _athlete.Rotate(angle, RotationSpeed);
        }

        _step = Step.MoveToBall;
    }

    private void MoveToBall(float reach)
    {
        _athlete.MoveToDirection(_athlete.GetDirectionTo(_ball.Transform.Position), Speed);
        if (IsBallWithin(reach))
        {
            _step = Step.AttachBall;
            _stepTwoStartTime = Now;
        }
    }

    private void AttachBall(float reach)
    {
        // Reached at 12.0, this step gives up after 13.0 without carrying out the action. The
        // pickup time is then still zero, so the wait has already run out.
        if (Now > _stepTwoStartTime + StepTwoTimeoutDuration)
        {
            _step = Step.WaitForAnimation;
        }
        else if (_module.GetAthleteWithBall() is null && _module.IsBallLoose && IsBallWithin(reach))
        {
            _ballPickUpTime = Now;
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
            ExecuteAction();
            _canExit = true;
            _step = Step.WaitForAnimation;
        }
    }
}
