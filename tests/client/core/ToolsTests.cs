using System.Numerics;
using Client.Core.Json;
using Client.Core.Records;
using Client.Core.Timers;
using Client.Core.Tools;
using Client.Match;
using Client.Match.Teams;
using Client.Platform;
using Engine.Board;
using Microsoft.Extensions.Time.Testing;
using Newtonsoft.Json;
using Scene;

namespace Tests.Client.Core;

public sealed class ToolsTests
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

    [Theory]
    [InlineData("1.05:10:00", "1d 5h", "5h : 10m")]
    [InlineData("02:00:00", "2h 0m", "2h : 0m")]
    [InlineData("00:01:00", "1m 0s", "1m : 0s")]
    [InlineData("00:00:59", "59s", "59s")]
    [InlineData("-00:00:05", "0s", "")]
    public void Durations_show_their_two_largest_units(string span, string ticking, string timer)
    {
        Assert.Equal(ticking, TimeUtils.FormatDurationToTickTime(TimeSpan.Parse(span)));
        Assert.Equal(timer, TimerObject.FormatTime(TimeSpan.Parse(span)));
    }

    [Theory]
    [InlineData(90, "1m:30s")]
    [InlineData(((((2 * 24) + 3) * 60) + 4) * 60, "2d:3h:4m")]
    [InlineData(3600, "1h:0m")]
    [InlineData(0, "times up")]
    public void The_time_left_has_all_its_units(int seconds, string expected)
    {
        var clock = new FakeTimeProvider(new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero));
        var end = clock.GetUtcNow().AddSeconds(seconds);

        Assert.Equal(expected, TimeUtils.GetTimeLeftToTarget($"{end.UtcDateTime:O}", clock));
        Assert.Equal(expected, TimeUtils.GetTimeLeftToTarget($"{end.ToOffset(TimeSpan.FromHours(5)):O}", clock));
        Assert.Empty(TimeUtils.GetTimeLeftToTarget("0001-01-01T00:00:00", clock));
    }

    [Theory]
    [InlineData(0f, 1f, 0)]
    [InlineData(1f, 0f, 90)]
    [InlineData(0f, -1f, 180)]
    [InlineData(-1f, 0f, 270)]
    [InlineData(0f, 0f, 0)]
    [InlineData(-0.001f, 1f, 0)]
    public void Headings_go_clockwise_from_up(float x, float y, int expected) =>
        Assert.Equal(expected, new Vector2(x, y).ToRotationAngle());

    [Fact]
    public void Angles_take_the_shorter_way()
    {
        Assert.Equal(0f, RotationExtensions.LerpAngle(350f, 10f, 0.5f));
        Assert.Equal(355f, RotationExtensions.MoveToAngle(350f, 10f, 5f));
        Assert.Equal(10f, RotationExtensions.MoveToAngle(350f, 10f, 30f));
        Assert.Equal(350f, RotationExtensions.MoveToAngle(10f, 350f, 30f));
        Assert.Equal(20f, RotationExtensions.RotationDelta(10f, 350f));
    }

    [Fact]
    public void The_outermost_ring_of_tiles_is_out()
    {
        Assert.All(new Vector2Int[] { new(0, 5), new(55, 5), new(5, 0), new(5, 26) }, tile => Assert.True(tile.IsOut()));
        Assert.All(new Vector2Int[] { new(1, 1), new(54, 25) }, tile => Assert.False(tile.IsOut()));
        Assert.Equal(new Vector2Int(1, 25), new Vector2Int(0, 26).NonOut());
        Assert.True(new Vector2Int(3, 3).IsNeighbour(new(4, 4)));
        Assert.False(new Vector2Int(3, 3).IsNeighbour(new(3, 3)));
        Assert.Equal(2f, Vector2IntUtils.ProjectionDistance(new(0, 0), new(10, 0), new(20, 2)));
    }

    [Theory]
    [InlineData(0f, "a")]
    [InlineData(0.375f, "b")] // 1.5 rounds to 2
    [InlineData(0.625f, "b")] // 2.5 rounds to 2 as well
    [InlineData(1f, "d")]
    public void A_seed_picks_the_same_item_each_time(float seed, string expected) =>
        Assert.Equal(expected, new[] { "a", "b", "c", "d" }.GetItemWithSeed(_ => 1, seed));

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

    [Theory]
    [InlineData(2, false, 2)]
    [InlineData(5, false, 3)]
    [InlineData(5, true, 5)]
    public void Without_repetition_nothing_is_drawn_twice(int amount, bool hasRepetition, int expected)
    {
        string[] colors = ["red", "blue", "green"];

        var drawn = ListsUtil.GetRandomPermutationOfElements(colors, amount, hasRepetition);

        Assert.Equal(expected, drawn.Count);
        Assert.All(drawn, color => Assert.Contains(color, colors));
        Assert.True(hasRepetition || drawn.Distinct().Count() == expected);
    }

    [Fact]
    public void A_text_has_the_same_number_everywhere() => Assert.Equal(-1739587184, HashUtils.CreateMD5Int("abc"));

    [Fact]
    public void States_of_athletes_have_their_action_in_the_engine()
    {
        Assert.Equal(AthleteActionType.PressIntent, ActionState.Steal.ToAthleteAction());
        Assert.Throws<ArgumentOutOfRangeException>(() => ActionState.SlidingTackle.ToAthleteAction());
        Assert.Equal(InputButtonType.Kick, AthleteActionType.TapShot.ToButtonType());
        Assert.Equal(InputButtonType.Move, AthleteActionType.PassLoftedIntent.ToButtonType());
    }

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

    [Fact]
    public void Vectors_come_back_from_their_json()
    {
        var json = JsonConvert.SerializeObject(new Vector2(1.5f, -2f), new Vec2Conv());
        Assert.Equal("""{"x":1.5,"y":-2.0}""", json);
        Assert.Equal(new Vector2(1.5f, -2f), JsonConvert.DeserializeObject<Vector2>(json, new Vec2Conv()));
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

    [Fact]
    public void A_countdown_runs_in_steps_pauses_and_ends_once()
    {
        var client = new BareClient();
        var (updates, ends) = (0, 0);
        KORVUTimer timer = null!;
        client.World.Invoke(() => timer = new KORVUTimer(1f, client.Time));
        timer.Subscribe(_ => updates++, () => ends++);

        Step(client, 33);
        timer.PauseTimer();
        Step(client, 600);
        Assert.Equal(0.5f, timer.ElapsedTime, 0.051f);

        timer.ResumeTimer();
        Step(client, 60);
        Assert.InRange(updates, 20, 21);
        Assert.Equal(1, ends);
        timer.StopTimer(complete: true);
        timer.StopTimer(complete: true);
        Assert.Equal(2, ends);
    }

    private static void Step(BareClient client, int count)
    {
        for (; count > 0; count--)
        {
            client.World.Step();
        }
    }
}
