using Newtonsoft.Json;

namespace Client.Match.Actors.Ball;

/// <summary>The flight for a part of an action's range. Shares of the range are squared, as <see cref="StateActionData.DistanceFromMax"/> gives them.</summary>
/// <param name="From">The shortest share that the flight serves.</param>
/// <param name="To">The longest one.</param>
/// <param name="Flight">Shared by all who play the ball: whoever uses it takes a copy.</param>
public sealed record BallRange(
    [property: JsonProperty("from")] float From, [property: JsonProperty("to")] float To, [property: JsonProperty("flight")] BallMovementData Flight);

public static class BallMovementsExtensions
{
    /// <summary>The first flight whose part of the range holds that share. Flights are ordered from short to long.</summary>
    public static BallMovementData BallMovementDataFor(this IReadOnlyList<BallRange> movements, float share)
    {
        foreach (var movement in movements)
        {
            if (movement.From <= share && share <= movement.To)
            {
                return movement.Flight;
            }
        }

        throw new InvalidOperationException($"No flight covers {share} of the range.");
    }
}
