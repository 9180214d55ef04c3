using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Field;

/// <summary>Knows where things are on the pitch: it turns tiles into places and back.</summary>
public interface IFieldModule
{
    Vector2Int GetClosestTileToPosition(Vector3 position);

    Vector3 GetPositionOfTile(Vector2Int tile);

    float GetDistanceBetweenTiles();

    float GetGateHeight();

    WorldPositionData EndGameVfxSpawnPosition { get; }

    Task CreateField(string? fieldName);

    WorldPositionData GetCameraAnchor(FieldAnchorType type);

    WorldPositionData GetFieldAnchor(FieldAnchorType type);

    /// <summary>Where somebody who goes on in about that direction comes into a goal; none when there is none within reach.</summary>
    Vector3? GetProjectedGoalPosition(Vector3 position, Vector3 forward, float maxDistance);

    bool IsGateTile(Vector2Int tile);

    WorldPositionData GetGoalTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner);

    WorldPositionData GetCrossbarTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner);

    bool IsInBounds(Vector3 position);

    Vector3 ClampWithinBounds(Vector3 position);

    void Destroy();
}

/// <summary>What the pitch tells of itself when it wakes up.</summary>
public interface IFieldModuleInternal
{
    void SetCameraAnchor(FieldAnchorType type, WorldPositionData data);

    void SetFieldAnchor(FieldAnchorType type, WorldPositionData data);

    void SetGateHeight(float height);

    float GetDistanceBetweenTiles();

    void SetVfxSpawnPosition(WorldPositionData data);
}
