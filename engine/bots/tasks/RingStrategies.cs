using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Contexts;
using Engine.Bots.Heatmaps;
using Engine.Bots.Parser;

namespace Engine.Bots.Tasks;

/// <summary>Keeps the athlete on a ring around another one, near the places on it that matter.</summary>
public abstract class MoveRingStrategy(MoveRingStrategyData data) : ITaskStrategy
{
    public const int MinRadius = 4;

    private const float MinWidth = 4;
    private const int InnerCircle = 2;

    public MoveRingStrategyData Data { get; } = data;

    public TaskStrategyType Type => Data.Type;

    public RingMoveType MoveType => Data.MoveType;

    public override string ToString() => $"{Type.ToString().ToNiceDisplay()} {MoveType.ToString().ToNiceDisplay()} {Data.Distance}";

    public HeatMap Factors(StrategyBlackboard payload)
    {
        if (!HasPrerequisites(payload))
        {
            return StayInPlace(payload);
        }

        var self = payload.Blackboard.Self.Cords;
        var center = GetRingCenter(payload);
        List<Vector2> targets =
            [.. AdjustTargets(GetTheoreticalTargetCords(payload), payload).OrderBy(target => target.DistanceTo(self))];
        return RingMap(center, targets, AdjustedRadius(center, targets, payload), payload)
            .Remove(HeatMapExtensions.CreateCircleHMap(center, InnerCircle, payload.Blackboard.MoveZones));
    }

    /// <summary>The way from the ring's centre to the first target, halved when the athlete would have to cross the ring.</summary>
    public static int AdjustedRadius(Vector2 center, List<Vector2> targets, StrategyBlackboard payload) =>
        (int)(CrossInsideFactor(center, targets[0], payload) * center.DistanceTo(targets[0]));

    /// <summary>A ring that is hottest near its targets, and the cells in sight by their way to the first of them.</summary>
    internal static HeatMap RingMap(Vector2 center, List<Vector2> targets, int radius, StrategyBlackboard payload)
    {
        var blackboard = payload.Blackboard;
        var width = (int)MathF.Max(MinWidth, targets.Max(target => target.DistanceTo(blackboard.Self.Cords)));
        var ring = HeatMapExtensions.CreateSpaceRingHMap(center, Math.Max(MinRadius, radius), width, blackboard.MoveZones);
        return FactorDistanceToCords(new HeatMap(defaultFactor: 0).Add(ring), targets, width).AddMax(TowardsTarget(targets[0], blackboard));
    }

    /// <summary>Scales a map by how near each of its cells is to one of the targets.</summary>
    public static HeatMap FactorDistanceToCords(HeatMap previous, List<Vector2> targets, float scale) => new(previous.Table.Select(
        defaultHeat: 0, (cell, heat) => heat * HeatMapFactory.DistanceScore(cell, targets.ClosestTo(cell), scale)));

    internal static HeatMap TowardsTarget(Vector2 target, AthleteBlackboard blackboard) =>
        HeatMapFactory.MapDistanceTo(target, blackboard.GetSelfActionRangeMap(ActionRangeType.MoveScan, bounds: null));

    protected virtual bool HasPrerequisites(StrategyBlackboard payload) => true;

    protected abstract Vector2 GetRingCenter(StrategyBlackboard payload);

    protected abstract List<Vector2> GetMatchUpTargetCords(MatchUpContext context, StrategyBlackboard payload);

    protected abstract List<Vector2> GetMatchLessTargetCords(StrategyBlackboard payload);

    protected virtual List<Vector2> AdjustTargets(List<Vector2> theoretical, StrategyBlackboard payload) =>
        theoretical.ConvertAll(payload.Blackboard.MoveZone.GetInside);

    private List<Vector2> GetTheoreticalTargetCords(StrategyBlackboard payload) =>
        payload.GetContext<MatchUpContext>() is { } context
            ? GetMatchUpTargetCords(context, payload)
            : GetMatchLessTargetCords(payload);

    private static HeatMap StayInPlace(StrategyBlackboard payload)
    {
        var map = new HeatMap(payload.Accumulated.Table.Select(defaultHeat: 0, (_, _) => 0.5f));
        map.SetHeat(payload.Blackboard.Self.Cords, 1);
        return map;
    }

    private static float CrossInsideFactor(Vector2 center, Vector2 target, StrategyBlackboard payload)
    {
        var self = payload.Blackboard.Self.Cords;
        return center.DistanceTo(self) < target.DistanceTo(self) ? 0.5f : 1;
    }
}

/// <summary>Around the marked opponent, or the ball: between it and the own gate, or in the way of a pass.</summary>
public sealed class MoveOpponentRingStrategy(MoveOpponentRingStrategyData data) : MoveRingStrategy(data)
{
    protected override Vector2 GetRingCenter(StrategyBlackboard payload) =>
        payload.GetContext<MatchUpContext>()?.Target.Cords ?? payload.Blackboard.Board.Ball.Cords;

    protected override List<Vector2> GetMatchUpTargetCords(MatchUpContext context, StrategyBlackboard payload) =>
        MoveType == RingMoveType.BlockPass
            ? [GetBlockPassTargetCords(context.Target, payload.Blackboard)]
            : [GetGateKeepTargetCords(context.Target.Cords, payload.Blackboard)];

    protected override List<Vector2> GetMatchLessTargetCords(StrategyBlackboard payload) =>
        [GetGateKeepTargetCords(payload.Blackboard.Board.Ball.Cords, payload.Blackboard)];

    private Vector2 GetGateKeepTargetCords(Vector2 pivot, AthleteBlackboard blackboard) =>
        GetTargetCordsFromTo(pivot, blackboard.GateCenter);

    private Vector2 GetBlockPassTargetCords(AthleteData opponent, AthleteBlackboard blackboard) =>
        blackboard.GetBallHolder()?.Id == opponent.Id
            ? GetTargetCordsFromTo(opponent.Cords, GetPotentialReceiver(blackboard, opponent)?.Cords ?? blackboard.GateCenter)
            : GetTargetCordsFromTo(blackboard.Board.Ball.Cords, opponent.Cords);

    /// <summary>The unmarked teammate of the holder nearest to our gate, those in the holder's view first.</summary>
    private static AthleteData? GetPotentialReceiver(AthleteBlackboard blackboard, AthleteData holder)
    {
        var guarded = blackboard.TeamSync.GuardedOpponents();
        List<AthleteData> receivers =
            [.. blackboard.Board.GetTeammates(holder.Id).OrderBy(athlete => athlete.Cords.DistanceTo(blackboard.GateCenter))];
        var free = receivers.FindAll(athlete => !guarded.Contains(athlete.Id));
        return free.Find(athlete => AthleteBlackboard.IsOtherInAthleteDirection(holder, athlete))
            ?? free.FirstOrDefault()
            ?? receivers.FirstOrDefault();
    }

    private Vector2 GetTargetCordsFromTo(Vector2 from, Vector2 to) => (from + ((to - from).Normalize(1) * Data.Distance)).Round();
}

/// <summary>Around the teammate who gets the ball, at an angle that offers a pass.</summary>
public sealed class MoveTeammateRingStrategy(MoveTeammateRingStrategyData data) : MoveRingStrategy(data)
{
    protected override bool HasPrerequisites(StrategyBlackboard payload) =>
        payload.Blackboard.GetBallState() != BallState.InTransition || payload.Blackboard.GetBallReceiver(out _);

    protected override Vector2 GetRingCenter(StrategyBlackboard payload) =>
        (payload.Blackboard.GetBallReceiver(out var receiver) ? receiver.Cords : payload.Blackboard.Board.Ball.Cords);

    protected override List<Vector2> GetMatchUpTargetCords(MatchUpContext context, StrategyBlackboard payload) =>
        GetReceivePassTargetCords(payload);

    protected override List<Vector2> GetMatchLessTargetCords(StrategyBlackboard payload) => GetReceivePassTargetCords(payload);

    private List<Vector2> GetReceivePassTargetCords(StrategyBlackboard payload)
    {
        var blackboard = payload.Blackboard;
        var center = GetRingCenter(payload);
        return GetTargetAngle(blackboard).ConvertAll(angle =>
        {
            var direction = Vector2Extensions.LookAtCartesianAngle(AdjustAngleToSide(angle, blackboard));
            return blackboard.MoveZone.GetInside((center + (direction * Data.Distance)).Round());
        });
    }

    private static List<int> GetTargetAngle(AthleteBlackboard blackboard)
    {
        // The second of a line is the first one's mirror; a third would share its place.
        var isFirst = blackboard.Self.RoleIndex == 0;
        return (blackboard.Self.Role, blackboard.GetFormationLine()) switch
        {
            (AthleteRole.Defender, FormationLine.BackDefense) => isFirst ? [330] : [30],
            (AthleteRole.Defender, _) => isFirst ? [200] : [160],
            (AthleteRole.Midfielder, FormationLine.CentralOffense) => isFirst ? [290] : [70],
            (AthleteRole.Midfielder, FormationLine.ForwardOffense) => isFirst ? [260] : [100],
            (AthleteRole.Midfielder, _) => isFirst ? [330] : [30],
            (AthleteRole.Striker, FormationLine.CentralOffense) => [300, 60],
            (AthleteRole.Striker, FormationLine.ForwardOffense) => [270, 90],
            _ => [350, 10],
        };
    }

    /// <summary>Turns an angle of the plan, in which the opponent gate lies to the right, to where it lies from the holder.</summary>
    private static int AdjustAngleToSide(int angle, AthleteBlackboard blackboard)
    {
        var toGate = blackboard.GetBallHolder() is { } holder
            ? (int)(blackboard.OpponentGateCenter - holder.Cords).ToBoardCartesianAngle()
            : blackboard.Self.Side == AthleteTeamSide.Home ? 0 : 180;
        return angle - toGate;
    }
}

/// <summary>Around the ball or the own gate, at the angle and distance that the formation gives the athlete.</summary>
public sealed class MoveFormationRingStrategy : ITaskStrategy
{
    private const int FarFromRing = 4;

    public TaskStrategyType Type => TaskStrategyType.MoveOnFormationRing;

    public HeatMap Factors(StrategyBlackboard payload)
    {
        var blackboard = payload.Blackboard;

        // An athlete without a place on the rings keeps to its place in the formation.
        if (blackboard.GetFormationRing() is not { } ring)
        {
            return blackboard.GetMap(HeatMapType.MoveToFormation)!;
        }

        var target = GetRingTarget(ring, blackboard);
        var ball = blackboard.Board.Ball.Cords;
        List<Vector2> targets = [target];
        var radius = MoveRingStrategy.AdjustedRadius(ball, targets, payload);
        return blackboard.Self.Cords.DistanceTo(ball) > radius + FarFromRing
            ? MoveRingStrategy.TowardsTarget(target, blackboard)
            : MoveRingStrategy.RingMap(ball, targets, radius, payload);
    }

    public static Vector2 GetRingTarget(AthleteFormationRingData ring, AthleteBlackboard blackboard)
    {
        var (center, angle) = ring.Target == FormationRingTargetType.Gate
            ? (blackboard.GateCenter, ring.Angle)
            : (blackboard.Board.Ball.Cords, ring.Angle - BallGateAngle(blackboard));
        var point = center + (Vector2Extensions.LookAtCartesianAngle(angle) * ring.Distance);
        return blackboard.MoveZone.GetInside(point.Round());
    }

    /// <summary>How far the ball lies aside, seen from a point that moves up the pitch with the play.</summary>
    private static int BallGateAngle(AthleteBlackboard blackboard)
    {
        var ball = blackboard.Board.Ball.Cords;
        var pivot = GatePivot(blackboard);
        return (int)(blackboard.Self.Side == AthleteTeamSide.Home ? ball - pivot : pivot - ball).ToBoardCartesianAngle();
    }

    private static Vector2 GatePivot(AthleteBlackboard blackboard)
    {
        var ahead = blackboard.GetFormationLine() switch
        {
            FormationLine.CentralOffense => 15,
            FormationLine.ForwardOffense => 30,
            _ => 1,
        };
        var forward = blackboard.Self.Side == AthleteTeamSide.Home ? Vector2Constants.Right : Vector2Constants.Left;
        return blackboard.GateCenter + (forward * ahead);
    }
}
