using Client.Core.Tools;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors.States;

/// <summary>The athlete has kept close to a running opponent with the ball for long enough to go for it.</summary>
/// <param name="actor">Who may go for it.</param>
/// <param name="module">Knows who has the ball and what he is about to do.</param>
/// <param name="ball">The ball.</param>
/// <param name="minTileDistance">Closer than that, the two stand on each other's feet.</param>
/// <param name="maxTileDistance">Farther away, it is no duel.</param>
/// <param name="triggerDuration">Seconds without a break.</param>
public sealed class StealCondition(
    IAthleteStateProvider actor,
    IMatchActorsModuleInternal module,
    GBMatchBallActor ball,
    float minTileDistance,
    float maxTileDistance,
    float triggerDuration)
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
        return Now >= _triggerTimeStart + triggerDuration;
    }

    public void Reset() => _triggerTimeStart = null;

    private bool IsNear()
    {
        var distance = actor.DistanceTo(ball.Transform.Position);
        var tile = module.GetDistanceBetweenTiles();
        return distance >= minTileDistance * tile && distance <= maxTileDistance * tile;
    }

    private bool IsPossible() =>
        ball.InterceptorId == null
        && module.GetAthleteWithBall() is { } holder
        && holder != actor.ID
        && !module.IsBallLoose
        && !module.IsBallInTransition
        && !module.IsKickOffState
        && module.GetActionStateData(holder, ActionState.None)?.State == ActionState.Move
        && module.GetAthleteData(holder)?.Side != module.GetAthleteData(actor.ID)?.Side
        && module.GetActionStateData(actor.ID, ActionState.None)?.GPEAction.IsSkill() != true;
}
