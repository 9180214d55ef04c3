using Client.Core.Tools;

namespace Client.Match.Field;

/// <summary>The pitch is to go.</summary>
public sealed record ExitingMatchEvent;

/// <summary>Asks a goal for the place that a shot at one of its tiles aims at.</summary>
public sealed class GetGoalTargetEvent(Vector2Int tile, ShotLayer layer, TeamSide team, bool isCrossbar)
{
    public Vector2Int Tile { get; } = tile;

    public ShotLayer Layer { get; } = layer;

    public TeamSide Team { get; } = team;

    public bool IsCrossbar { get; } = isCrossbar;

    public WorldPositionData Result { get; set; }
}
