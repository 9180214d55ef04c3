using System.Numerics;
using Scene.Objects;

namespace Client.Core.Tools;

/// <summary>The place of an object at one moment.</summary>
public readonly record struct WorldPositionData(Vector3 Position, Quaternion Rotation, Vector3 Scale)
{
    public WorldPositionData(Transform transform)
        : this(transform.Position, transform.Rotation, transform.LocalScale)
    {
    }
}
