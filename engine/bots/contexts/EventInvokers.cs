/*
 * Wraps a branch so that a tick can also raise a board event. Tick checks the prerequisites, makes
 * the event, ticks the child and then attaches the event to the child's result. The hint invokers
 * build their event from the configured action ids that the athlete can use at that moment, and
 * raise none when no id is left.
 */
using Engine.Board;
using Engine.Board.Configs;
using Engine.Board.Events;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

/// <summary>Adds a board event to whatever its branch comes to.</summary>
public abstract class BTreeEventInvoker(BTreeEventInvokerPayload payload)
    : BTreeDecorator<AthleteBlackboard, AthleteAction>(payload.Child, payload.Path)
{
    public override BTreeResult<AthleteAction> Tick(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        // A failed check ends the tick here: the child is not ticked and no event is made.
        if (!HasPrerequisites(blackboard))
        {
            return BTreeResult.Failure<AthleteAction>(
                BTreeErrorCode.EventInvokerFailed, $"Event Invoker {EventToString()} failed", BTreeLogStepType.Condition);
        }

        // Made before the branch decides: its decision must not change what the event tells.
        var boardEvent = CreateEvent(blackboard);
        var result = Child.Tick(blackboard, contexts);
        // The event goes on the result whatever its state, a failure included. Without an event
        // the child's result passes unchanged and the trace gets no line.
        return boardEvent is null
            ? result
            : result.AddEvent(boardEvent).AddLogStep(BTreeLogStepType.EventInvoke, $"Event {EventToString()} invoked");
    }

    protected virtual bool HasPrerequisites(AthleteBlackboard blackboard) => true;

    protected abstract AthleteBoardEvent? CreateEvent(AthleteBlackboard blackboard);

    protected abstract string EventToString();
}

/// <summary>Tells which of some actions the athlete can use now.</summary>
public abstract class ActionsHintEventInvoker(BTreeEventInvokerPayload payload) : BTreeEventInvoker(payload)
{
    public IReadOnlyList<string> ActionIds { get; } = ((ActionEventInvokeData)payload.Payload).ActionIds;

    protected override AthleteBoardEvent? CreateEvent(AthleteBlackboard blackboard) =>
        FilterActionIds(blackboard) is { Count: > 0 } actionIds ? CreateEvent(blackboard.Self, actionIds) : null;

    protected abstract AthleteBoardEvent CreateEvent(AthleteData athlete, List<string> actionIds);

    /// <summary>
    /// Core actions pass without a look at the athlete's skills.
    /// </summary>
    private List<string> FilterActionIds(AthleteBlackboard blackboard) =>
        [.. ActionIds.Where(id => ActionsCatalogConfig.IsCore(id) || blackboard.SelfHasAvailableSkill(id))];
}

public sealed class InRangeEventInvoker(BTreeEventInvokerPayload payload) : ActionsHintEventInvoker(payload)
{
    protected override AthleteBoardEvent CreateEvent(AthleteData athlete, List<string> actionIds) =>
        new InRangeEvent(athlete, actionIds);

    /// <summary>
    /// Lists all configured ids, so the trace may name more than the event carries.
    /// </summary>
    protected override string EventToString() => $"InRangeEvent {string.Join(", ", ActionIds)}";
}

public sealed class OutOfRangeEventInvoker(BTreeEventInvokerPayload payload) : ActionsHintEventInvoker(payload)
{
    protected override AthleteBoardEvent CreateEvent(AthleteData athlete, List<string> actionIds) =>
        new OutOfRangeEvent(athlete, actionIds);

    protected override string EventToString() => $"OutOfRangeEvent {string.Join(", ", ActionIds)}";
}
