using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Rendering;
using Scene.Views;

namespace Client.Match.Field.Zones;

/// <summary>A rectangle on the pitch. It lights up while the user's athlete stands in it.</summary>
public sealed class GBFieldZone : BaseSceneBehaviour<IFieldZoneModuleInternal>
{
    [ViewPart("part")] private readonly List<GroundMark> _zoneParts = [];
    [ViewPart] private readonly SceneObject _onEnterEffect = null!;

    private float _halfWidth;
    private float _halfDepth;
    private string? _visitor;

    public string Id { get; set; } = string.Empty;

    public void SetSize(Vector2Int tiles)
    {
        (_halfWidth, _halfDepth) = (tiles.X / 2f, tiles.Y / 2f);
        foreach (var part in _zoneParts)
        {
            (part.Radius, part.Depth) = (_halfWidth, _halfDepth);
        }
    }

    protected override void Update()
    {
        if (!IsInitialized)
        {
            return;
        }

        var visitor = _module.GetSelected() is { } athlete && Contains(athlete.Position) ? athlete.Id : null;
        if (visitor == _visitor)
        {
            return;
        }

        if (_visitor != null)
        {
            _module.ZoneLeft(Id, _visitor);
        }

        if (visitor != null)
        {
            _module.ZoneEntered(Id, visitor);
        }

        _visitor = visitor;
        _onEnterEffect.SetActive(visitor != null);
    }

    private bool Contains(Vector3 place) =>
        MathF.Abs(place.X - Transform.Position.X) <= _halfWidth && MathF.Abs(place.Z - Transform.Position.Z) <= _halfDepth;
}
