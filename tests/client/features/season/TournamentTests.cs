using System.Text.RegularExpressions;
using Client.Core.Records;
using Client.Features.Lobby;
using Client.Features.Season.Tournament;
using Client.Ui.Screens;
using Newtonsoft.Json.Linq;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features.Season;

public sealed class TournamentTests
{
    [Fact]
    public void The_players_row_stays_in_sight()
    {
        using var game = Open(SamplePlayer.MidSeason);
        var table = game.World.All<GBLeaderboardTabView>().Single().SceneObject;

        // The table rolls to it.
        game.Step(60);
        var copy = table.Find("leaderboardRankingsList")!.Children.Single(row => row.GetComponent<GBLeaderboardRow>() is not null);
        Assert.False(copy.IsActive);
        game.Player.Click(game.World.All<GBLeaderboardRow>().First(row =>
            row.SceneObject.GetComponent<RectTransform>()! is var place && game.World.Screen.Touches(row.SceneObject, place.LocalToScreen(place.Rect.Center))));
        Assert.Equal("analytics.log: ui_event {context: tournament_leaderboard_ranking_click}", game.Reports[^1]);

        var list = table.GetComponentInChildren<ScrollView>()!;
        game.Do(() => list.VerticalPosition = 0f);
        game.Step(2);
        Assert.True(copy.IsActive);
        Assert.Equal(TopOf(list.SceneObject), TopOf(copy));
    }

    [Theory]
    [InlineData(5)]
    [InlineData(9)]
    [InlineData(30)]
    public void The_table_opens_with_a_whole_row(int place)
    {
        using var game = Open(answer =>
        {
            var told = JToken.Parse(answer);
            foreach (var entry in told.SelectTokens("$..leaderboard[*]"))
            {
                entry["isPlayer"] = (int)entry["place"]! == place;
            }

            return told.ToString();
        });
        game.Step(60);

        var list = game.World.All<GBLeaderboardTabView>()[0].SceneObject.GetComponentInChildren<ScrollView>()!;
        var edge = TopOf(list.SceneObject);
        Assert.DoesNotContain(
            list.SceneObject.GetComponentsInChildren<GBLeaderboardRow>().Select(row => edge - TopOf(row.SceneObject)),
            below => below is < -1f and > -46f);
    }

    [Fact]
    public void Who_is_not_in_yet_only_sees_how_to_get_in()
    {
        using var game = Open(SamplePlayer.New);
        Assert.Equal("get <color=#FFEB04FF>60</color> tournament points", TextOf(game, "paytableMainTitle"));
        Assert.Equal(
            ["participation 5", "tie 5", "goal 8", "win 10"],
            game.World.All<GBPaytableRow>().Select(
                row => string.Join(' ', row.SceneObject.GetComponentsInChildren<Label>().Select(label => label.Text))));

        // One lock at a time says how to open it.
        foreach (var locked in (ReadOnlySpan<string>)["leaderboardNavigationButton", "milestonesNavigationButton"])
        {
            Assert.True(game.Press<GBTournamentUIRoot>(locked));
            game.Step(20);
            var message = Assert.Single(game.World.All<GBTournamentUIRoot>()[0].SceneObject.GetComponentsInChildren<BriefMessage>());
            Assert.Equal(locked, message.SceneObject.GetComponentInParent<GBTournamentUINavigationButton>()!.Name);
        }

        Assert.Empty(game.World.All<GBLeaderboardRow>());

        Assert.True(game.Press<GBTournamentUIRoot>("backButton"));
        game.Until(() => game.World.All<GBLobbyRoot>().Any() && !game.World.All<GBTournamentUIRoot>().Any());
    }

    [Fact]
    public void The_final_table_of_a_cup_stays_until_its_player_leaves()
    {
        using var game = Open(SamplePlayer.MidSeason, new DateTimeOffset(2026, 1, 4, 23, 59, 30, TimeSpan.Zero));
        Assert.StartsWith("Ends in ", TextOf(game, "leaderboardTimerText"));

        game.Until(() => TextOf(game, "leaderboardTimerText") == "The tournament is over");
        game.Step(120);
        Assert.NotEmpty(game.World.All<GBLeaderboardRow>());

        game.Run<CloseTournamentToLobbyFlow>();
        game.Run<OpenTournamentFromLobbyFlow>();
        Assert.StartsWith("Ends in 6d", TextOf(game, "paytableTimerText"));
    }

    [Fact]
    public void All_steps_of_a_cup_are_equally_long()
    {
        const string Steps = """
            "milestones":{"current":1,"points":175,"all":[{"label":"A"},{"label":"B","points_threshold":100},
                {"label":"C","points_threshold":250},{"label":"D","points_threshold":500}]}
            """;
        using var game = Open(answer => Regex.Replace(answer, "\"milestones\":{.*?]}", Steps));
        Assert.True(game.Press<GBTournamentUIRoot>("milestonesNavigationButton"));
        game.Step(60);

        var dividers = game.World.All<GBMilestoneDivider>().Select(divider => divider.SceneObject).ToArray();
        Assert.Equal(["100TP", "250TP", "500TP"], dividers.Select(divider => divider.GetComponentInChildren<Label>()!.Text));
        Assert.Equal([true, true, false], dividers.Select(divider => divider.Find("dividerImage")!.IsActive));
        Assert.Equal("175", TextOf(game, "sliderHandleText"));
        var way = game.World.All<GBMilestonesTabView>()[0].SceneObject.GetComponentInChildren<Slider>()!;
        Assert.Equal(0.5f, way.Value, 0.001f); // half of the second of three
    }

    [Theory]
    [InlineData("tournament_standings")]
    [InlineData("leaderboard")]
    [InlineData("packs")]
    [InlineData("tournament_milestones")]
    [InlineData("nickname")]
    [InlineData("rewardsCount")]
    [InlineData("all")]
    public void A_cup_shows_what_the_server_tells_of_it(string missing)
    {
        using var game = OpenWithout(missing);

        Assert.True(game.Press<GBTournamentUIRoot>("nextPageButton"));
        game.Step(60);
        Assert.True(game.Press<GBTournamentUIRoot>("nextPageButton"));
        Assert.NotEmpty(game.World.All<GBPaytableRow>());
    }

    [Fact]
    public void What_an_answer_leaves_out_is_still_known_from_the_last_one()
    {
        using var game = Open(SamplePlayer.MidSeason);
        var cup = game.Root.GetRecord<TournamentData>();
        var answer = JObject.Parse("""{"widgets": [{"payload": {"type": "tournament_standings", "rewardsCount": 3}}]}""");

        game.Do(() => game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecord(TournamentData.JsonName, answer));
        cup.Setup();

        Assert.Equal(3, cup.LeaderboardData!.RewardsCount);
        Assert.NotEmpty(cup.MilestonesData!.Milestones!.All);
    }

    [Theory]
    [InlineData("countdown")]
    [InlineData("endsAt")]
    public void A_cup_without_an_end_has_no_clock(string missing)
    {
        using var game = OpenWithout(missing);

        Assert.False(game.World.All<GBTournamentUIRoot>().Single().SceneObject.Find("leaderboardTimerText")!.IsActiveInHierarchy);
        Assert.NotEmpty(game.World.All<GBLeaderboardRow>());
    }

    private static float TopOf(SceneObject part) =>
        part.GetComponent<RectTransform>() is { Position.Y: var middle, Rect.Top: var top } ? middle + top : 0f;

    private static string TextOf(TestClient game, string part) =>
        game.World.All<GBTournamentUIRoot>()[0].SceneObject.Find(part)!.GetComponent<Label>()!.Text;

    private static TestClient OpenWithout(string missing) => Open(answer => answer.Replace($"\"{missing}\"", "\"nothing\""));

    /// <param name="spoil">Changes what the server tells.</param>
    private static TestClient Open(Func<string, string> spoil)
    {
        var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Way.Spoil = (_, answer) => spoil(answer);
        game.Run<OpenTournamentFromLobbyFlow>();
        game.Step(2);
        return game;
    }

    private static TestClient Open(SamplePlayer player, DateTimeOffset? firstMoment = null)
    {
        var game = new TestClient(player: player, firstMoment: firstMoment).UntilStarted();
        game.Run<OpenTournamentFromLobbyFlow>();
        game.Step(2);
        return game;
    }
}
