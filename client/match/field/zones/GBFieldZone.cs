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

    public void SetSize(Vector2Int tiles)
    {
        (_halfWidth, _halfDepth) = (tiles.X / 2f, tiles.Y / 2f);
        foreach (var part in _zoneParts)
        {
            (part.Radius, part.Depth) = (_halfWidth, _halfDepth);
        }
    }

    protected override void Update() => _onEnterEffect.SetActive(
        IsInitialized
        && _module.GetSelectedPosition() is { } athlete
        && MathF.Abs(athlete.X - Transform.Position.X) <= _halfWidth
        && MathF.Abs(athlete.Z - Transform.Position.Z) <= _halfDepth);
}
