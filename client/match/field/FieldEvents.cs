using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Field;

/// <summary>The pitch is to go.</summary>
public sealed record ExitingMatchEvent;

/// <summary>Asks where a line along the ground would cross the goal mouth.</summary>
public sealed class GetProjectedGoalPositionEvent(Vector3 position, Vector3 direction, float maxDistance)
{
    public Vector3 Position { get; } = position;

    public Vector3 Direction { get; } = direction;

    public float MaxDistance { get; } = maxDistance;

    public Vector3? Result { get; set; }
}

/// <summary>Asks a goal for the place that a shot at one of its tiles aims at.</summary>
public sealed class GetGoalTargetEvent(Vector2Int tile, ShotLayer layer, TeamSide team, bool isCrossbar)
{
    public Vector2Int Tile { get; } = tile;

    public ShotLayer Layer { get; } = layer;

    public TeamSide Team { get; } = team;

    public bool IsCrossbar { get; } = isCrossbar;

    public WorldPositionData Result { get; set; }
}
