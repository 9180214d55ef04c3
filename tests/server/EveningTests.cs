using Sixaside.Samples;

namespace Tests.Server;

public sealed class EveningTests
{
    /// <summary>Plays, collects and upgrades through what the scenes offer, like somebody who presses each button that lights up.</summary>
    [Fact]
    public async Task Ten_matches_bring_ranks_cards_and_a_new_athlete()
    {
        await using var server = await TestServer.Start();
        var player = await server.SignIn();
        var athletes = (await player.Get("getAthletesByPid2", new { }))["athletes"]!["athletes"]!.AsArray().Count;

        for (var match = 0; match < 10; match++)
        {
            var summary = await player.PlayMatch(goals: 3, against: match % 2);
            foreach (var claim in LonePlayer.Signatures(summary["matchSummary"], "claim_prizes"))
            {
                var prizes = await player.Get("claimPrizesInMatchSummaryScene", new { sig = claim });
                Assert.NotEmpty(prizes["prizes"]!["packs"]!.AsArray());
            }

            await PressAll(player);
        }

        var lobby = await player.Scene("lobby");
        Assert.InRange(lobby["components"]!["userIdentity"]!["rank"]!.GetValue<int>(), 4, 6);
        var bets = lobby["widgets"]![0]!["payload"]!["bets"]!.AsArray();
        Assert.Equal(["PRACTICE", "EASY", "MEDIUM", "HARD"], bets.Select(bet => bet!["difficulty"]!.GetValue<string>()));

        var owned = (await player.Get("getAthletesByPid2", new { }))["athletes"]!["athletes"]!.AsArray();
        Assert.True(owned.Count > athletes);
        Assert.Contains(owned, athlete => athlete!["level"]!.GetValue<int>() > 1);
        Assert.Contains(
            owned.Select(athlete => athlete!["skills"]!.AsArray()),
            skills => skills.Count > 1 || skills.Any(skill => skill!["level"]!.GetValue<int>() > 1));
    }

    private static async Task PressAll(TestPlayer player)
    {
        var upgrades = await player.Scene("athletesUpgrades");
        foreach (var widget in upgrades["widgets"]!.AsArray())
        {
            foreach (var skill in widget!["payload"]!["skills"]!.AsArray())
            {
                var signatures = LonePlayer.Signatures(skill, "upgrade-skill").Concat(LonePlayer.Signatures(skill, "equip-skill"));
                foreach (var sig in signatures)
                {
                    await player.Call("upgradeAthleteSkill", new { athleteId = widget["id"]!.GetValue<string>(), sig });
                }
            }

            if (widget["payload"]!["upgrade"]!["status"]!.GetValue<string>() == "available")
            {
                var sig = LonePlayer.Signatures(widget["payload"]!["upgrade"], "upgrade-athlete").Single();
                await player.Call("upgradeAthlete", new { athleteId = widget["id"]!.GetValue<string>(), sig });
            }
        }
    }
}
