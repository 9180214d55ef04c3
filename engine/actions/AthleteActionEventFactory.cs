/*
 * Wraps a payload in the event class that fits its stage of an action or challenge, and passes it
 * through the context, which returns the event to the caller. Only the invoker event gets a new
 * challenge id; the later stages ask the context for the id under the payload's ChallengeType.
 */
using Engine.Board;
using Engine.Board.Events;

namespace Engine.Actions;

/// <summary>Makes the events of actions and challenges and stores each in the match's context.</summary>
// The challenge id is read before the event is stored: a collision may close the challenge that it names.
public sealed class AthleteActionEventFactory(TossContext context)
{
    public AthleteActionEvent CreateAthleteActionEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new AthleteActionEvent(payload));

    /// <summary>
    /// Starts a challenge, hence the fresh id instead of a lookup.
    /// </summary>
    public IntentChallengeInvokeEvent CreateChallengeInvokerEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new IntentChallengeInvokeEvent(BoardChallenge.NewId(), payload));

    public IntentChallengeAttemptEvent CreateChallengeAttemptEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new IntentChallengeAttemptEvent(ChallengeId(payload), payload));

    public IntentChallengeResolveEvent CreateChallengeResolveEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new IntentChallengeResolveEvent(ChallengeId(payload), payload));

    /// <summary>
    /// Despite the word invoke, this continues a challenge: the id comes from the context.
    /// </summary>
    public CollisionChallengeInvokeEvent CreateInvokeCollisionEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new CollisionChallengeInvokeEvent(ChallengeId(payload), payload));

    public CollisionChallengeAttemptEvent CreateAttemptCollisionEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new CollisionChallengeAttemptEvent(ChallengeId(payload), payload));

    public CollisionChallengeResolveEvent CreateResolveCollisionEvent(ActionEventPayload payload) =>
        context.StoreAthleteAction(new CollisionChallengeResolveEvent(ChallengeId(payload), payload));

    /// <summary>
    /// The key is the type of challenge alone, not the athlete, so events of both opponents carry
    /// the same id while the context's entry stays unchanged.
    /// </summary>
    private string ChallengeId(ActionEventPayload payload) => context.GetChallengeTypeId(payload.ChallengeType);
}
