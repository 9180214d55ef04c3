using System.Numerics;
using Scene.Objects;

namespace Client.Core.Tools;

/// <summary>Keeps an object turned the same way in the world, whatever its parents do.</summary>
public sealed class FixedRotation : Component
{
    public Quaternion Rotation { get; set; } = Quaternion.Identity;

    protected override void LateUpdate() => Transform.Rotation = Rotation;
}
