using Client.Core;
using Client.Core.Controllers;
using Client.Core.Tools;
using Client.Match.Bridge;
using Client.Match.Selection;

namespace Client.Match.Field.Zones;

[RegisteredAs<IFieldZoneModule>]
public sealed class FieldZoneModule(BaseClient client)
    : BaseModule<FieldZoneData>(client), IFieldZoneModule, IFieldZoneModuleInternal, IMatchStateController
{
    [Neighbour] private readonly IFieldModule _field = null!;
    [Neighbour] private readonly IMatchSelectionModule _selection = null!;
    [Neighbour] private readonly IFieldZoneController _listeners = null!;

    public async Task Setup()
    {
        var root = await _assetService.InstantiateAsset<GBFieldZoneModule>(FieldZoneData.ZoneRootName);
        root.Initialize(this);
    }

    public void CreateZone(Vector2Int from, Vector2Int to, FieldZoneType type, string id)
    {
        var center = (_field.GetPositionOfTile(from) + _field.GetPositionOfTile(to)) / 2f;
        var scale = new Vector2Int(Math.Abs(from.X - to.X), Math.Abs(from.Y - to.Y));
        Broadcaster.Broadcast(new CreateZoneEvent(center, scale, type, id));
        _moduleData.Zones.Add(id);
    }

    public void DestroyZone(string id)
    {
        Broadcaster.Broadcast(new DestroyZoneEvent(id));
        _moduleData.Zones.Remove(id);
    }

    public void ZoneEntered(string zoneId, string athleteId) => _listeners.OnZoneEntered(zoneId, athleteId);

    public void ZoneLeft(string zoneId, string athleteId) => _listeners.OnZoneLeft(zoneId, athleteId);

    public bool ShouldSelect(string actorId) => _selection.SelectedActor?.ID == actorId;

    public Task OnMatchStateChanged(MatchState state)
    {
        if (state == MatchState.MatchCutscene)
        {
            Broadcaster.Broadcast(new MatchExitEvent());
            _moduleData.Zones.Clear();
        }

        return Task.CompletedTask;
    }
}
