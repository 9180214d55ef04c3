using Engine.Bots.Core;
using Engine.Bots.Parser;

namespace Engine.Bots.Conditions;

/// <summary>Compares how much of something there is with a level that has a name.</summary>
public abstract class BTreeCompareLevelCondition<TData>(BTreeConditionPayload payload) : BTreeCondition<TData>(payload)
    where TData : CompareLevelConditionData
{
    protected static readonly Dictionary<LevelVolume, float> GeneralThresholds = new()
    {
        [LevelVolume.None] = 0,
        [LevelVolume.Low] = 0.25f,
        [LevelVolume.Medium] = 0.5f,
        [LevelVolume.High] = 0.7f,
        [LevelVolume.VeryHigh] = 0.85f,
        [LevelVolume.Extreme] = 1,
    };

    /// <summary>A definition's own table replaces the whole default.</summary>
    protected Dictionary<LevelVolume, float> Thresholds { get; } =
        ((CompareLevelConditionData)payload.Payload).Thresholds ?? GeneralThresholds;

    /// <summary>A score at the threshold counts as higher.</summary>
    public bool CompareScore(float score)
    {
        var threshold = Thresholds.GetValueOrDefault(Data.Level);
        return Data.Compare switch
        {
            LevelCompareType.HigherThan => score >= threshold,
            LevelCompareType.LowerThan => score < threshold,
            _ => throw new ArgumentException($"Invalid compare type: {Data.Compare}"),
        };
    }

    protected override string PayloadToString() => $"{Data.Compare} {Data.Level}";
}

/// <summary>Whether the athlete stands between ball and gate: 0.5 at the gate, 1 beside the ball, 0 once it is beaten.</summary>
public sealed class HasDefensePositionCondition(BTreeConditionPayload payload)
    : BTreeCompareLevelCondition<HasDefensePositionConditionData>(payload)
{
    public const float AreaOffset = 2;

    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var ball = blackboard.Board.Ball.Cords.DistanceTo(blackboard.GateCenter) + AreaOffset;
        var self = blackboard.Self.Cords.DistanceTo(blackboard.GateCenter);
        return CompareScore(self < ball ? (self / ball * 0.5f) + 0.5f : 0);
    }
}

/// <summary>How open the way to the own gate is: the fewer field players are behind the ball, the higher the level.</summary>
public sealed class BrokenDefenseLineLevelCondition(BTreeConditionPayload payload)
    : BTreeCompareLevelCondition<BrokenDefenseLineLevelConditionData>(payload)
{
    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts)
    {
        var gate = blackboard.GateCenter;
        var ball = gate.DistanceTo(blackboard.Board.Ball.Cords);
        var level = blackboard.GetSelfTeam().Count(a => !a.IsGoalie && a.Cords.DistanceTo(gate) <= ball) switch
        {
            0 => LevelVolume.Extreme,
            1 => LevelVolume.VeryHigh,
            2 => LevelVolume.High,
            3 => LevelVolume.Low,
            _ => LevelVolume.None,
        };
        return CompareScore(Thresholds[level]);
    }
}

/// <summary>Compares the heat of a map: at its hottest tile, unless a condition looks at another one.</summary>
public abstract class BTreeHeatCompareCondition<TData>(BTreeConditionPayload payload) : BTreeCompareLevelCondition<TData>(payload)
    where TData : HeatCompareLevelConditionData
{
    public bool CompareHeatAtCord(AthleteBlackboard blackboard, Vector2 atCord) =>
        CompareScore(blackboard.GetMap(Data.MapType)?.GetHeat(atCord) ?? 0);

    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        CompareScore(blackboard.GetMap(Data.MapType)?.GetMaxHeat() ?? 0);

    protected override string PayloadToString() => $"{Data.MapType} {base.PayloadToString()}";
}

/// <summary>How closely opponents guard the athlete.</summary>
public sealed class GuardedLevelCondition(BTreeConditionPayload payload)
    : BTreeHeatCompareCondition<GuardedLevelConditionData>(AdjustPayload(payload))
{
    private static readonly Dictionary<LevelVolume, float> GuardedThresholds = new(GeneralThresholds)
    {
        [LevelVolume.High] = 0.65f,
        [LevelVolume.VeryHigh] = 0.8f,
    };

    protected override bool CheckCondition(AthleteBlackboard blackboard, IReadOnlyList<BTreeContext> contexts) =>
        CompareHeatAtCord(blackboard, blackboard.Self.Cords);

    /// <summary>A definition without thresholds gets those of this condition.</summary>
    private static BTreeConditionPayload AdjustPayload(BTreeConditionPayload payload)
    {
        ((GuardedLevelConditionData)payload.Payload).Thresholds ??= GuardedThresholds;
        return payload;
    }
}
