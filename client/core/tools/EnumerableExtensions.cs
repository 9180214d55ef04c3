namespace Client.Core.Tools;

/// <summary>Picks for variety on the screen. The match draws its numbers elsewhere, so that it can be played again from its seed.</summary>
public static class EnumerableExtensions
{
    /// <summary>Each item comes up as often as its weight says.</summary>
    /// <param name="items">What to choose from.</param>
    /// <param name="weight">How often, compared with the others.</param>
    /// <param name="chance">Draws the number, where the same items must come up again.</param>
    public static T? GetRandomItem<T>(this IEnumerable<T> items, Func<T, int> weight, Random? chance = null) =>
        Pick(items, weight, total => (chance ?? System.Random.Shared).Next(Math.Max(total, 0)) + 1);

    public static T? GetRandomItem<T>(this IEnumerable<T> items) => items.GetRandomItem(_ => 1);

    /// <summary>The same item for the same seed, which goes from 0 to 1.</summary>
    public static T? GetItemWithSeed<T>(this IEnumerable<T> items, Func<T, int> weight, float seed) =>
        Pick(items, weight, total => (int)MathF.Round(total * seed));

    private static T? Pick<T>(IEnumerable<T> items, Func<T, int> weight, Func<int, int> target)
    {
        var candidates = items.ToList();
        var total = candidates.Count > 1 ? candidates.Sum(weight) : 0;
        if (total == 0)
        {
            return candidates.FirstOrDefault();
        }

        var wanted = target(total);
        var sum = 0;
        foreach (var candidate in candidates)
        {
            sum += weight(candidate);
            if (sum >= wanted)
            {
                return candidate;
            }
        }

        throw new InvalidOperationException("Logic error, should never happen");
    }
}
