/*
 * Limits a branch to a set number of decisions by counting down in its context. EndRule runs after
 * the child's tick, so the tick that finds the count at zero still runs the child, then fails and
 * drops the context.
 */
using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

/// <param name="count">Decisions left.</param>
public sealed class RepeatContext(int count) : BTreeContext
{
    public int Count { get; set; } = count;

    public bool ShouldRepeat => Count > 0;
}

/// <summary>Keeps a branch for a number of decisions, whatever they come to.</summary>
public sealed class RepeatContextProvider(BTreeContextPayload payload) : BTreeContextProvider<RepeatContextData, RepeatContext>(payload)
{
    protected override string ContextPayload(AthleteBlackboard blackboard) =>
        $"Repeat On Success {Context?.Count ?? 0}/{ContextData.Count}";

    protected override BTreeResult<bool> BuildContext(AthleteBlackboard blackboard)
    {
        Context = new RepeatContext(ContextData.Count);
        return BTreeResult.Success(true);
    }

    protected override BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result)
    {
        // With a count of 2, the first two ticks return the child's result and leave 1 and 0; the
        // third ends the branch.
        if (!Context!.ShouldRepeat)
        {
            return End($"{ContextPayload(blackboard)} over");
        }

        Context.Count--;
        return result;
    }
}
