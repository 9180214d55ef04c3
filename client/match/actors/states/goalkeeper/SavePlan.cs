using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>Where and when the keeper goes for the ball, and with what.</summary>
/// <param name="Action">What he shows.</param>
/// <param name="StandPosition">Where he steps to before it.</param>
/// <param name="InterceptionPoint">Where keeper and ball meet, or where he dives in vain.</param>
/// <param name="Delay">Seconds that he waits there.</param>
internal sealed record SavePlan(GKActionConfig Action, Vector3 StandPosition, Vector3 InterceptionPoint, float Delay)
{
    /// <summary>Below this height a ball is one for the ground.</summary>
    public const float GroundHeight = 0.4f;

    // A miss is shown towards the ball, but never further than a body reaches.
    private const float MissReach = 2f;

    private static readonly ExecuteActionOutcome[] Preferred =
        [ExecuteActionOutcome.Catch, ExecuteActionOutcome.Deflected, ExecuteActionOutcome.Block];

    /// <summary>The keeper gets to the ball, if there is time.</summary>
    /// <param name="parameters">What he can show.</param>
    /// <param name="keeper">Where he stands.</param>
    /// <param name="point">Where the ball comes by.</param>
    /// <param name="seconds">Until it is there.</param>
    /// <param name="tile">The size of a tile.</param>
    public static SavePlan ForSave(GKSaveParameters parameters, Vector3 keeper, Vector3 point, float seconds, float tile)
    {
        var distance = Vector3.Distance(keeper.FlattenY(), point.FlattenY());
        foreach (var outcome in Preferred)
        {
            if (parameters.PrioritizedActions.Find(action => action.Outcome == outcome) is not { } action)
            {
                continue;
            }

            var steps = Math.Max(distance - (tile * action.ProximityArea), 0f);
            var left = seconds - (steps / tile * parameters.GkTimePerCellMovement) - action.ImpactTime - action.DecisionTime;
            if (left >= 0f)
            {
                // A low block is made with the legs: half a tile before the ball.
                var isLowBlock = outcome == ExecuteActionOutcome.Block && point.Y < GroundHeight;
                var way = AthleteMotion.DirectionOf(point - keeper);
                return new SavePlan(action, keeper + (way * (steps - (isLowBlock ? tile / 2f : 0f))), point, left + action.DecisionTime);
            }
        }

        var tooLate = Get(parameters, ExecuteActionOutcome.OutOfReach);
        return new SavePlan(tooLate, keeper, point, Math.Max(seconds - tooLate.ImpactTime, 0f));
    }

    /// <param name="parameters">What he can show.</param>
    /// <param name="keeper">Where he stands.</param>
    /// <param name="point">Where the ball comes by.</param>
    /// <param name="seconds">Until it is there.</param>
    /// <param name="tile">The size of a tile.</param>
    /// <param name="goalLine">How far from the middle of the pitch he may dive.</param>
    public static SavePlan ForMiss(GKSaveParameters parameters, Vector3 keeper, Vector3 point, float seconds, float tile, float goalLine)
    {
        var action = Get(parameters, ExecuteActionOutcome.Miss);
        var way = point - keeper;
        var dive = keeper + (way == Vector3.Zero ? way : Vector3.Normalize(way) * MissReach * tile);
        dive.X = Math.Clamp(dive.X, -goalLine, goalLine);
        return new SavePlan(action, keeper, dive, Math.Max(seconds - action.DecisionTime, 0f));
    }

    private static GKActionConfig Get(GKSaveParameters parameters, ExecuteActionOutcome outcome) =>
        parameters.PrioritizedActions.Find(action => action.Outcome == outcome)
        ?? throw new InvalidOperationException($"The goalkeeper's save has no entry for {outcome}.");
}
