using System.Text.Json.Nodes;

namespace Tests.Server;

public sealed class PrizeTests
{
    [Fact]
    public async Task What_was_not_collected_in_time_waits_in_the_inbox()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();
        await player.PlayMatch(goals: 1, against: 0);
        server.Clock.Advance(TimeSpan.FromHours(25)); // a new day, with new drills

        var widgets = (await player.Scene("inbox"))["widgets"]!.AsArray();
        var message = Assert.Single(widgets, widget => widget!["asset"]!.GetValue<string>() == "inbox_message")!;
        var sig = message["payload"]!["payload"]!["claim"]!["cta"]![0]!["sig"]!.GetValue<string>();
        var stars = await Stars(player);
        var first = await player.Get("claimPrizes", new { sig });
        var again = await player.Get("claimPrizes", new { sig });

        Assert.Equal(first.ToJsonString(), again.ToJsonString());
        Assert.Equal(stars + 30, await Stars(player));
        Assert.Empty((await player.Scene("inbox"))["widgets"]!.AsArray());
    }

    [Fact]
    public async Task A_tournament_ends_with_a_prize_for_its_place()
    {
        await using var server = await TestServer.Start(options => options with { Random = new Random(2) });
        var player = await server.SignIn();
        while (await Rank(player) < 5)
        {
            await Win(server, player);
        }

        for (var match = 0; match < 30; match++)
        {
            await Win(server, player);
        }

        var tournament = await player.Scene("tournaments");
        var leaderboard = tournament["widgets"]![1]!["payload"]!["leaderboard"]!.AsArray();
        var row = Assert.Single(leaderboard, row => row!["isPlayer"]!.GetValue<bool>())!;
        Assert.InRange(row["place"]!.GetValue<int>(), 1, 3);

        server.Clock.Advance(TimeSpan.FromDays(7));
        await player.Scene("tournaments");
        await player.PlayMatch(goals: 0, against: 1, "PRACTICE");
        var prizes = await player.Get("claimAllPrizes", new { });

        Assert.Contains(prizes["prizes"]!["packs"]!.AsArray(), pack => pack!["type"]!.GetValue<string>() == "skills-packs");
        Assert.NotNull(prizes["athleteUnlocks"]!["widgets"]);
    }

    [Fact]
    public async Task The_season_pays_each_level_once()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();
        for (var match = 0; match < 4; match++)
        {
            await Win(server, player);
        }

        var track = (await player.Scene("seasonPass"))["widgets"]![0]!["payload"]!["rewardsTrack"]!.AsArray();
        var level = track.First(level => level!["freePrizes"]!["status"]!.GetValue<string>() == "unclaimed")!;
        await player.Get("claimPrizes", new { sig = level["freePrizes"]!["claim"]!["cta"]![0]!["sig"]!.GetValue<string>() });

        var after = (await player.Scene("seasonPass"))["widgets"]![0]!["payload"]!["rewardsTrack"]![0]!;
        Assert.Equal("claimed", after["freePrizes"]!["status"]!.GetValue<string>());
        var locked = track[^1]!["freePrizes"]!["claim"]!["cta"]![0]!["sig"]!.GetValue<string>();
        Assert.Equal(409, (await player.Call("claimPrizes", new { sig = locked }))["error"]!["code"]!.GetValue<int>());
    }

    private static async Task Win(TestServer server, TestPlayer player)
    {
        if (await player.Energy() < 10)
        {
            server.Clock.Advance(TimeSpan.FromHours(4));
        }

        await player.PlayMatch(goals: 5, against: 0);
    }

    private static async Task<int> Rank(TestPlayer player) =>
        (await player.Get("getRankStatus", new { }))["rankStatus"]!["rank"]!.GetValue<int>();

    private static async Task<int> Stars(TestPlayer player) => Balance(await player.Scene("lobby"), "stars");

    private static int Balance(JsonNode lobby, string currency) =>
        lobby["components"]!["topBar"]!["balance"]![currency]!["amount"]!.GetValue<int>();
}
