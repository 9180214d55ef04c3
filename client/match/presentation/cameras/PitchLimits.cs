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
    private readonly float _topLimit = top.Position.Z;
    private readonly float _bottomLimit = bottom.Position.Z;
    private readonly float _verticalDistance = top.Position.Z - bottom.Position.Z;
    private readonly float _fieldCenter = center.Position.X;
    private readonly float _centerToGoalDistance = right.Position.X - center.Position.X;

    public float LeftLimit { get; } = left.Position.X;

    public float RightLimit { get; } = right.Position.X;

    /// <summary>From 0 at the far line to 1 at the near one.</summary>
    public float Depth(float z) => Math.Min(MathF.Abs((_topLimit - z) / _verticalDistance), 1f);

    /// <summary>From 0 on the halfway line to 1 at a goal.</summary>
    public float Away(float x) => Math.Min(MathF.Abs((_fieldCenter - x) / _centerToGoalDistance), 1f);

    public float ClampCameraLeftRight(float x)
    {
        var half = SeenWidth() / 2f;
        return x < LeftLimit + half ? LeftLimit + half : Math.Min(x, RightLimit - half);
    }

    /// <summary>In a tall window the limits are too close together. Then the upper one holds: there is nothing behind the stands.</summary>
    /// <param name="z">Where the camera is to stand.</param>
    /// <param name="offset">How far from there it looks, up the pitch.</param>
    public float ClampCameraUpDown(float z, float offset)
    {
        var height = camera.World.Screen.Size.Y - 1f;
        var middle = offset + GroundAt(0.5f, height * 0.5f).Z;
        return Math.Min(Math.Max(z, middle + _bottomLimit - GroundAt(1f, 1f).Z), middle + _topLimit - GroundAt(1f, height).Z);
    }

    private float SeenWidth() => GroundAt(camera.World.Screen.Size.X - 1f, 0f).X - GroundAt(1f, 0f).X;

    /// <summary>What of the ground lies under a pixel.</summary>
    private Vector3 GroundAt(float x, float y)
    {
        var (origin, direction) = camera.ScreenRay(new Vector2(x, y));
        return direction.Y == 0f ? origin : origin - (direction * (origin.Y / direction.Y));
    }
}
