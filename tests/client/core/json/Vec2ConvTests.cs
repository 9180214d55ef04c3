using System.Numerics;
using Client.Core.Json;
using Newtonsoft.Json;

namespace Tests.Client.Core.Json;

public sealed class Vec2ConvTests
{
    [Fact]
    public void Vectors_come_back_from_their_json()
    {
        var json = JsonConvert.SerializeObject(new Vector2(1.5f, -2f), new Vec2Conv());
        Assert.Equal("""{"x":1.5,"y":-2.0}""", json);
        Assert.Equal(new Vector2(1.5f, -2f), JsonConvert.DeserializeObject<Vector2>(json, new Vec2Conv()));
    }
}
