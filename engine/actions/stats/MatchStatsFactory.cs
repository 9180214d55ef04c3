/*
 * Builds match statistics in two passes: CountEvents sorts each event into one tally, then
 * PercentageTranslate derives shares from the totals. Analyze runs both in that order. Each share
 * is relative to its own innermost group, not to the whole match.
 */
using Engine.Board.Events;
using Newtonsoft.Json;

namespace Engine.Actions.Stats;

/// <summary>Counts what happened in a match from its events alone.</summary>
public static class MatchStatsFactory
{
    public static MatchStats Analyze(IEnumerable<BoardEvent> events) => PercentageTranslate(CountEvents(events));

    /// <summary>Counts alone.</summary>
    public static MatchStats CountEvents(IEnumerable<BoardEvent> events)
    {
        var stats = new MatchStats();
        var counts = stats.ActionsCount;
        foreach (var boardEvent in events)
        {
            // The first matching case wins, so challenge attempts and collisions are not counted
            // again under Outcomes. Events that match no case are ignored.
            switch (boardEvent)
            {
                case IntentChallengeAttemptEvent attempt:
                    counts.Challenges.AddChallenge(attempt.ActionType, attempt.State, attempt.OutcomeType, attempt.AthleteSide);
                    break;
                case CollisionChallengeAttemptEvent collision:
                    counts.Collision.AddCollision(collision.ActionType, collision.State, collision.AthleteSide);
                    break;
                case AthleteActionEvent action:
                    counts.Outcomes.AddOutcome(action.ActionType, action.OutcomeType);
                    break;
                // Counts ball events, not time, and skips those without a possessing side.
                case BallEvent { Possession: { } side }:
                    stats.Possession[side]++;
                    break;
            }
        }

        return stats;
    }

    /// <summary>Fills in the shares. The counts of actions stay, those of possession become shares themselves.</summary>
    public static MatchStats PercentageTranslate(MatchStats stats)
    {
        ToShares(stats.Possession);

        // The JSON round trip gives a fully separate copy, so the divisions below leave
        // ActionsCount untouched. Clone would not do, as it shares the challenge side counts.
        var counts = JsonConvert.SerializeObject(stats.ActionsCount, Formatting.Indented);
        var shares = JsonConvert.DeserializeObject<MatchActionStats>(counts)!;
        foreach (var outcomes in shares.Outcomes.Values)
        {
            ToShares(outcomes);
        }

        // One group is the two sides within one type, state and outcome: Home 3 and Away 1 become
        // 0.75 and 0.25.
        foreach (var sides in shares.Challenges.Values.SelectMany(states => states.Values).SelectMany(outcomes => outcomes.Values))
        {
            ToShares(sides);
        }

        foreach (var sides in shares.Collision.Values.SelectMany(states => states.Values))
        {
            ToShares(sides);
        }

        stats.ActionsStats = shares;

        return stats;
    }

    private static void ToShares<TKey>(Dictionary<TKey, float> counts)
        where TKey : notnull
    {
        // Summed once before the loop, since the values change during it. A sum of 0 leaves the
        // zeros alone instead of dividing 0 by 0 into NaN.
        var sum = counts.Values.Sum();
        if (sum > 0)
        {
            // Only existing keys are written; adding one here would break the enumeration.
            foreach (var key in counts.Keys)
            {
                counts[key] /= sum;
            }
        }
    }
}
