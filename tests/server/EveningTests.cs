using System.Text.Json.Nodes;
using Sixaside.Samples;

namespace Tests.Server;

public sealed class EveningTests
{
    /// <summary>Plays, collects and upgrades through what the scenes offer, like somebody who presses each button that lights up.</summary>
    [Fact]
    public void Ten_matches_bring_ranks_cards_and_a_new_athlete()
    {
        using var server = new TestServer();
        var player = server.SignIn();
        var athletes = player.Call("getAthletesByPid2").List("athletes.athletes").Count;

        for (var match = 0; match < 10; match++)
        {
            var summary = player.PlayMatch(goals: 3, against: match % 2);
            foreach (var claim in summary["matchSummary"].Signatures("claim_prizes"))
            {
                var prizes = player.Call("claimPrizesInMatchSummaryScene", new { sig = claim });
                Assert.NotEmpty(prizes.List("prizes.packs"));
            }

            PressAll(player);
        }

        Assert.InRange(player.Rank(), 4, 6);
        var bets = player.Cards("lobby")[0].List("bets");
        Assert.Equal(["EASY", "MEDIUM", "HARD"], bets.Select(bet => bet.Text("difficulty")));
        Assert.Equal(["play/easy", "play/medium", "play/hard"], bets.SelectMany(bet => bet.Signatures()));

        var owned = player.Call("getAthletesByPid2").List("athletes.athletes");
        Assert.True(owned.Count > athletes);
        Assert.Contains(owned, athlete => athlete.Number("level") > 1);
        Assert.Contains(
            owned.Select(athlete => athlete.List("skills")),
            skills => skills.Count > 1 || skills.Any(skill => skill.Number("level") > 1));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void After_a_prize_the_summary_names_whom_the_player_can_make_better_now(bool hasSpent)
    {
        using var server = new TestServer();
        var player = server.SignIn();
        ClaimAfterMatch();
        if (hasSpent)
        {
            PressAll(player);
            PressAll(player);
        }

        var named = ClaimAfterMatch().List("matchSummary.widgets").SelectMany(card => card.List("payload.athletes"));

        var payable = player.Scene("athletesUpgrades").List("widgets").Where(card => card.Text("payload.upgrade.status") == "available");
        Assert.Equal(payable.Select(card => card.Text("payload.athlete.templateId")).Order(), named.Select(athlete => athlete.Text("templateId")).Order());
        Assert.True(hasSpent || named.Any());

        JsonNode ClaimAfterMatch() => player.Call(
            "claimPrizesInMatchSummaryScene",
            new { sig = player.FulfilDrill().Signatures().First() });
    }

    [Fact]
    public void Whoever_has_spent_all_stars_is_not_offered_upgrades_on_the_summary()
    {
        using var server = new TestServer();
        var player = server.SignIn();
        player.Call("claimPrizesInMatchSummaryScene", new { sig = player.FulfilDrill().Signatures().First() });

        JsonNode? upgrade = null;
        while (player.Scene("athletesUpgrades").List("widgets").Find(card => card.Text("payload.upgrade.status") == "available") is { } card)
        {
            var sig = card["payload"]!["upgrade"].Signatures("upgrade-athlete").Single();
            upgrade = player.Call("upgradeAthlete", new { athleteId = card.Text("id"), sig });
        }

        Assert.Empty(upgrade!["matchSummary"]!["widgets"]!.AsArray());
    }

    /// <summary>Nothing can be pressed before the coach has spoken on the summary, and he waits there until the cup's prizes are collected.</summary>
    [Fact]
    public void No_lesson_of_the_summary_comes_before_a_prize_of_the_cup_is_collected()
    {
        using var server = new TestServer(options => options with { TeachesNewPlayers = true, Random = new Random(2) });
        var device = server.Call("generateDeviceToken", new { }).Text("device.token");
        var player = server.SignIn(device);
        while (player.Rank() < 5)
        {
            WinAndQuit();
        }

        for (var match = 0; match < 30; match++)
        {
            WinAndQuit();
        }

        server.Pass(TimeSpan.FromDays(7));
        for (var match = 0; match < 3; match++)
        {
            WinAndQuit();
        }

        player.Win();
        var summary = player.Summary();
        var prize = Assert.Single(summary["matchSummary"].Cards(), card => card.Text("type") == "tournament_claims");
        Assert.Equal("upgrade", summary.Text("tutorials.configs.0.lobbyAsset"));

        // Nor does one that comes after a drill's prize come after this one.
        player.Call("claimPrizesInMatchSummaryScene", new { sig = prize.Signatures().Single() });
        List<string> lessons = [];
        for (var match = 0; match < 4; match++)
        {
            player.Win();
            lessons.Add(player.Summary().Text("tutorials.configs.0.lobbyAsset"));
        }

        Assert.Equal(["first_prize", "skill_pack", "cup", "upgrade"], lessons);

        void WinAndQuit()
        {
            player.Win();
            player.SignIn(device);
        }
    }

    private static void PressAll(TestPlayer player)
    {
        foreach (var widget in player.Scene("athletesUpgrades").List("widgets"))
        {
            var (athleteId, card) = (widget.Text("id"), widget["payload"]!);
            foreach (var sig in card["skills"].Signatures("upgrade-skill").Concat(card["skills"].Signatures("equip-skill")))
            {
                // Refused when somebody else has used up the shards.
                Record.Exception(() => player.Call("upgradeAthleteSkill", new { athleteId, sig }));
            }

            if (card.Text("upgrade.status") == "available")
            {
                // Refused when the one before has cost too much.
                var sig = card["upgrade"].Signatures("upgrade-athlete").Single();
                Record.Exception(() => player.Call("upgradeAthlete", new { athleteId, sig }));
            }
        }
    }
}
