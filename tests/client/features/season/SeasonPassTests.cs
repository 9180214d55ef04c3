using System.Text.RegularExpressions;
using Client.Features.Athletes;
using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Season;
using Client.Ui.Screens;
using Client.Ui.Screens.Errors;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features.Season;

public sealed class SeasonPassTests
{
    [Fact]
    public void A_prize_is_claimed_once_and_the_screen_shows_what_the_server_says()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        var screen = Assert.Single(game.World.All<GBSeasonPassModule>());
        Assert.Empty(game.World.All<GBLobbyRoot>());
        Assert.DoesNotContain(screen.SceneObject.GetComponentsInChildren<Label>(), label => label.IsSample);

        var prize = screen.SceneObject.GetComponentsInChildren<GBSeasonPassReward>().First(reward => StateOf(reward) == "unclaimed");
        var amount = Gems(screen) + int.Parse(Assert.Single(prize.SceneObject.GetComponentsInChildren<RewardAmount>()).SceneObject.GetComponentInChildren<Label>()!.Text);
        var sign = prize.SceneObject.Find("claimTag")!.GetComponent<RectTransform>()!;
        Assert.True(game.World.Screen.Touches(prize.SceneObject, sign.LocalToScreen(sign.Rect.Center)), "Who presses \"Claim\" gets nothing.");
        game.Press(prize);
        game.Press(prize);
        game.CollectUntil(() => StateOf(prize) == "claimed");
        game.Step(60);
        Assert.Equal(amount, Gems(screen));
    }

    [Fact]
    public void A_prize_that_was_claimed_is_not_offered_again_when_no_news_come()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        game.Way.Delay = method => method == "getScene" ? null : 0f;
        var prize = game.World.All<GBSeasonPassReward>().First(reward => reward.IsClaimable);

        game.Press(prize);

        game.CollectUntil(() => StateOf(prize) == "claimed");
    }

    [Fact]
    public void After_a_prize_in_the_middle_the_road_goes_on_from_there()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => Claimable().Count > 2);
        game.UntilFree();
        var prizes = Claimable();
        Assert.Contains(game.World.Input.Focus.Current, prizes.Select(prize => prize.Button));

        game.Press(prizes[1]);

        game.CollectUntil(() => StateOf(prizes[1]) == "claimed" && game.World.Input.Focus.Current == prizes[2].Button);

        List<GBSeasonPassReward> Claimable() => [.. game.World.All<GBSeasonPassModule>()[0].SceneObject
            .GetComponentsInChildren<GBSeasonPassReward>().Where(prize => prize.IsClaimable)];
    }

    [Fact]
    public void Whoever_has_paid_for_nothing_and_tries_again_does_not_pay_again()
    {
        const int Unknown = -32602;
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        game.Way.Refuse("validatePurchase", Unknown);
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));

        game.Until(() => game.Press<GBSeasonPassModule>("errorPurchaseTryAgain"));
        game.Until(() => game.Press<GBSeasonPassModule>("errorPurchaseExit"));

        Assert.Single(game.Way.Calls("createPurchase"));
    }

    [Fact]
    public void A_super_pass_that_was_paid_for_while_the_season_got_lost_comes_with_the_next_press()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        game.Way.LosesAnswer = method => method == "getScene";
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => game.Press<GBErrorUIModule>());
        game.Way.LosesAnswer = _ => false;

        game.Until(() => game.Press<GBSeasonPassModule>("purchaseButton"));

        game.Until(() => game.World.All<GBSeasonPassReward>().All(prize => StateOf(prize) != "premiumLocked"));
        game.Step(60);
        Assert.False(game.Press<GBSeasonPassModule>("errorPurchaseExit"));
    }

    [Fact]
    public void Whoever_wants_the_super_pass_without_a_connection_waits_for_one_question_only()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        var asked = new HashSet<string>();
        game.Way.Delay = method =>
        {
            asked.Add(method);
            return null;
        };

        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBSeasonPassModule>("errorPurchaseExit"));

        Assert.Equal(["createPurchase"], asked);
    }

    [Fact]
    public void What_is_locked_says_why()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);

        Assert.Equal("With the super pass", MessageOf(game, game.World.All<GBSeasonPassReward>().First(prize => StateOf(prize) == "premiumLocked")));
        Assert.Equal("After the last season rank", MessageOf(game, game.World.All<GBSeasonPassBonus>()[0].SceneObject.GetComponentInChildren<GBSeasonPassReward>()!));

        // Of two side by side, the older one would cover the newer.
        game.Step(20);
        Assert.Single(game.World.All<BriefMessage>());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Each_prize_ahead_says_that_its_rank_comes_first(bool hasSuperPass)
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        if (hasSuperPass)
        {
            Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
            game.Until(() => game.Press<GBStorePurchase>("payButton"));
            game.Until(() => game.World.All<GBSeasonPassReward>().All(prize => StateOf(prize) != "premiumLocked"));
            game.UntilFree();
        }

        var ahead = game.World.All<GBSeasonPassMilestone>().Where(level => level.FreeStatus == TrackStatus.Locked).ToList();

        Assert.All(ahead.SelectMany(level => level.SceneObject.GetComponentsInChildren<GBSeasonPassReward>()), prize =>
            Assert.Equal("Reach this season rank first", MessageOf(game, prize)));
        Assert.All(game.World.All<GBSeasonPassMilestone>(), level =>
            Assert.Equal(!hasSuperPass, level.SceneObject.Find("premiumLock")!.IsActive));
    }

    [Fact]
    public void Without_an_answer_the_player_stays_where_they_are()
    {
        using var game = new TestClient().UntilStarted();
        game.Way.Delay = method => method == "getScene" ? null : 0f;

        Open(game);

        Assert.Empty(game.World.All<GBSeasonPassModule>());
        Assert.Single(game.World.All<GBLobbyRoot>());
    }

    [Fact]
    public void A_season_without_a_bonus_is_a_road_that_just_ends()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Way.Spoil = (_, answer) => answer.Replace("\"bonus\":", "\"nothing\":");

        Open(game);

        var screen = Assert.Single(game.World.All<GBSeasonPassModule>());
        Assert.False(screen.SceneObject.Find("bonus")!.IsActive);
        var prize = game.World.All<GBSeasonPassReward>().First(reward => StateOf(reward) == "unclaimed");
        game.Press(prize);
        game.CollectUntil(() => StateOf(prize) == "claimed");
    }

    [Fact]
    public void A_skin_that_nobody_knows_leaves_the_rest_of_the_road_as_it_is()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason);
        game.Way.Spoil = (_, answer) => answer.Replace("\"athleteSkin\":{\"skinId\"", "\"athleteSkin\":{\"nothing\"");
        game.UntilStarted();

        Open(game);

        Assert.Contains(game.World.All<GBSeasonPassMilestone>(), level => level.FreeStatus == TrackStatus.Unclaimed);
        Assert.True(game.World.All<GBSeasonPassBonus>().Single().SceneObject.IsActive);
    }

    [Fact]
    public void A_bonus_that_was_won_can_be_claimed()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();

        // The server offers the next prize of the road as a bonus that was won.
        game.Way.Spoil = (_, answer) => Regex.Match(answer, "\"unclaimed\",\"claim\":(.*?]})") is { Success: true } prize
            ? answer.Replace("\"locked\",\"claims\":[]", $"\"in-progress\",\"claims\":[{prize.Groups[1].Value}]")
            : answer;
        Open(game);
        var bonus = Assert.Single(game.World.All<GBSeasonPassBonus>()).SceneObject.GetComponentInChildren<GBSeasonPassReward>()!;
        Assert.Equal("unclaimed", StateOf(bonus));

        // Each prize that waits on the road becomes the bonus once.
        game.CollectUntil(() =>
        {
            game.Press(bonus);
            return StateOf(bonus) == "locked";
        });
    }

    [Fact]
    public void Nothing_lies_behind_whoever_is_new()
    {
        using var game = new TestClient().UntilStarted();

        Open(game);

        Assert.Equal(0f, Assert.Single(game.World.All<GBSeasonPassModule>()).SceneObject.Find("wayBehind")!.GetComponent<Slider>()!.Value);
    }

    [Fact]
    public void A_skin_can_be_put_on_at_once()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        var prizes = game.World.All<GBSeasonPassReward>();
        game.Until(() => prizes.All(prize => StateOf(prize) != "premiumLocked"));

        var skin = Assert.Single(prizes, prize => ContentsOf(prize) == "skin");
        Assert.Equal("Queen Juno", skin.SceneObject.Find("skinName")!.GetComponent<Label>()!.Text);
        game.Press(skin);
        game.Until(() => game.World.All<GBSkinClaim>().Count == 1);
        game.Step(120);
        game.Player.Tap(Key.Enter);
        game.Until(() => StateOf(skin) == "claimed");
        var athletes = game.Module<IAthletesProviderModule>();
        game.Until(() => athletes.GetAthleteDataByTemplateId("baller:juno")?.SkinId == "baller:juno:court-queen");
    }

    [Fact]
    public void A_super_pass_that_comes_after_its_player_has_left_holds_nobody_up()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);

        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Do(() => new SeasonPassToLobbyFlow(game.Root).Execute());
        game.Until(() => game.World.All<GBLobbyRoot>().Any());

        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Step(120);

        game.Until(() => game.IsFree);
    }

    [Fact]
    public void Whoever_has_looked_at_gems_meanwhile_can_still_buy_the_super_pass()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        var offers = new PurchasingBacklog(new Dictionary<string, string> { ["gems"] = "gems-xs" });
        game.Complete(() => game.Root.Services.Get<IPurchaseService>().SetupPurchasing(offers));

        var prize = game.World.All<GBSeasonPassReward>().First(reward => StateOf(reward) == "unclaimed");
        game.Press(prize);
        game.CollectUntil(() => StateOf(prize) == "claimed" && game.World.All<MissionRewardWidget>().Count == 0);
        game.UntilFree();

        game.Until(() => game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.World.All<GBStorePurchase>().Count == 1);
    }

    [Fact]
    public void Whoever_is_about_to_pay_stays_in_the_room()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        game.Way.Delay = method => method == "createPurchase" ? 2f : 0f;
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Step(10);

        game.Player.Tap(Key.Escape);
        game.Until(() => game.World.All<GBStorePurchase>().Count == 1);
        game.Step(120);

        Assert.Single(game.World.All<GBSeasonPassModule>());
    }

    [Fact]
    public void When_the_season_is_over_the_next_one_takes_its_place_at_once()
    {
        using var before = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(before);
        var end = SeasonOf(before).EndsAt;
        before.Kill();

        using var game = new TestClient(before.DataFolder, firstMoment: new DateTimeOffset(end, TimeSpan.Zero).AddSeconds(-30)).UntilStarted();
        Open(game);
        var season = SeasonOf(game).SeasonNumber;
        game.Until(() => Label(game, "season") == $"season {season + 1}");
        Assert.Equal("rank 0", Label(game, "rank"));

        static Details SeasonOf(TestClient game) => game.Root.GetRecord<SeasonPassData>().SeasonData!.Details;
        static string Label(TestClient game, string name) =>
            game.World.All<GBSeasonPassModule>()[0].SceneObject.Find(name)!.GetComponentInChildren<Label>()!.Text;
    }

    [Fact]
    public void A_server_whose_clock_is_behind_does_not_roll_the_road_back()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var end = game.Root.Time.GetUtcNow().UtcDateTime.AddSeconds(10);
        game.Way.Spoil = (_, answer) => Regex.Replace(answer, "\"endsAt\":\".*?\"", $"\"endsAt\":\"{end:O}\"");
        Open(game);
        var road = game.World.All<GBSeasonPassModule>()[0].SceneObject.Find("scrollRect")!.GetComponent<ScrollView>()!;
        game.Step(60);
        game.Do(() => road.HorizontalPosition = 1f);
        var asked = game.Way.Calls("getScene").Count();

        game.Until(() => game.Way.Calls("getScene").Count() == asked + 2);
        game.Step(60);

        Assert.Equal(1f, road.HorizontalPosition);
    }

    [Fact]
    public void By_keys_one_prize_after_the_other_is_claimed()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Open(game);
        game.Player.Tap(Key.Right);
        game.Player.Tap(Key.Left);
        for (var waiting = CountClaimable(); waiting > 0; waiting = CountClaimable())
        {
            game.Until(() => (game.World.Input.Focus.Current as Button)?.SceneObject.GetComponentInParent<GBSeasonPassReward>() is { IsClaimable: true });
            game.Step(30);
            game.Player.Tap(Key.Enter);
            game.CollectUntil(() => CountClaimable() < waiting);
        }

        int CountClaimable() => game.World.All<GBSeasonPassReward>().Count(prize => prize.IsClaimable);
    }

    [Fact]
    public void Behind_the_end_of_the_road_keys_begin_at_a_prize_that_can_be_seen()
    {
        using var game = new TestClient(player: SamplePlayer.Rich).UntilStarted();
        game.Way.Spoil = (_, answer) =>
        {
            var told = JObject.Parse(answer);
            told.SelectTokens("$..bonus.claims").ToList().ForEach(claims => claims.Replace(new JArray()));
            return told.ToString();
        };
        Open(game);
        game.Step(60);

        var prizes = game.World.All<GBSeasonPassMilestone>()[^1].SceneObject.GetComponentsInChildren<GBSeasonPassReward>();
        Assert.Contains(game.World.Input.Focus.Current, prizes.Select(prize => prize.Button));
    }

    private static void Open(TestClient game)
    {
        game.Run<OpenSeasonPassFlow>();
        game.Step(2);
    }

    private static string MessageOf(TestClient game, GBSeasonPassReward reward)
    {
        game.Press(reward);
        game.Step();
        return reward.SceneObject.GetComponentInChildren<BriefMessage>()!.SceneObject.GetComponentInChildren<Label>()!.Text;
    }

    private static string? StateOf(GBSeasonPassReward reward) => reward.SceneObject.GetComponent<States>()!.Current;

    private static string? ContentsOf(GBSeasonPassReward reward) => reward.SceneObject.Find("contents")!.GetComponent<States>()!.Current;

    private static int Gems(Component screen) =>
        int.Parse(screen.SceneObject.Find("gems")!.GetComponentInChildren<Label>()!.Text, System.Globalization.NumberStyles.AllowThousands);
}
