using Client.Core.Json;
using Newtonsoft.Json;
using Scene;

namespace Tests.Client.Core.Json;

public sealed class SerializableGradientTests
{
    [Fact]
    public void A_gradient_goes_from_key_to_key()
    {
        const string Colors = """[{"color":"#FF0000FF","time":0.0},{"color":"#0000FFFF","time":0.5}]""";
        const string Alphas = """[{"alpha":1.0,"time":0.0},{"alpha":0.0,"time":1.0}]""";
        const string Json = $$"""{"colorKeys":{{Colors}},"alphaKeys":{{Alphas}},"mode":0}""";

        var gradient = JsonConvert.DeserializeObject<SerializableGradient>(Json)!;

        Assert.Equal(Json, JsonConvert.SerializeObject(gradient));
        Assert.Equal(new Color(0.5f, 0f, 0.5f, 0.75f), gradient.Evaluate(0.25f));
        Assert.Equal(new Color(0f, 0f, 1f, 0f), gradient.Evaluate(2f));
        var stripes = JsonConvert.DeserializeObject<SerializableGradient>(Json.Replace("\"mode\":0", "\"mode\":1"))!;
        Assert.Equal(Color.Parse("#0000FF"), stripes.Evaluate(0.25f).WithAlpha(1f));
    }
}
