using Client.Core.Tools;
using Client.Platform;

namespace Tests.Client.Core.Tools;

public sealed class UtilsTests
{
    [Theory]
    [InlineData(1, "st")]
    [InlineData(3, "rd")]
    [InlineData(11, "th")]
    [InlineData(21, "st")]
    [InlineData(112, "th")]
    [InlineData(0, "0")]
    [InlineData(-3, "-3")]
    public void Places_have_their_ending(int place, string expected) => Assert.Equal(expected, Utils.GetOrdinal(place));

    [Theory]
    [InlineData("1.2.3", "1.2.3")]
    [InlineData("000010203004", "01.02.03")]
    public void Versions_have_dots(string version, string expected) =>
        Assert.Equal(expected, Utils.ConvertApplicationVersionToDottedString(version));

    [Fact]
    public void Short_forms_of_names_and_numbers()
    {
        Assert.Equal(["JOSM", "ABBC", ""], new[] { "JohnSmith", "ABc", "kolibri" }.Select(Utils.ConvertToShortenedNickname));
        Assert.Equal(["9999", "10K", "12K"], new[] { 9999, 10000, 12345 }.Select(Utils.ToShortenedThousandsString));
        Assert.Equal("match_end_u_i", "MatchEndUI".ToSnakeCase());
        Assert.Equal("Match End UI", "MatchEndUI".ToNiceDisplay());
        Assert.Equal("000010203004", Utils.ConvertDottedStringToApplicationVersion("1.02.03", "4"));
    }

    [Fact]
    public void An_exported_file_is_shown_in_its_folder()
    {
        var folder = Path.Combine(Directory.CreateTempSubdirectory("sixaside-").FullName, "exports");
        var host = new GameHost();
        var shown = new List<string>();
        host.FolderRequested += shown.Add;

        Utils.ExportAndShareJson(host, "{ \"much\": \"longer\" }", folder, "match.json", share: false);
        Utils.ExportAndShareJson(host, "{}", folder, "match.json");
        host.ShareFile(Path.Combine(folder, "missing.json"));

        Assert.Equal("{}", File.ReadAllText(Path.Combine(folder, "match.json")));
        Assert.Equal([folder], shown);
        Directory.Delete(Path.GetDirectoryName(folder)!, recursive: true);
    }
}
