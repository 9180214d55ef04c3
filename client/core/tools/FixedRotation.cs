using System.Numerics;
using Scene.Objects;
using Scene.Views;

namespace Client.Core.Tools;

/// <summary>Keeps an object turned the same way in the world, also when its parents turn.</summary>
public sealed class FixedRotation : Component
{
    // About each axis, in degrees.
    [ViewSetting] private readonly Vector3 _rotation;

    protected override void LateUpdate() => Transform.Rotation = Turn.Euler(_rotation);
}
