using Client.Core.Json;
using Client.Match.Teams;
using Newtonsoft.Json;
using Scene;

namespace Tests.Client.Core.Json;

public sealed class ColorJsonConverterTests
{
    [Theory]
    [InlineData("\"#F00\"", "#FF0000FF")]
    [InlineData("\"#11223344\"", "#11223344")]
    [InlineData("\"blue\"", "#0000FFFF")]
    [InlineData("\"blurple\"", "#FFFFFFFF")]
    [InlineData("{ \"r\": 1 }", "#FFFFFFFF")]
    public void Colours_are_read_from_words_and_digits(string json, string expected)
    {
        var color = JsonConvert.DeserializeObject<Color>(json, new ColorJsonConverter());

        Assert.Equal($"\"{expected}\"", JsonConvert.SerializeObject(color, new ColorJsonConverter()));
    }

    [Theory]
    [InlineData("\"#F00//blue//\"", "#FF0000FF#0000FFFF")]
    [InlineData("\"//blue\"", "#0000FFFF")]
    [InlineData("[\"#F00\", {}]", "#FFFFFFFF")]
    [InlineData("null", "#FFFFFFFF")]
    public void A_list_of_colours_never_spoils_what_follows_it(string json, string expected)
    {
        var kit = JsonConvert.DeserializeObject<TeamColorData>($$"""{"_sequenceColors":{{json}},"ColorId":"coral"}""")!;

        Assert.Equal(expected, string.Concat(kit.SequenceColors));
        Assert.Equal("coral", kit.ColorId);
    }
}
