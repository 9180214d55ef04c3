using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Actors.States.Challenges;

namespace Client.Match.Actors.States;

/// <summary>The athlete has kept close to a running opponent with the ball for long enough to go for it.</summary>
/// <param name="actor">Who may go for it.</param>
/// <param name="module">Knows who has the ball and what he is about to do.</param>
/// <param name="ball">The ball.</param>
/// <param name="stealStateParameters">How close that is, and how long.</param>
public sealed class StealCondition(
    IAthleteStateProvider actor, IMatchActorsModuleInternal module, GBMatchBallActor ball, StealStateParameters stealStateParameters)
    : IStateCondition
{
    private double? _triggerTimeStart;

    public string Name => "Steal action";

    private double Now => actor.SceneObject.World.Time.Elapsed;

    public bool IsTrue()
    {
        if (!IsNear() || !IsPossible())
        {
            _triggerTimeStart = null;
            return false;
        }

        _triggerTimeStart ??= Now;
        return Now >= _triggerTimeStart + stealStateParameters.TriggerDuration;
    }

    public void Reset() => _triggerTimeStart = null;

    private bool IsNear()
    {
        var distance = actor.DistanceTo(ball.Transform.Position);
        var tile = module.GetDistanceBetweenTiles();
        return distance >= stealStateParameters.MinTileDistance * tile && distance <= stealStateParameters.MaxTileDistance * tile;
    }

    private bool IsPossible() =>
        ball.InterceptorId is null
        && module.GetAthleteWithBall() is { } holder
        && holder != actor.ID
        && !module.IsBallLoose
        && !module.IsBallInTransition
        && !module.IsKickOffState
        && module.GetActionStateData(holder, ActionState.None)?.State == ActionState.Move
        && module.GetAthleteData(holder)?.Side != module.GetAthleteData(actor.ID)?.Side
        && module.GetActionStateData(actor.ID, ActionState.None)?.GPEAction.IsSkill() != true;
}
