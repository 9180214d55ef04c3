/*
 * Settles what a tackle does to the ball, one executor for each result behind the common
 * IExecuteHandler. The shared base refuses while the ball is in transition, moving or loose, and
 * the derived classes only add what Handle does. Handle does not ask CanExecute itself, so the
 * caller has to do so first.
 */
using Client.Core.Tools;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States.Challenges;

/// <summary>What becomes of the ball at the contact.</summary>
public interface IExecuteHandler
{
    /// <summary>Whether there is still a ball to challenge for.</summary>
    bool CanExecute();

    void Handle();
}

internal abstract class ContactExecutor(IMatchActorsModuleInternal module, GBMatchBallActor ball) : IExecuteHandler
{
    protected IMatchActorsModuleInternal Module { get; } = module;

    protected GBMatchBallActor Ball { get; } = ball;

    public bool CanExecute() => !Module.IsBallInTransition && !Ball.IsMoving() && !Module.IsBallLoose;

    public abstract void Handle();
}

internal sealed class TackleCatchExecutor(IMatchActorsModuleInternal module, IAthleteStateProvider athlete, GBMatchBallActor ball)
    : ContactExecutor(module, ball)
{
    public override void Handle() => Ball.AttachBallToAthlete(athlete.BallParent, athlete.ID);
}

internal sealed class TackleDeflectExecutor(
    IMatchActorsModuleInternal module, IAthleteStateProvider athlete, GBMatchBallActor ball, BallMovementData ballMovementData)
    : ContactExecutor(module, ball)
{
    private const float ShortestWay = 1f;
    private const float LongestWay = 3f;

    public override void Handle()
    {
        // The way is drawn anew for each deflection: with a range of 2, a ball at (5, 0, 5) and an
        // athlete facing (0, 0, 1), the ball is sent to (5, 0, 7).
        var range = Module.Chance.Between(ShortestWay, LongestWay);
        BallDeflection.Send(Ball, Module, Ball.Transform.Position + (athlete.Transform.Forward * range), ballMovementData);
    }
}

/// <summary>
/// Leaves the ball with its holder, yet CanExecute can still be true here, unlike out of range.
/// </summary>
internal sealed class TackleMissExecutor(IMatchActorsModuleInternal module, GBMatchBallActor ball) : ContactExecutor(module, ball)
{
    public override void Handle()
    {
    }
}

/// <summary>Never came near the ball: the engine does not hear of it.</summary>
internal sealed class TackleOutOfRangeExecutor : IExecuteHandler
{
    public bool CanExecute() => false;

    public void Handle()
    {
    }
}
