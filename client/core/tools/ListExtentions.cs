/*
 * Draws an element with the shared generator, or adds one that Contains does not find yet.
 */
namespace Client.Core.Tools;

public static class ListExtentions
{
    /// <summary>
    /// The list must have elements: for a count of 0 the draw is 0, a place that does not exist.
    /// </summary>
    public static T Random<T>(this IReadOnlyList<T> list) => list[System.Random.Shared.Next(list.Count)];

    public static void AddUnique<T>(this ICollection<T> list, T element)
    {
        if (!list.Contains(element))
        {
            list.Add(element);
        }
    }
}
