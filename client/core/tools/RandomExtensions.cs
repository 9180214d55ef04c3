/*
 * Blends the two ends by a draw from 0 to below 1; they may come in either order.
 */
namespace Client.Core.Tools;

public static class RandomExtensions
{
    public static float Between(this Random chance, float from, float to) => float.Lerp(from, to, chance.NextSingle());
}
