using System.Numerics;

namespace Client.Core.Tools;

/// <summary>Angles in degrees. A heading is measured clockwise from straight up: 90 is right, 270 left.</summary>
public static class RotationExtensions
{
    public static int ToRotationAngle(this Vector2 direction)
    {
        // Too short to have a direction.
        if (direction.Length() < 1e-15f)
        {
            return 0;
        }

        var heading = (int)MathF.Round(MathF.Atan2(direction.X, direction.Y) * 180f / MathF.PI);
        return heading < 0 ? heading + 360 : heading;
    }

    /// <summary>The same in space: how far the direction leans away from up, to the right or to the left.</summary>
    public static int ToRotationAngle(this Vector3 direction)
    {
        var lean = new Vector2(direction.X, direction.Z).Length();
        return new Vector2(direction.X > 0f ? lean : -lean, direction.Y).ToRotationAngle();
    }

    /// <summary>The shorter way round. The result may be 360 as well as 0.</summary>
    public static float LerpAngle(float from, float to, float t)
    {
        var distance = Math.Abs(from - to);
        var start = Math.Abs(from - 360f - to) < distance ? from - 360f : Math.Abs(from + 360f - to) < distance ? from + 360f : from;
        var value = start + (Math.Clamp(t, 0f, 1f) * (to - start));
        return value < 0f ? value + 360f : value > 360f ? value - 360f : value;
    }

    public static float MoveToAngle(float from, float to, float maxStep)
    {
        var delta = (to - from) - (360f * MathF.Floor((to - from) / 360f));
        delta = delta > 180f ? delta - 360f : delta;
        return Math.Abs(delta) < maxStep ? to : from + (delta >= 0f ? maxStep : -maxStep);
    }

    public static float RotationDelta(float angle, float other)
    {
        var delta = Math.Abs(angle - other);
        return delta >= 180f ? Math.Abs(delta - 360f) : delta;
    }
}
