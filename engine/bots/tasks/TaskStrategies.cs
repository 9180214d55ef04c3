using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Contexts;
using Engine.Bots.Core;
using Engine.Bots.Heatmaps;
using Engine.Bots.Parser;

namespace Engine.Bots.Tasks;

/// <summary>One opinion about where a task's target should be.</summary>
public interface ITaskStrategy
{
    TaskStrategyType Type { get; }

    /// <summary>How much each cell should count. The answer may be a shared map: never change it.</summary>
    HeatMap Factors(StrategyBlackboard payload);
}

/// <summary>What one strategy sees.</summary>
/// <param name="Blackboard">The decision.</param>
/// <param name="Accumulated">What the strategies before it have made of the cells.</param>
/// <param name="Contexts">What the branches above the task remember, the outermost first.</param>
public sealed record StrategyBlackboard(AthleteBlackboard Blackboard, HeatMap Accumulated, IReadOnlyList<BTreeContext> Contexts)
{
    public T? GetContext<T>()
        where T : BTreeContext => Contexts.LastOf<T>();
}

/// <summary>Reads one of the decision's named maps.</summary>
public class HeatMapStrategy(TaskStrategyType type, HeatMapType mapType) : ITaskStrategy
{
    public HeatMapType MapType { get; } = mapType;

    public TaskStrategyType Type { get; } = type;

    public virtual HeatMap Factors(StrategyBlackboard payload) =>
        payload.Blackboard.GetMap(MapType) ?? new HeatMap(defaultFactor: 0);
}

/// <summary>The more teammates crowd a cell, the less it counts.</summary>
public sealed class MoveAvoidClutter() : HeatMapStrategy(TaskStrategyType.MoveAvoidClutter, HeatMapType.Clutter)
{
    public override HeatMap Factors(StrategyBlackboard payload) => base.Factors(payload).Invert();
}

/// <summary>The more opponents threaten a cell, the less it counts.</summary>
public sealed class MoveAvoidThreats() : HeatMapStrategy(TaskStrategyType.MoveAvoidThreats, HeatMapType.MoveThreats)
{
    public override HeatMap Factors(StrategyBlackboard payload) => base.Factors(payload).Invert();
}

/// <summary>Keeps some tiles between the athlete and the opponent that it marks.</summary>
public sealed class MoveFavorMatchUpSpace(TaskStrategyType type) : ITaskStrategy
{
    private readonly int _radius = type switch
    {
        TaskStrategyType.MoveFavorMatchUpSpace2 => 2,
        TaskStrategyType.MoveFavorMatchUpSpace3 => 3,
        TaskStrategyType.MoveFavorMatchUpSpace5 => 5,
        TaskStrategyType.MoveFavorMatchUpSpace6 => 6,
        _ => 4,
    };

    public TaskStrategyType Type { get; } = type;

    public HeatMap Factors(StrategyBlackboard payload)
    {
        var map = new HeatMap(defaultFactor: 0);
        if (payload.GetContext<MatchUpContext>()?.Target is { } target)
        {
            var width = (int)target.Cords.DistanceTo(payload.Blackboard.Self.Cords);
            map.Add(HeatMapExtensions.CreateSpaceRingHMap(target.Cords, _radius, width, payload.Blackboard.MoveZones));
        }

        return map;
    }
}

/// <summary>Walks the patrol of the branch, one point further each time.</summary>
public sealed class MoveFormationPatrol : ITaskStrategy
{
    private const int AreaSize = 6;

    public TaskStrategyType Type => TaskStrategyType.MoveFormationPatrol;

    public HeatMap Factors(StrategyBlackboard payload)
    {
        var self = payload.Blackboard.Self.Cords;
        var target = payload.GetContext<PatrolContext>()?.Next() ?? self;
        return HeatMapFactory.MapDistanceTo(target, new AreaData(self, AreaSize, AreaSize).ToHeatMap());
    }
}

public sealed class PassFavorOffense : ITaskStrategy
{
    public TaskStrategyType Type => TaskStrategyType.PassFavorOffense;

    public HeatMap Factors(StrategyBlackboard payload)
    {
        var gate = payload.Blackboard.OpponentGateCenter;
        var map = new HeatMap(defaultFactor: 0, payload.Accumulated.Table.Window);
        foreach (var cell in payload.Accumulated.Table.Cells)
        {
            map.SetHeat(cell, HeatMapFactory.DistanceScore(cell, gate, payload.Blackboard.Board.Size.Width));
        }

        return map;
    }
}

/// <summary>The one cell that the user's stick points to.</summary>
public sealed class JoystickInput : ITaskStrategy
{
    public TaskStrategyType Type => TaskStrategyType.JoystickInput;

    public HeatMap Factors(StrategyBlackboard payload)
    {
        if (payload.Blackboard.JoystickInput is not { } point)
        {
            return payload.Accumulated;
        }

        // A cell that the athlete may go to: outside his zone, as lessons have one, the decision would find no way at all.
        var inReach = payload.Blackboard.GetSelfActionRangeMap(ActionRangeType.MoveScan, payload.Blackboard.MoveZones);
        var map = new HeatMap(defaultFactor: 0);
        map.SetHeat(inReach.GetInside(point), 1);
        return map;
    }
}

/// <summary>How well a core action can be done at each cell.</summary>
public sealed class HeatMapCoreActionStrategy(AthleteActionType actionType) : ITaskStrategy
{
    /// <summary>What the buttons ask for has maps of its own, by how hard they were tapped.</summary>
    private static readonly Dictionary<AthleteActionType, HeatMapType> MapTypeSupported = new()
    {
        [AthleteActionType.TapShotGrounded] = HeatMapType.TapShotShort,
        [AthleteActionType.TapShotLofted] = HeatMapType.TapShotLong,
        [AthleteActionType.TapPassGroundedGentle] = HeatMapType.TapPassGroundedGentle,
        [AthleteActionType.TapPassGroundedStrong] = HeatMapType.TapPassGroundedStrong,
        [AthleteActionType.TapPassGrounded180FallbackGentle] = HeatMapType.TapPassGrounded180FallbackGentle,
        [AthleteActionType.TapPassGrounded180FallbackStrong] = HeatMapType.TapPassGrounded180FallbackStrong,
        [AthleteActionType.TapPassGrounded360FallbackGentle] = HeatMapType.TapPassGrounded360FallbackGentle,
        [AthleteActionType.TapPassGrounded360FallbackStrong] = HeatMapType.TapPassGrounded360FallbackStrong,
        [AthleteActionType.TapPassLoftedGentle] = HeatMapType.TapPassLoftedGentle,
        [AthleteActionType.TapPassLoftedStrong] = HeatMapType.TapPassLoftedStrong,
        [AthleteActionType.TapPassLofted180FallbackGentle] = HeatMapType.TapPassLofted180FallbackGentle,
        [AthleteActionType.TapPassLofted180FallbackStrong] = HeatMapType.TapPassLofted180FallbackStrong,
        [AthleteActionType.TapPassLofted360FallbackGentle] = HeatMapType.TapPassLofted360FallbackGentle,
        [AthleteActionType.TapPassLofted360FallbackStrong] = HeatMapType.TapPassLofted360FallbackStrong,
    };

    public AthleteActionType ActionType { get; } = actionType;

    public TaskStrategyType Type => TaskStrategyType.ScoreCoreAction;

    public HeatMap Factors(StrategyBlackboard payload) =>
        (MapTypeSupported.TryGetValue(ActionType, out var mapType)
            ? payload.Blackboard.GetMap(mapType)
            : payload.Blackboard.GetMap(ActionType, level: 1))
        ?? new HeatMap(defaultFactor: 0);
}

/// <summary>How well a skill can be used at each cell.</summary>
public sealed class HeatMapSkillStrategy(string skillId, int skillLevel) : ITaskStrategy
{
    public TaskStrategyType Type => TaskStrategyType.ScoreCoreAction;

    public HeatMap Factors(StrategyBlackboard payload) =>
        payload.Blackboard.GetMap(skillId, skillLevel) ?? new HeatMap(defaultFactor: 0);
}
