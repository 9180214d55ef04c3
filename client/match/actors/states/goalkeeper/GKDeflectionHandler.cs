using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;
using Scene.Objects;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>Lets the ball end in the keeper's hands or bounce off his body.</summary>
internal sealed class GKDeflectionHandler(IAthleteStateProvider athlete, IMatchActorsModuleInternal module, GKSaveParameters parameters, SavePlan plan)
{
    private const float SweepRadius = 0.1f;
    private const float ShortestSweep = 0.5f;

    // A ball moves on by this much in a step.
    private const float Tolerance = 0.3f;

    private readonly GBMatchBallActor _ball = athlete.Ball;
    private readonly Vector3 _start = athlete.Ball.Transform.Position;
    private Vector3 _last = athlete.Ball.Transform.Position;
    private bool _hasBounced;

    public void CheckDeflectCondition()
    {
        var position = _ball.Transform.Position;
        if (Way(position) >= Way(plan.InterceptionPoint) - Tolerance)
        {
            if (plan.Action.Outcome == ExecuteActionOutcome.Catch)
            {
                athlete.CatchBall();
            }
            else if (plan.Action.Outcome is ExecuteActionOutcome.Block or ExecuteActionOutcome.Deflected && !_hasBounced)
            {
                // What the engine has decided happens, even if the clip leaves a gap where the ball comes by.
                var hasPassed = Way(position) > Way(plan.InterceptionPoint) + Tolerance;
                Bounce(FindBodyHit(_last, position) ?? FindBodyHit(_start, position) ?? (hasPassed ? athlete.Transform.Forward : null));
            }
        }

        _last = position;
    }

    private float Way(Vector3 to) => Vector3.Distance(_start.FlattenY(), to.FlattenY());

    /// <summary>In which direction the ball flies off the body, if it has met it on that way.</summary>
    private Vector3? FindBodyHit(Vector3 from, Vector3 to)
    {
        var way = to - from;
        if (way == Vector3.Zero)
        {
            return null;
        }

        var direction = Vector3.Normalize(way);
        var hit = _ball.World.Space.SphereCast(from, SweepRadius, direction, Math.Max(way.Length(), ShortestSweep), Layers.AthleteBodyParts);
        return hit is null ? null : -Vector3.Reflect(direction, hit.Normal);
    }

    private void Bounce(Vector3? direction)
    {
        if (direction is not { } away)
        {
            return;
        }

        _hasBounced = true;
        var range = float.Lerp(parameters.MinDeflectRange, parameters.MaxDeflectRange, Random.Shared.NextSingle());
        var point = plan.InterceptionPoint;
        var offset = away * range;

        // Back into the pitch, never behind the goal line.
        offset.X = Math.Abs(point.X) < Math.Abs(point.X + offset.X) ? -offset.X : offset.X;
        var flight = new BallMovementData(parameters.DeflectMovement)
        {
            StartPosition = _ball.Transform.Position,
            TargetPosition = module.GetTilePosition(module.GetClosestTileTo(point + offset)),
        };
        _ball.MoveBallToPosition(flight, reportLoose: true);
    }
}
