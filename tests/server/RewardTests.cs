using System.Text.Json.Nodes;
using Server.Lobby;
using Server.Missions;
using Server.Players;
using Server.Ranks;
using Server.Rewards;
using Server.Rpc;
using Server.Season;
using Server.Shop;
using Server.Tables;
using Sixaside.Samples;

namespace Tests.Server;

/// <summary>What rewards of the shipped tables are worth to a player.</summary>
public sealed class RewardTests
{
    private readonly GameTables _tables = new(ShippedMatches.ContentFolder);
    private readonly Player _player = new() { Id = "p", JoinedAt = default };
    private readonly Granter _granter;

    public RewardTests() => _granter = new Granter(_tables, new AthleteUnlocks(_tables), new Random(1));

    [Fact]
    public void All_packs_that_are_promised_are_given()
    {
        var reward = new Reward(Stars: 10, SkillPack: Rarity.Super, SkillPacks: 2);

        var given = _granter.Give(_player, reward, default);

        Assert.Equal(["currencies", "skills-packs", "skills-packs"], given.Packs.Select(pack => pack.Type));
        Assert.Equal(Told(RewardPacks.Preview(reward)), Told(given.Packs));

        static IEnumerable<(string, string?)> Told(IEnumerable<RewardPack> packs) => packs.Select(pack => (pack.Type, pack.Rarity));
    }

    /// <summary>Of all prizes at once, the client presents no athletes but those that it hears of in this way.</summary>
    [Fact]
    public void Whoever_is_won_together_with_other_prizes_is_told_as_somebody_who_has_joined()
    {
        var missions = new MissionProgress(_tables);
        missions.Turn(_player, now: default);
        var claims = new ClaimMethods(
            missions, new SeasonPass(_tables), new LobbyCards(_tables, news: null), _granter, new AthleteUnlocks(_tables));
        _player.Prizes.Add(new Prize("won", new Reward(Athlete: "baller:vesna"), DateTime.MaxValue));

        var answer = JsonNode.Parse(claims.ClaimAll(new PlayerCall(_player, Parameters: default, default)).ToJson())!;

        var steps = answer.List("athleteUnlocks.widgets.0.payload.events");
        Assert.Equal(["athlete_unlock_progressed", "athlete_unlock_completed"], steps.Select(step => step.Text("type")));
        Assert.All(steps, step => Assert.Equal("baller:vesna", step.Text("athleteTemplateId")));
    }

    [Theory]
    [InlineData(Rarity.Super)]
    [InlineData(Rarity.Epic)]
    [InlineData(Rarity.Legendary)]
    [InlineData(Rarity.Mythic)]
    public void The_best_cards_of_a_pack_are_as_rare_as_the_pack(Rarity rarity)
    {
        for (var pack = 0; pack < 20; pack++)
        {
            var given = _granter.Give(_player, new Reward(SkillPack: rarity), default);
            Assert.Equal(rarity, given.Packs.Single().Shards!.Max(cards => _tables.Skills[cards.SkillId].Rarity));
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_road_of_ranks_promises_nobody_whom_the_player_has(bool hasEverybody)
    {
        if (hasEverybody)
        {
            GiveEverybody();
        }

        var road = JsonNode.Parse(Answer.ToJson(new RankMethods(_tables).Room(_player)))!.ToJsonString();

        Assert.NotEqual(hasEverybody, road.Contains("\"type\":\"athlete\"", StringComparison.Ordinal));
    }

    /// <summary>Only there is nothing to be done in time, once the points are saved.</summary>
    [Theory]
    [InlineData(0, 0, true)]
    [InlineData(0, 10_000, false)]
    [InlineData(1, 10_000, true)]
    public void The_last_rank_promises_no_other(int ranksAhead, int points, bool isTimed)
    {
        (_player.Standing.Rank, _player.Standing.Points) = (_tables.Ranks.Ranks.Count - ranksAhead, points);

        var road = JsonNode.Parse(Answer.ToJson(new RankMethods(_tables).Room(_player)))!;

        Assert.Equal(isTimed, road.Cards().Exists(card => card.At("milestone.endsAt") is not null));
    }

    /// <summary>Tokens are worth stars to those who can have nobody for them, and the shop says so before they pay.</summary>
    [Theory]
    [InlineData(0, "athlete_token")]
    [InlineData(1, "athlete_xp")]
    [InlineData(99, "athlete_xp")]
    public void The_shop_promises_what_its_buyer_gets(int hasAllUntilRank, string currency)
    {
        _player.Standing.Rank = 1;
        GiveEverybody(hasAllUntilRank);

        var bundle = _tables.Shop.Find("weekend")!;
        var offers = new Offers(_tables, new AthleteUnlocks(_tables));
        var promised = RewardPacks.Currencies(offers.For(_player, bundle).Bonus!);
        var given = _granter.Give(_player, offers.ForMoney(_player, bundle.Bonus!), default);

        Assert.Equal([currency], promised!.Currencies!.Keys);
        Assert.Equal(Assert.Single(given.Packs).Currencies, promised.Currencies);
    }

    [Fact]
    public void A_skin_that_somebody_has_is_worth_gems_and_no_box_is_empty()
    {
        var rewards = _tables.Season.Levels.SelectMany(level => new[] { level.Free, level.Premium }).ToList();

        var skin = Assert.Single(rewards, reward => reward.Skin is not null);
        Assert.Equal("athlete-skin", Assert.Single(_granter.Give(_player, skin, default).Packs).Type);
        Assert.Equal("currencies", Assert.Single(_granter.Give(_player, skin, default).Packs).Type);
        Assert.True(_player.Wallet.Gems > 0);

        var boxes = rewards.Where(reward => reward.LootBox is not null).ToList();
        Assert.NotEmpty(boxes);
        Assert.All(Enumerable.Repeat(boxes, 10).SelectMany(box => box), box => Assert.NotEmpty(_granter.Give(_player, box, default).Packs));
    }

    [Fact]
    public void Whoever_joins_is_almost_as_far_as_the_best_six_also_when_a_beginner_plays()
    {
        Assert.Equal(1, _player.NewcomersLevel());
        foreach (var athlete in _tables.Athletes.Athletes.Take(6))
        {
            var owned = _player.AddAthlete(athlete, default);
            owned.Level = 12;
            _player.LineUp.Add(owned.Id);
        }

        var newcomer = _player.AddAthlete(_tables.Athletes.Athletes[6], default);
        _player.LineUp[^1] = newcomer.Id;

        Assert.Equal((10, 10), (newcomer.Level, _player.NewcomersLevel()));
    }

    [Fact]
    public void Tokens_that_have_waited_for_a_rank_are_seen_to_bring_somebody()
    {
        _player.Standing.Rank = 1;
        GiveEverybody(untilRank: 1);
        _player.Wallet.Tokens = 150;
        _player.Standing.Rank = 2;

        var steps = new AthleteUnlocks(_tables).Add(_player, 10, default);

        Assert.Equal((0, steps[0].Tokens.Target), (steps[0].Tokens.From, steps[0].Tokens.To));
    }

    private void GiveEverybody(int untilRank = int.MaxValue)
    {
        foreach (var athlete in _tables.Athletes.Athletes.Where(athlete => athlete.UnlockAtRank <= untilRank))
        {
            _player.AddAthlete(athlete, default);
        }
    }
}
