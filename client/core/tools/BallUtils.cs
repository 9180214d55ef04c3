using System.Numerics;
using Scene.Animation;
using Scene.Objects;

namespace Client.Core.Tools;

/// <summary>The flight of the ball and who stands where, for the figures on the pitch.</summary>
public static class BallUtils
{
    /// <summary>The side to which a kick goes, seen from the athlete who kicks.</summary>
    public static DirectionType GetShootDirection(bool isBallMoving, Vector3 origin, Vector3 target)
    {
        if (!isBallMoving)
        {
            return DirectionType.InPlace;
        }

        return (target.X > 0f) == (target.Z < origin.Z) ? DirectionType.Right : DirectionType.Left;
    }

    /// <summary>The curve at the share of the way that lies behind, measured on the ground.</summary>
    public static float CalculateCurrentAnimationCurveValue(Curve curve, Vector3 start, Vector3 current, float totalDistance) =>
        curve.Evaluate(start.GroundDistanceTo(current) / totalDistance);

    /// <summary>A height measured from the lowest point of the curve; a flat curve leaves it as it is.</summary>
    public static float NormalizeBallHeight(float value, Curve heightCurve)
    {
        var (lowest, highest) = (float.MaxValue, float.MinValue);
        for (var time = 0f; time <= 1f; time += 0.01f)
        {
            var height = heightCurve.Evaluate(time);
            (lowest, highest) = (Math.Min(lowest, height), Math.Max(highest, height));
        }

        var isFlat = highest - lowest <= Math.Max(0.000001f * Math.Max(Math.Abs(lowest), Math.Abs(highest)), float.Epsilon * 8f);
        return isFlat ? value : value - lowest;
    }

    public static DirectionType GetOpponentRelativePosition(Transform origin, Vector3 opponent) =>
        Side(opponent - origin.Position, origin.Forward);

    public static DirectionType GetOriginRelativeToOpponent(Transform origin, Transform opponent) =>
        Side(origin.Position - opponent.Position, opponent.Forward);

    // Two that stand on one spot see each other behind them.
    private static DirectionType Side(Vector3 direction, Vector3 forward) =>
        direction.Length() >= 0.00001f && Vector3.Dot(direction, forward) > 0f ? DirectionType.Front : DirectionType.Back;
}
