using Newtonsoft.Json;

namespace Client.Core.Tools;

/// <summary>A set of things of which one is taken at random, the heavier ones more often.</summary>
public sealed class WeightedBucket<T>
{
    public WeightedBucket()
    {
    }

    public WeightedBucket(IEnumerable<WeightedItem<T>> items) => Items = [.. items];

    [JsonProperty("items", NullValueHandling = NullValueHandling.Ignore)]
    public List<WeightedItem<T>> Items { get; private set; } = [];

    public T? GetRandomItem(Random? chance = null) =>
        Items.GetRandomItem(entry => entry.Weight, chance) is { } drawn ? drawn.Item : default;
}

/// <summary>What is written without a weight has that of one, too.</summary>
public sealed record WeightedItem<T>(
    [property: JsonProperty("item")] T Item,
    [property: JsonProperty("weight")] int Weight = 1);
