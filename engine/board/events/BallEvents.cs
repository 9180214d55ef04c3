/*
 * Describes what happened to the ball: where it started, its state, and who had it. A move adds a
 * target and a way of travelling, a rebound adds the point of collision. All of them share
 * BoardEventType.BallEvent, so the "type" key does not tell a move from a rebound; the class does,
 * or the keys that each one adds. Events are built through the static Create methods or the
 * constructors, whose parameters come in a different order.
 */
using Newtonsoft.Json;

namespace Engine.Board.Events;

public abstract class BallEvent(Vector2 from, BallEventState state, AthleteTeamSide? possession, string? holderId)
    : BoardEvent(BoardEventType.BallEvent)
{
    [JsonProperty("from")]
    public Vector2 From { get; } = from;

    [JsonProperty("state")]
    public BallEventState State { get; } = state;

    /// <summary>
    /// Null when no side is given; ToString then prints nothing after "side:". HolderId behaves the
    /// same way.
    /// </summary>
    [JsonProperty("possession")]
    public AthleteTeamSide? Possession { get; } = possession;

    [JsonProperty("holder-id")]
    public string? HolderId { get; } = holderId;
}

public sealed class BallMoveEvent(
    Vector2 from, BallEventState state, Vector2 to, InTransitionType transitionType, AthleteTeamSide? possession, string? holderId)
    : BallEvent(from, state, possession, holderId)
{
    [JsonProperty("to")]
    public Vector2 To { get; } = to;

    [JsonProperty("transition-type")]
    public InTransitionType TransitionType { get; } = transitionType;

    /// <summary>
    /// Takes the state first, while the constructor takes the start first. From and to are both
    /// Vector2, so the compiler would not notice if they were swapped.
    /// </summary>
    public static BallMoveEvent Create(
        BallEventState state, Vector2 from, Vector2 to, InTransitionType transitionType, AthleteTeamSide? possession, string? holderId) =>
        new(from, state, to, transitionType, possession, holderId);

    public override string ToString() => $"{TimeText} Ball {State} to:{To} side:{Possession} holder:{HolderId}";
}

/// <summary>The ball bounced off an athlete or the crossbar.</summary>
public abstract class BallReboundEvent(
    Vector2 from, Vector2 collision, BallEventState state, AthleteTeamSide? possession, string? holderId)
    : BallEvent(from, state, possession, holderId)
{
    /// <summary>
    /// The attribute is needed because BoardEvent is opt-in. It sets no key, so the JSON name
    /// follows from the property name, and renaming the property changes the output.
    /// </summary>
    [JsonProperty]
    public Vector2 Collision { get; } = collision;

    public override string ToString() => $"{TimeText} Ball {State} collision:{Collision} side:{Possession} holder:{HolderId}";
}

public sealed class BallDeflectEvent(Vector2 from, Vector2 collision, BallEventState state, AthleteTeamSide? possession, string? holderId)
    : BallReboundEvent(from, collision, state, possession, holderId)
{
    public static BallDeflectEvent Create(
        BallEventState state, Vector2 from, Vector2 collision, AthleteTeamSide? possession, string? holderId) =>
        new(from, collision, state, possession, holderId);
}

/// <summary>
/// Has the same fields and log text as BallDeflectEvent; only the class says that the crossbar was
/// hit.
/// </summary>
public sealed class BallCrossbarEvent(Vector2 from, Vector2 collision, BallEventState state, AthleteTeamSide? possession, string? holderId)
    : BallReboundEvent(from, collision, state, possession, holderId)
{
    public static BallCrossbarEvent Create(
        BallEventState state, Vector2 from, Vector2 collision, AthleteTeamSide? possession, string? holderId) =>
        new(from, collision, state, possession, holderId);
}
