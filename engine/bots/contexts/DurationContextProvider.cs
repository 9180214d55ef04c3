/*
 * Holds a branch for a stretch of the match clock, which runs down. BuildContext fits the
 * configured seconds to the athlete's level and stores the clock reading at which the branch ends.
 * The base class ticks the child first and then asks EndRule, so the tick that finds the clock at
 * or below that reading fails and drops the context.
 */
using Engine.Board;
using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Contexts;

/// <param name="adjustedDuration">Seconds.</param>
/// <param name="endAt">The match clock's seconds left at the end.</param>
public sealed class DurationContext(float adjustedDuration, float endAt) : BTreeContext
{
    public float AdjustedDuration { get; } = adjustedDuration;

    public float EndAt { get; } = endAt;
}

/// <summary>Keeps a branch for some time. This is also how long an athlete takes to think again: the weaker, the longer.</summary>
public sealed class DurationContextProvider(BTreeContextPayload payload)
    : BTreeContextProvider<DurationContextData, DurationContext>(payload)
{
    private const int TopLevel = 15;
    private const float LevelCurve = 2.2f;

    protected override string ContextPayload(AthleteBlackboard blackboard) => FormattableString.Invariant(
        $"Duration {blackboard.Board.Time.SecondsLeft - Context?.EndAt} / {Context?.AdjustedDuration} left");

    protected override BTreeResult<bool> BuildContext(AthleteBlackboard blackboard)
    {
        var duration = AdjustToLevel(blackboard.Self.Level);
        Context = new DurationContext(duration, blackboard.Board.Time.SecondsLeft - duration);
        return BTreeResult.Success(true);
    }

    /// <summary>
    /// BuildContext here cannot fail, so Context is set whenever the base class gets this far.
    /// </summary>
    protected override BTreeResult<AthleteAction> EndRule(AthleteBlackboard blackboard, BTreeResult<AthleteAction> result) =>
        blackboard.Board.Time.SecondsLeft <= Context!.EndAt ? End($"Duration {ContextPayload(blackboard)} over") : result;

    private float AdjustToLevel(int level)
    {
        var progress = (Math.Clamp(level, 1, TopLevel) - 1) / (float)(TopLevel - 1);
        // With 2 seconds and a factor of 3, level 1 gives weakness 1 and 6 seconds, level 8 about
        // 0.22 and 2.9, level 15 and above 0 and 2.
        var weakness = MathF.Pow(1 - progress, LevelCurve);
        return ContextData.Seconds + (weakness * ((ContextData.Seconds * ContextData.LowLevelFactor) - ContextData.Seconds));
    }
}
