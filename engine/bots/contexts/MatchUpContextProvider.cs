/*
 * Ties a defending athlete to one opponent. BuildContext looks the opponent up and stores it;
 * EndRule repeats the lookup after each tick of the child and ends the branch once the answer
 * differs. The lookup is not a plain read: FindDefensiveMatchUp also registers the opponent it
 * finds, so calling it has an effect beyond its result.
 */
using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

/// <param name="target">The opponent whom the athlete marks.</param>
public sealed class MatchUpContext(AthleteData target) : BTreeContext
{
    public AthleteData Target { get; } = target;
}

/// <summary>Keeps an athlete on one opponent for as long as it is the right one to mark. Its side knows who marks whom.</summary>
public sealed class MatchUpContextProvider(BTreeContextPayload payload)
    : BTreeContextProvider<MatchUpContextData, MatchUpContext>(payload)
{
    protected override string ContextPayload(AthleteBlackboard blackboard)
    {
        var target = Context?.Target;
        var name = target is null ? "no one" : $"{target.Side}:{target.Role}:{target.RoleIndex}";
        return $"Match Up {ContextData.MatchUpType} assigned to {name}";
    }

    protected override BTreeResult<bool> BuildContext(AthleteBlackboard blackboard)
    {
        // Possession is asked first, so this method starts no lookup, and registers no marking,
        // while the ball is ours.
        if (blackboard.IsBallOurs() || FindDefensiveMatchUp(blackboard) is not { } target)
        {
            return Fail("Can't find match up");
        }

        if (target.Id == blackboard.SelfId)
        {
            return Fail("Can't set self as match up");
        }

        Context = new MatchUpContext(target);
        return BTreeResult.Success(true);
    }

    protected override BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result)
    {
        // A failed BuildContext also comes through here, with no context set. End puts its own
        // message in place of the one from Fail.
        if (Context is null)
        {
            return End("Match up context missing");
        }

        if (FindDefensiveMatchUp(blackboard)?.Id == Context.Target.Id)
        {
            return result;
        }

        blackboard.SyncMatchUpDrop();
        // The message is built before End drops the context, so it still names the old opponent.
        return End($"Match up context {ContextPayload(blackboard)} over");
    }

    /// <summary>Takes the opponent over from the teammate who marked it.</summary>
    private AthleteData? FindDefensiveMatchUp(AthleteBlackboard blackboard)
    {
        var target = ContextData.MatchUpType == MatchUpType.BallHolder
            ? FindHolder(blackboard)
            : blackboard.GetAthlete(MatchUpCompare.TeamDefenseMatchUpScores(blackboard).FirstOrDefault().OpponentId);
        if (target is not null)
        {
            blackboard.SyncMatchUpDropGuarded(target.Id);
            blackboard.SyncMatchUp(target.Id);
        }

        return target;
    }

    /// <summary>
    /// A rank of 2 lets in the athletes at index 0 and 1 of the holder's match-ups; the one at
    /// index 2 gets null.
    /// </summary>
    private AthleteData? FindHolder(AthleteBlackboard blackboard) =>
        blackboard.GetHolderMatchUps().IndexOf(blackboard.SelfId) < ContextData.ProximityRank ? blackboard.GetBallHolder() : null;
}
