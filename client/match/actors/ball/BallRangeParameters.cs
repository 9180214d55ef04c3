using System.Numerics;
using Client.Core.Tools;
using Newtonsoft.Json;

namespace Client.Match.Actors.Ball;

public enum BallRangeType
{
    Undefined = 0,
    Short = 1,
    Medium = 2,
    Long = 3,
}

/// <summary>The flight for a part of an action's range.</summary>
/// <param name="RangeType">What people call it.</param>
/// <param name="From">The shortest share of the range, squared as <see cref="StateActionData.DistanceFromMax"/> gives it.</param>
/// <param name="To">The longest one.</param>
/// <param name="Flight">Shared by all who play the ball, so take a copy before changing it.</param>
public sealed record BallRangeParameters(BallRangeType RangeType, float From, float To, BallMovementData Flight)
{
    [JsonIgnore]
    public Vector2 RangePercentage => new(From, To);
}

public static class BallMovementsExtensions
{
    /// <summary>The first flight whose part of the range holds that share. Flights are ordered from short to long.</summary>
    public static BallMovementData? BallMovementDataFor(this IReadOnlyList<BallRangeParameters> movements, float share) =>
        movements.FirstOrDefault(movement => movement.RangePercentage.Contains(share))?.Flight;
}
