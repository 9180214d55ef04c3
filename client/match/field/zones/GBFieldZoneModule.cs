using Client.Core;
using Client.Match.Bridge;
using Scene.Views;

namespace Client.Match.Field.Zones;

/// <summary>Holds all marked areas of a match.</summary>
public sealed class GBFieldZoneModule : BaseSceneBehaviour<IFieldZoneModuleInternal>
{
    private readonly Dictionary<string, GBFieldZone> _zones = [];

    [ViewPart("zone")] private readonly ViewItem _zonePrefab = null!;

    protected override void ManagedAwake()
    {
        SubscribeToEvent<CreateZoneEvent>(Create);
        SubscribeToEvent<DestroyZoneEvent>(e =>
        {
            if (_zones.Remove(e.Id, out var zone))
            {
                zone.SceneObject.Destroy();
            }
        });
        SubscribeToEvent<MatchExitEvent>(_ => SceneObject.Destroy());
    }

    private void Create(CreateZoneEvent request)
    {
        var zone = _zonePrefab.Create<GBFieldZone>();
        zone.Transform.Position = request.Center;
        zone.Initialize(_genericModule);
        zone.SetSize(request.Scale);
        _zones.Add(request.Id, zone);
    }
}
