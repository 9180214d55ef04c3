/*
 * Forwards to FloatExtensions.Map, which divides by the source range, so its ends must differ.
 */
namespace Client.Core.Tools;

public static class MathUtils
{
    /// <inheritdoc cref="FloatExtensions.Map"/>
    public static float Remap(float value, float fromMin, float fromMax, float toMin, float toMax) =>
        value.Map(fromMin, fromMax, toMin, toMax);
}
