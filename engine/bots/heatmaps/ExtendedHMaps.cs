using Engine.Board;

namespace Engine.Bots.Heatmaps;

/// <summary>A map over the whole board, best at one point.</summary>
public abstract class ExtendedHMap(AthleteBlackboard blackboard) : HeatMapFactory(blackboard)
{
    public override GPEResult<HeatMap> Create() => FindTarget() is { } target
        ? GPEResult.Resolve(MapExtendedDistanceTo(target))
        : MoveToHMap.NoBallHolder();

    /// <summary>The point, or null when it needs a ball holder and there is none.</summary>
    protected abstract Vector2? FindTarget();
}

public sealed class ExtendedFavorBallHMap(AthleteBlackboard blackboard) : ExtendedHMap(blackboard)
{
    protected override Vector2? FindTarget() => Blackboard.Board.Ball.Cords;
}

public sealed class ExtendedBlockBallHMap(AthleteBlackboard blackboard) : ExtendedHMap(blackboard)
{
    protected override Vector2? FindTarget() =>
        Blackboard.GetBallHolder() is null ? null : Blackboard.GetBallHolderBlockCords();
}

/// <summary>Onto the holder's way to the own gate.</summary>
public sealed class ExtendedBlockBallPathHMap(AthleteBlackboard blackboard) : ExtendedHMap(blackboard)
{
    protected override Vector2? FindTarget() => Blackboard.GetBallHolder() is null
        ? null
        : Blackboard.Self.Cords.ClosestToLinePath(Blackboard.GetBallHolderBlockCords(), Blackboard.GateCenter);
}

/// <summary>Onto the line from the holder to the athlete's nearest opponent.</summary>
public sealed class ExtendedInterceptBallHMap(AthleteBlackboard blackboard) : ExtendedHMap(blackboard)
{
    public override GPEResult<HeatMap> Create() =>
        Blackboard.GetBallHolder()?.Side == Blackboard.Self.Side ? GPEResult.Resolve(Map) : base.Create();

    protected override Vector2? FindTarget() => Blackboard.GetBallHolder() is { } holder
        ? Blackboard.Self.Cords.ClosestToLinePath(holder.Cords, Blackboard.GetCloseOpponent().Cords)
        : null;
}

public sealed class ExtendedOpponentGateHMap(AthleteBlackboard blackboard) : ExtendedHMap(blackboard)
{
    protected override Vector2? FindTarget() => Blackboard.OpponentGateCenter;
}
