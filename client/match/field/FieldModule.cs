using System.Numerics;
using Client.Core;
using Client.Core.Tools;

namespace Client.Match.Field;

[RegisteredAs<IFieldModule>]
public sealed class FieldModule(BaseClient client) : BaseModule<FieldData>(client), IFieldModule, IFieldModuleInternal
{
    private readonly TileGrid _tiles = new();

    public WorldPositionData EndGameVfxSpawnPosition { get; private set; }

    public Vector2Int GetClosestTileToPosition(Vector3 position) => _tiles.ClosestTo(position);

    public Vector3 GetPositionOfTile(Vector2Int tile) => _tiles.PositionOf(tile);

    public float GetDistanceBetweenTiles() => _tiles.Spacing;

    public float GetGateHeight() => _moduleData.GateHeight;

    public async Task CreateField(string? fieldName)
    {
        var config = _moduleData.FieldConfigs.Find(config => config.ServerName == fieldName) ?? _moduleData.FieldConfigs[0];
        var field = await _assetService.InstantiateAsset<GBField>(config.PrefabName);
        field.Initialize(this);
    }

    public WorldPositionData GetCameraAnchor(FieldAnchorType type) => _moduleData.CameraAnchors.GetValueOrDefault(type);

    public WorldPositionData GetFieldAnchor(FieldAnchorType type) => _moduleData.FieldAnchors.GetValueOrDefault(type);

    public Vector3? GetProjectedGoalPosition(Vector3 position, Vector3 forward, float maxDistance)
    {
        var request = new GetProjectedGoalPositionEvent(position, forward, maxDistance);
        Broadcaster.Broadcast(request);
        return request.Result;
    }

    public bool IsGateTile(Vector2Int tile) => _moduleData.HomeGateTiles.Contains(tile) || _moduleData.AwayGateTiles.Contains(tile);

    public WorldPositionData GetGoalTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner) =>
        Ask(new GetGoalTargetEvent(tile, layer, gateOwner));

    public WorldPositionData GetCrossbarTarget(Vector2Int tile, ShotLayer layer, TeamSide gateOwner) =>
        Ask(new GetCrossbarTargetEvent(tile, layer, gateOwner));

    public bool IsInBounds(Vector3 position) => ClampWithinBounds(position) == position;

    public Vector3 ClampWithinBounds(Vector3 position)
    {
        var (left, right) = (GetFieldAnchor(FieldAnchorType.Left).Position.X, GetFieldAnchor(FieldAnchorType.Right).Position.X);
        var (bottom, top) = (GetFieldAnchor(FieldAnchorType.Bottom).Position.Z, GetFieldAnchor(FieldAnchorType.Top).Position.Z);
        return position with { X = Math.Min(Math.Max(position.X, left), right), Z = Math.Min(Math.Max(position.Z, bottom), top) };
    }

    public void Destroy()
    {
        _moduleData.CameraAnchors.Clear();
        _moduleData.FieldAnchors.Clear();
        Broadcaster.Broadcast(new ExitingMatchEvent());
    }

    public void SetCameraAnchor(FieldAnchorType type, WorldPositionData data) => _moduleData.CameraAnchors[type] = data;

    public void SetFieldAnchor(FieldAnchorType type, WorldPositionData data) => _moduleData.FieldAnchors[type] = data;

    public void SetGateHeight(float height) => _moduleData.GateHeight = height;

    public void SetVfxSpawnPosition(WorldPositionData data) => EndGameVfxSpawnPosition = data;

    private WorldPositionData Ask<TRequest>(TRequest request)
        where TRequest : GetShotTargetEvent
    {
        Broadcaster.Broadcast(request);
        return request.Result;
    }
}
