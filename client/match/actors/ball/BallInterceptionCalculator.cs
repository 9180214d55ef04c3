/*
 * Steps a flying ball forward from where it is now and keeps the point where it comes nearest to
 * an athlete, measured along the ground. The total travel time is summed from the speed curve
 * first, and the search ends once that time is used up or a nearer point lies at the goal. Nothing
 * is kept between calls, so each one searches afresh with the current average frame time as its
 * step.
 */
using System.Numerics;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Physics;

namespace Client.Match.Actors.Ball;

/// <summary>Looks ahead where a flying ball comes closest to an athlete. It counts in the same steps as the ball itself.</summary>
public sealed class BallInterceptionCalculator(AverageDeltaTimeCalculator deltaTimeCalculator, Space space)
{
    private const float TravelStep = 0.01f;
    private const float GateDistance = 0.5f;
    private const float SmallestDistance = 0.00001f;

    public BallInterception GetInterceptionPointAndTime(Vector3 currentPosition, Vector3 interceptorPos, BallMovementData ballData)
    {
        var length = Vector3.Distance(ballData.StartPosition, ballData.TargetPosition);
        var step = deltaTimeCalculator.AverageDeltaTime;
        // A length of zero would break the divisions below, and a step of zero would never end the
        // loop.
        if (length <= SmallestDistance || step <= 0f)
        {
            return BallInterception.None;
        }

        var travelTime = GetTravelTime(ballData, length);
        // The share of the straight way already covered, as time: 5 of 10 units in a flight of 0.8
        // seconds gives 0.4.
        var elapsed = Vector3.Distance(ballData.StartPosition, currentPosition) / length * travelTime;
        var lowest = GetLowestPoint(ballData);
        var best = BallInterception.None;
        var bestDistance = float.MaxValue;
        var direction = Vector3.Zero;
        for (var position = currentPosition; elapsed <= travelTime; elapsed += step)
        {
            var next = GetPositionAtTime(ballData, position, length, step, lowest);
            var distance = interceptorPos.GroundDistanceTo(next);
            if (distance < bestDistance)
            {
                // So near to the goal, the ball cannot be intercepted any more.
                if (space.OverlapSphere(next, GateDistance, Layers.Gate, Layers.GateDeflect).Count > 0)
                {
                    break;
                }

                (best, bestDistance) = (new BallInterception(next, elapsed, Vector3.Zero), distance);
            }

            direction = (next - position).NormalizeOrZero();
            position = next;
        }

        return best.IsFound ? best with { Direction = direction } : best;
    }

    /// <summary>
    /// Adds up the way in slices of 0.01 seconds, each at the mean of the speeds at its two ends:
    /// 0.2 units at a steady 20. The curve's duration bounds the loop if the ball is too slow to
    /// arrive.
    /// </summary>
    private static float GetTravelTime(BallMovementData ballData, float length)
    {
        var (time, way) = (0f, 0f);
        while (way < length && time <= ballData.SpeedCurve.Duration)
        {
            var speed = ballData.SpeedCurve.Evaluate(time);
            time += TravelStep;
            way += (speed + ballData.SpeedCurve.Evaluate(time)) / 2f * ballData.Speed * TravelStep;
        }

        return time;
    }

    /// <summary>Heights count from the lowest point of the flight; those of a flat one stay as they are.</summary>
    private static float GetLowestPoint(BallMovementData ballData) =>
        ballData.HeightCurve.Evaluate(0f) - BallUtils.NormalizeBallHeight(ballData.HeightCurve.Evaluate(0f), ballData.HeightCurve);

    /// <summary>
    /// Only the ground part of the step carries over; the height is read anew from the curve at the
    /// place reached, and never drops below zero.
    /// </summary>
    private static Vector3 GetPositionAtTime(BallMovementData ballData, Vector3 position, float length, float step, float lowest)
    {
        var speed = ballData.SpeedCurve.Evaluate(Progress(position)) * ballData.Speed;
        var next = position + ((ballData.TargetPosition - ballData.StartPosition).NormalizeOrZero() * (step * speed));
        return next with { Y = Math.Max(ballData.HeightCurve.Evaluate(Progress(next)) - lowest, 0f) };

        float Progress(Vector3 place) => ballData.StartPosition.GroundDistanceTo(place) / length;
    }
}
