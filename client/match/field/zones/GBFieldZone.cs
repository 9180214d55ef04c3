using Client.Core;
using Client.Core.Tools;
using Client.Match.Actors;
using Scene.Objects;
using Scene.Physics;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Field.Zones;

/// <summary>A rectangle on the pitch. It lights up while the user's athlete stands in it.</summary>
public sealed class GBFieldZone : BaseSceneBehaviour<IFieldZoneModuleInternal>
{
    [ViewPart("part")] private readonly List<GroundMark> _zoneParts = [];
    [ViewPart] private readonly SceneObject _onEnterEffect = null!;

    [ViewSetting] private readonly bool _hasOnEnterLogic = true;
    private int _detectionRadius;

    public void SetSize(Vector2Int tiles)
    {
        _detectionRadius = Math.Max(tiles.X, tiles.Y) / 2;
        foreach (var part in _zoneParts)
        {
            (part.Radius, part.Depth) = (tiles.X / 2f, tiles.Y / 2f);
        }
    }

    protected override void Update()
    {
        if (IsInitialized && _hasOnEnterLogic)
        {
            _onEnterEffect.SetActive(World.Space.OverlapSphere(Transform.Position, _detectionRadius, Layers.AthleteBodyParts).Any(IsUsers));
        }
    }

    private bool IsUsers(Collider body) =>
        body.SceneObject.GetComponentInParent<GBMatchAthleteActor>() is { } athlete && _module.ShouldSelect(athlete.ID);
}
