/*
 * Draws random elements into a new list, or shuffles a list in place, both with the shared
 * generator, so an outcome cannot be repeated from a seed.
 */
using Client.Core.Logging;

namespace Client.Core.Tools;

public static class ListsUtil
{
    /// <summary>Some elements in random order; without repetition each place of the list comes up once at most.</summary>
    public static List<T> GetRandomPermutationOfElements<T>(IReadOnlyList<T> list, int amount, bool hasRepetition)
    {
        var result = new List<T>();
        if (list.Count == 0)
        {
            LogService.LogError("Trying to obtain a permutation of objects from an empty list! Returning an empty list!");
            return result;
        }

        // Holds places and not elements, so equal elements at different places can both be drawn.
        var pool = Enumerable.Range(0, list.Count).ToList();
        for (var i = 0; i < amount; i++)
        {
            if (pool.Count == 0)
            {
                LogService.LogError("Trying to obtain a permutation that is longer then the list!");
                break;
            }

            var place = Random.Shared.Next(pool.Count);
            result.Add(list[pool[place]]);
            if (!hasRepetition)
            {
                // Using up the place prevents repetition and shrinks the pool: asking for 5 out of
                // 3 elements logs an error and returns 3.
                pool.RemoveAt(place);
            }
        }

        return result;
    }

    public static void Shuffle<T>(IList<T> list)
    {
        for (var left = list.Count; left > 1; left--)
        {
            // The bound is exclusive, so the element at left - 1 can be drawn too and stay where
            // it is; without that some orders could not come up.
            var place = Random.Shared.Next(left);
            (list[place], list[left - 1]) = (list[left - 1], list[place]);
        }
    }
}
