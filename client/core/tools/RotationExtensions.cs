namespace Client.Core.Tools;

public static class RotationExtensions
{
    /// <summary>How far apart two angles are, the shorter way round. In degrees.</summary>
    public static float RotationDelta(float angle, float other)
    {
        var delta = Math.Abs(angle - other);
        return delta >= 180f ? Math.Abs(delta - 360f) : delta;
    }
}
