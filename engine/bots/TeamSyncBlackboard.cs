using Engine.Actions;
using Engine.Board;
using Engine.Board.Configs;

namespace Engine.Bots;

/// <summary>The match as one athlete sees it, with what its team has agreed on.</summary>
public abstract class TeamSyncBlackboard(
    ConfigSuite config,
    BoardData board,
    TossContext tossContext,
    string selfId,
    Dictionary<AthleteTeamSide, TeamSyncData> teamSync)
    : BoardContextBlackboard(config, board, tossContext)
{
    public AthleteData Self { get; } = board.Athletes[selfId];

    public string SelfId { get; } = selfId;

    public TeamSyncData TeamSync { get; } = teamSync[board.Athletes[selfId].Side];

    public bool IsOffense => Board.IsInOffense(Self);

    public bool IsOtherSide(AthleteTeamSide side) => side != Self.Side;

    public void SyncMatchUp(string opponentId) => TeamSync.UpdateMatchUp(SelfId, opponentId);

    public void SyncMatchUpDrop() => SyncMatchUpDrop(SelfId);

    public void SyncMatchUpDrop(string guardId) => TeamSync.RemoveMatchUp(guardId);

    public void SyncMatchUpDropGuarded(string opponentId) => TeamSync.RemoveGuardedMatchUp(opponentId);

    /// <summary>This athlete's place on the rings that its team keeps at the moment.</summary>
    public AthleteFormationRingData? GetFormationRing() =>
        GetTeamRingsFormation(Self.Side).FirstOrDefault(ring => ring.Role == Self.Role && ring.RoleIndex == Self.RoleIndex);
}
