namespace Scene.Animation;

/// <summary>How a value gets from its start to its end.</summary>
public enum Ease
{
    /// <summary>Slows down softly: the default of a tween.</summary>
    Out,
    Linear,
    In,
    InOut,

    /// <summary>Goes a little too far and comes back.</summary>
    Back,
    OutQuad,
    InQuad,
    InOutQuad,
    OutQuart,
    OutExpo,
    OutBounce,

    /// <summary>Stays at the start until the end.</summary>
    Step,

    /// <summary>Swings to and fro, ever wider, and ends where it began.</summary>
    Shake,
}

public static class EaseExtensions
{
    private const int Swings = 4;

    public static float At(this Ease ease, float time)
    {
        var t = Math.Clamp(time, 0f, 1f);
        return ease switch
        {
            Ease.Linear => t,
            Ease.In => t * t * t,
            Ease.Out => 1f - Cube(1f - t),
            Ease.InOut => t < 0.5f ? 4f * t * t * t : 1f - (Cube((-2f * t) + 2f) / 2f),
            Ease.Back => 1f + (2.7f * Cube(t - 1f)) + (1.7f * (t - 1f) * (t - 1f)),
            Ease.OutQuad => 1f - ((1f - t) * (1f - t)),
            Ease.InQuad => t * t,
            Ease.InOutQuad => t < 0.5f ? 2f * t * t : 1f - (((-2f * t) + 2f) * ((-2f * t) + 2f) / 2f),
            Ease.OutQuart => 1f - (Cube(1f - t) * (1f - t)),
            Ease.OutExpo => t >= 1f ? 1f : 1f - MathF.Pow(2f, -10f * t),
            Ease.OutBounce => Bounce(t),
            Ease.Step => t >= 1f ? 1f : 0f,
            Ease.Shake => t * MathF.Sin(t * Swings * MathF.Tau),
            _ => t,
        };
    }

    private static float Cube(float value) => value * value * value;

    private static float Bounce(float t)
    {
        const float Strength = 7.5625f;
        const float Length = 2.75f;
        if (t < 1f / Length)
        {
            return Strength * t * t;
        }

        var (middle, floor) = t < 2f / Length ? (1.5f, 0.75f) : t < 2.5f / Length ? (2.25f, 0.9375f) : (2.625f, 0.984375f);
        t -= middle / Length;
        return (Strength * t * t) + floor;
    }
}
