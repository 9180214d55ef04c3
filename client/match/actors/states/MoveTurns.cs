using System.Numerics;
using Client.Core.Animation;
using Scene.Objects;
using static Client.Match.Actors.States.MoveState;

namespace Client.Match.Actors.States;

/// <summary>Turns an athlete round in the middle of a run, as a movement of its own.</summary>
internal sealed class MoveTurns(IAthleteStateProvider athlete, IMatchActorsModuleInternal module, MoveDirections directions)
{
    private const string RotateTrigger = "Rotate";
    private const string RotateMode = "ForwardToForwardMode";
    private const string ForwardToForwardAnimation = "Forward To Forward";
    private const string BackToForwardTrigger = "BackToForward";
    private const string BackToForwardAnimation = "Back To Forward";

    private ForwardToForwardState _forwardToForwardState;

    /// <summary>From one way to another: with the ball in a bend that draws it along, without it on the spot.</summary>
    /// <param name="hasBall">Whether the athlete has the ball.</param>
    /// <param name="degrees">How far he turns.</param>
    /// <param name="takeNewWay">Called when he begins to look along it.</param>
    public IEnumerator<Wait> ForwardToForward(bool hasBall, float degrees, Action takeNewWay)
    {
        const float QuarterTurn = 45f;
        const float HalfTurn = 150f;
        const int FewFrames = 3;
        const int MoreFrames = 5;

        athlete.Animator.SetFloat(RotateMode, hasBall ? 1f : 0f);
        athlete.SetAnimatorTrigger(RotateTrigger);
        _forwardToForwardState = ForwardToForwardState.Move;
        yield return athlete.Animator.WaitForAnimationStart(ForwardToForwardAnimation);
        yield return Wait.For(WaitForFrames(FewFrames));

        _forwardToForwardState = hasBall ? ForwardToForwardState.RotateAndMove : ForwardToForwardState.Rotate;
        takeNewWay();
        yield return Wait.For(WaitForFrames(hasBall && degrees is >= QuarterTurn and <= HalfTurn ? MoreFrames : FewFrames));

        if (module.GetActionStateData(athlete.ID, ActionState.None)?.State != ActionState.Move)
        {
            yield break;
        }

        if (hasBall)
        {
            athlete.Ball.AttachBallToAthlete(athlete.BallParent, athlete.ID);
        }
        else
        {
            _forwardToForwardState = ForwardToForwardState.Move;
        }

        yield return Wait.Until(() => !athlete.Animator.IsIn(ForwardToForwardAnimation));
    }

    /// <summary>A step of it.</summary>
    public void UpdateForwardToForward(MoveStateParameters parameters, Vector3 target, bool hasBall)
    {
        var direction = athlete.GetDirectionTo(target);
        if (_forwardToForwardState != ForwardToForwardState.Move)
        {
            athlete.RotateTo(direction, parameters.AthleteRotationSpeed);
        }

        if (_forwardToForwardState != ForwardToForwardState.Rotate)
        {
            athlete.MoveToDirection(direction, parameters.GetMoveSpeed(hasBall));
        }
    }

    /// <summary>Has run backwards with the ball in view, and is to look where he goes.</summary>
    public IEnumerator<Wait> BackToForward()
    {
        athlete.SetAnimatorTrigger(BackToForwardTrigger);
        return athlete.Animator.WaitForAnimationEnd(BackToForwardAnimation);
    }

    /// <summary>A step of it.</summary>
    /// <param name="parameters">How the athlete runs.</param>
    /// <param name="target">Where to.</param>
    /// <param name="nextTarget">Where to afterwards.</param>
    /// <param name="hasBall">Whether the athlete has the ball.</param>
    public void UpdateBackToForward(MoveStateParameters parameters, Vector3 target, Vector3 nextTarget, bool hasBall)
    {
        athlete.MoveToDirection(athlete.GetDirectionTo(target), parameters.GetMoveSpeed(hasBall));
        athlete.RotateTowardsBall(parameters.AthleteRotationSpeed);
        var feet = directions.GetDirectionType(athlete.GetDirectionTo(nextTarget));
        if (feet == MoveDirection.Forward)
        {
            // The clip turns the feet: until it is over, they count as running backwards.
            directions.Clear();
        }
        else
        {
            directions.SetDirection(feet);
        }
    }

    private static IEnumerator<Wait> WaitForFrames(int count)
    {
        for (var frame = 0; frame < count; frame++)
        {
            yield return Wait.NextStep;
        }
    }
}
