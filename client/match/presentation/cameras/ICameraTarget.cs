using System.Numerics;
using Scene.Objects;

namespace Client.Match.Presentation.Cameras;

/// <summary>Something that the camera can follow or be mounted on.</summary>
public interface ICameraTarget
{
    Transform Transform { get; }

    Vector3 Position { get; }
}
