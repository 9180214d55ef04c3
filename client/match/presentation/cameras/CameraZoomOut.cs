using System.Numerics;
using Scene.Animation;
using Scene.Objects;

namespace Client.Match.Presentation.Cameras;

/// <summary>How a match opens: the camera draws back to its place for play.</summary>
public sealed class CameraZoomOut : Component
{
    /// <summary>Where it begins, seen from that place.</summary>
    public Vector3 LocalOffset { get; init; }

    public Ease Ease { get; init; }

    /// <summary>In seconds.</summary>
    public float TweenDuration { get; init; }
}
