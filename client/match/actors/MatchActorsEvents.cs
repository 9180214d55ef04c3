using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;

namespace Client.Match.Actors;

/// <summary>An athlete has come onto the pitch.</summary>
public sealed record AddActorEvent(string ActorID, GBMatchAthleteActor Actor);

/// <summary>All athletes are there and may begin to play.</summary>
public sealed record InitActorsEvent;

/// <summary>An athlete that came later may begin to play.</summary>
public sealed record InitActorEvent(string Id);

public sealed record StartActorsEvent;

/// <summary>Whatever can be broken off ends.</summary>
public sealed record ForceExitActorsEvent;

public sealed record ForceExitActorEvent(string Id);

/// <summary>The athlete takes up its next state at once.</summary>
public sealed record ForceUpdateActorEvent(string ActorId);

/// <summary>The action that an athlete's state answers has been carried out.</summary>
public sealed record ActionSourceExecutedEvent(string AthleteId, ActionState State);

/// <summary>Everybody is glad or sorry about a goal.</summary>
public sealed record GoalShownEvent(TeamSide ScoringSide);

public sealed record StopBallEvent;

/// <summary>Whether the ball looks out for goals.</summary>
public sealed record SetBallCollisionRoutineEvent(bool Enabled);

public sealed record ActorSelectedEvent(string ActorId);

public sealed record DeselectAllActorsEvent(string? ExcludedActorId);

public sealed record DeselectActorEvent(string ActorID);

/// <summary>Marks the opponent who has the ball; without an id, all of them.</summary>
public sealed record SetOpponentBallOwnerEffectEvent(bool IsActive, string? AthleteId);

public sealed record NextSelectionTargetChangedEvent(string? ActorID);

public sealed record SetDirectionVectorEvent(string AthleteID, GBActorDirectionVector.Type Type);

public sealed record RotateDirectionVectorEvent(string? ActorID, Quaternion Rotation);

public sealed record RepositionActorEvent(Vector3 Position, Quaternion Rotation, string Id);

public sealed record RepositionBallEvent(Vector3 Position, string? HolderId);

/// <summary>Sends the ball somewhere without an athlete who plays it.</summary>
public sealed record MoveBallToPositionEvent(BallMovementData MovementData);

/// <summary>The ball wants to lie at an athlete's feet.</summary>
public sealed record ReparentBallEvent(string HolderId, GBMatchBallActor Ball);

public sealed record PlayEndMatchAnimationEvent(string AthleteId, string Clip);

public sealed record BallAttachedToActorEvent(string ActorId);

/// <summary>Whether the words over athletes and ball can be seen that tell what they are doing.</summary>
public sealed record SetActorDebugVisibilityEvent(bool IsVisible);

/// <summary>A line about what an athlete does, for debugging.</summary>
public sealed record DebugInfoEvent(string AthleteId, string Log, string State);

/// <summary>Asks what an athlete is doing.</summary>
public sealed class GetCurrentStateEvent(string actorId)
{
    public string ActorID { get; } = actorId;

    public ActionState Result { get; set; }
}

/// <summary>Asks where the selected athlete's direction marker points.</summary>
public sealed class GetDMVForwardEvent
{
    public Vector2 Result { get; set; }
}

/// <summary>Asks where an athlete stands.</summary>
public sealed class GetWorldPositionForActorEvent(string id)
{
    public string Id { get; } = id;

    public WorldPositionData Result { get; set; }
}

/// <summary>Asks where a joint of an athlete is.</summary>
public sealed class GetWorldPositionForBodyPartEvent(string athleteId, BodyPart bodyPart)
{
    public string AthleteId { get; } = athleteId;

    public BodyPart BodyPart { get; } = bodyPart;

    public WorldPositionData Result { get; set; }
}

/// <summary>Asks where the ball is.</summary>
public sealed class GetWorldPositionForBallEvent
{
    public WorldPositionData Result { get; set; }
}
