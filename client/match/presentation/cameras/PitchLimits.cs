using System.Numerics;
using Client.Core.Tools;
using Scene.Rendering;

namespace Client.Match.Presentation.Cameras;

/// <summary>Keeps what a camera sees within the pitch and its surroundings.</summary>
/// <param name="camera">It is asked anew each time: what it sees changes with its zoom and the window.</param>
internal sealed class PitchLimits(
    Camera camera,
    WorldPositionData top,
    WorldPositionData bottom,
    WorldPositionData left,
    WorldPositionData right,
    WorldPositionData center)
{
    private readonly float _top = top.Position.Z;
    private readonly float _bottom = bottom.Position.Z;
    private readonly float _left = left.Position.X;
    private readonly float _right = right.Position.X;
    private readonly float _center = center.Position.X;

    /// <summary>From 0 at the far line to 1 at the near one.</summary>
    public float Depth(float z) => Math.Min(MathF.Abs((_top - z) / (_top - _bottom)), 1f);

    /// <summary>From 0 on the halfway line to 1 at a goal.</summary>
    public float Away(float x) => Math.Min(MathF.Abs((_center - x) / (_right - _center)), 1f);

    /// <summary>The nearest place to the left end at which the camera still sees nothing beyond it.</summary>
    public float FarLeft() => _left + (SeenWidth() / 2f);

    public float FarRight() => _right - (SeenWidth() / 2f);

    public float ClampLeftRight(float x)
    {
        var (left, right) = (FarLeft(), FarRight());
        return left < right ? Math.Clamp(x, left, right) : _center;
    }

    /// <summary>In a tall window both limits are too close together. Then the upper one holds: there is nothing behind the stands.</summary>
    /// <param name="z">Where the camera is to stand.</param>
    /// <param name="offset">How far from there it looks, up the pitch.</param>
    public float ClampUpDown(float z, float offset)
    {
        var height = camera.World.Screen.Size.Y - 1f;
        var middle = offset + GroundAt(0.5f, height * 0.5f).Z;
        return Math.Min(Math.Max(z, middle + _bottom - GroundAt(1f, 1f).Z), middle + _top - GroundAt(1f, height).Z);
    }

    private float SeenWidth() => GroundAt(camera.World.Screen.Size.X - 1f, 0f).X - GroundAt(1f, 0f).X;

    /// <summary>What of the ground lies under a pixel.</summary>
    private Vector3 GroundAt(float x, float y)
    {
        var (origin, direction) = camera.ScreenRay(new Vector2(x, y));
        return direction.Y == 0f ? origin : origin - (direction * (origin.Y / direction.Y));
    }
}
