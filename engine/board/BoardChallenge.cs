using Engine.Board.Configs;
using Engine.Board.Events;

namespace Engine.Board;

public abstract class BoardChallenge(string id)
{
    public string Id { get; } = id;

    public static string NewId() => GuidFactory.NewGuid();
}

/// <summary>An open contest: begun by an intent, joined by the attempts of others, ended by a collision.</summary>
public abstract class ActiveBoardChallenge(string id, ChallengeActionType type, IntentChallengeInvokeEvent origin) : BoardChallenge(id)
{
    private readonly List<AthleteBoardEvent> _events = [origin];

    public IntentChallengeInvokeEvent OriginEvent { get; } = origin;

    public ChallengeActionType Type { get; } = type;

    public string OriginAthleteId => OriginEvent.AthleteId;

    /// <summary>Whether this collision ends the contest.</summary>
    public abstract bool ResolveCollision(CollisionEvent collision);

    public void AddEvent(AthleteBoardEvent actionEvent) => _events.Add(actionEvent);

    public bool HasEvent(AthleteActionType actionType) => FindEvent<AthleteActionEvent>(actionType) is not null;

    /// <summary>The latest event of this kind.</summary>
    public T? FindEvent<T>(string athleteId, AthleteActionType actionType)
        where T : AthleteActionEvent =>
        _events.FindLast(e => e is T action && action.AthleteId == athleteId && action.ActionType == actionType) as T;

    /// <inheritdoc cref="FindEvent{T}(string, AthleteActionType)"/>
    public T? FindEvent<T>(AthleteActionType actionType)
        where T : AthleteActionEvent => _events.FindLast(e => e is T action && action.ActionType == actionType) as T;
}

/// <summary>The contest for a ball in flight. Who misses it leaves it to the next.</summary>
public sealed class InTransitionChallenge(IntentChallengeInvokeEvent origin)
    : ActiveBoardChallenge(origin.ChallengeId, ChallengeActionType.InTransition, origin)
{
    public override bool ResolveCollision(CollisionEvent collision)
    {
        if (collision.State == ChallengedEventState.Won)
        {
            return true;
        }

        AddEvent(collision);
        return false;
    }
}

/// <summary>The contest between a tackler and the holder: over with the first contact.</summary>
public sealed class TackleChallenge(IntentChallengeInvokeEvent origin)
    : ActiveBoardChallenge(origin.ChallengeId, ChallengeActionType.Tackle, origin)
{
    public override bool ResolveCollision(CollisionEvent collision) => true;
}
