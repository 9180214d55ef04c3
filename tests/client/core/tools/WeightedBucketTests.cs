using Client.Core.Records;
using Client.Core.Tools;

namespace Tests.Client.Core.Tools;

public sealed class WeightedBucketTests
{
    [Fact]
    public void Weights_decide_how_often_something_is_drawn()
    {
        var bucket = new WeightedBucket<string>([new("often", 3), new("never", 0), new("seldom", 1)]);

        var drawn = Enumerable.Range(0, 4000).Select(_ => bucket.GetRandomItem()).CountBy(item => item!).ToDictionary();

        Assert.DoesNotContain("never", drawn.Keys);
        Assert.InRange(drawn["often"], 2700, 3300);
        Assert.Equal("first", new WeightedBucket<string>([new("first", 0), new("second", 0)]).GetRandomItem());
        Assert.Null(new WeightedBucket<string>().GetRandomItem());

        var read = new SerializerService(new())
            .DeserializeJson<WeightedBucket<string>>("""{"items":[{"item":"once"},{"item":"thrice","weight":3}]}""")!;
        Assert.Equal([1, 3], read.Items.Select(item => item.Weight));
    }
}
