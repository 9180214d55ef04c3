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
    public bool CanExecute() => !module.IsBallInTransition && !ball.IsMoving() && !module.IsBallLoose;

    public abstract void Handle();
}

internal sealed class TackleCatchExecutor(IMatchActorsModuleInternal module, IAthleteStateProvider athlete, GBMatchBallActor ball)
    : ContactExecutor(module, ball)
{
    private readonly GBMatchBallActor _ball = ball;

    public override void Handle() => _ball.AttachBallToAthlete(athlete.BallParent, athlete.ID);
}

internal sealed class TackleDeflectExecutor(
    IMatchActorsModuleInternal module, IAthleteStateProvider athlete, GBMatchBallActor ball, TackleStateParameters parameters)
    : ContactExecutor(module, ball)
{
    private readonly IMatchActorsModuleInternal _module = module;
    private readonly GBMatchBallActor _ball = ball;

    public override void Handle()
    {
        var range = _module.Chance.Between(parameters.DeflectMinRange, parameters.DeflectMaxRange);
        var destination = _ball.Transform.Position + (athlete.Transform.Forward * range);
        BallDeflection.Send(_ball, _module, destination, parameters.BallMovementData);
    }
}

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
