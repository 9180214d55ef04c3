using System.Numerics;
using Client.Core;
using Client.Core.Flows;
using Client.Core.Records;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Upgrades;
using Client.Features.Ballers.Views;
using Client.Features.Lobby.Settings;
using Client.Features.Missions;
using Client.Features.Rewards;
using Client.Features.Season.Inbox;
using Client.Features.Skills;
using Client.Ui.Screens.Errors;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Layout;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client.Features.Rewards;

public sealed class RewardsModuleTests
{
    [Fact]
    public void One_reward_is_shown_after_the_other_and_what_comes_meanwhile_is_booked_only()
    {
        using var game = new TestClient().UntilStarted();
        var ends = new List<string>();
        var shown = Show(game, [SampleRewards.SkillPack, SampleRewards.Currencies], () => ends.Add("rewards"));
        var refused = Show(game, [SampleRewards.Currencies], () => ends.Add("more"));
        Assert.True(refused.IsCompleted);
        Assert.Equal(["more"], ends);

        game.Until(() => game.Press<SkillzRewardWidget>("nextButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("skipButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("closeButton"));
        game.Until(() => game.Press<MissionRewardWidget>("claimButton"));
        Assert.False(shown.IsCompleted);
        game.Until(() => game.Press<MissionRewardWidget>("closeButton"));
        game.Until(() => shown.IsCompleted);
        Assert.Equal(["more", "rewards"], ends);
        Assert.True(game.Press<global::Client.Features.Lobby.GBLobbyRoot>("playButton"));
    }

    [Fact]
    public void Whoever_skips_the_drawing_of_cards_sees_all_of_them_within_a_second()
    {
        using var game = new TestClient().UntilStarted();
        Show(game, [SampleRewards.SkillPack], () => { }).Forget();
        game.Until(() => game.Press<SkillzRewardWidget>("claimButton"));
        game.Until(() => game.World.All<ActionCardPreview>().Count == 1);

        game.Until(() => game.Press<SkillzRewardWidget>("skipButton"));
        game.Until(() => game.World.All<ActionCardPreview>().Count == 5);
        game.Step(60);

        Assert.All(
            game.World.All<ActionCardPreview>(),
            card => Assert.Equal(1f, card.SceneObject.Find("canvasGroup")!.GetComponent<CanvasGroup>()!.Alpha));
    }

    [Fact]
    public void From_a_closed_pack_the_first_cards_peep_out_and_when_it_opens_it_could_be_any_of_them()
    {
        using var game = new TestClient().UntilStarted();
        Show(game, [SampleRewards.SkillPack], () => { }).Forget();
        game.Until(() => game.World.All<ActionCardPreview>().Count == 3);
        Assert.Equal(["Laser", "Rainbow", "Comet"], Names());

        // What opens it is the button that says so: it can be touched, and Enter presses it.
        var open = game.World.All<SkillzRewardWidget>().Single().SceneObject.Find("claimButton")!.GetComponent<Button>()!;
        game.Until(() => open.HasFocus && game.Player.CanTouch(open));
        game.Step(30);
        game.Player.Tap(Key.Enter);
        game.Until(() => game.World.All<ActionCardPreview>().All(card => card.SceneObject.Find("cardBack")!.IsActive));
        Assert.Equal(3, game.World.All<ActionCardPreview>().Count);

        IEnumerable<string> Names() =>
            game.World.All<ActionCardPreview>().Select(card => card.SceneObject.Find("displayName")!.GetComponent<Label>()!.Text);
    }

    [Fact]
    public void From_a_pack_the_player_goes_to_the_upgrades_and_back()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var shown = Show(game, Claimed(game), () => { });
        game.Until(() => game.Press<SkillzRewardWidget>("nextButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("skipButton"));

        game.Until(() => game.Press<SkillzRewardWidget>("goToManageTeamButton"));
        game.Until(() => game.World.All<GBBallersUpgradeRoot>() is [var upgrades]
            && game.World.Screen.Touches(upgrades.SceneObject, game.World.Screen.Size / 2f));
        game.Until(() => game.Press<GBBallersUpgradeRoot>("ballerInfoButton"));
        game.Until(() => game.World.All<GBBallerScreen>() is [var athlete]
            && game.World.Screen.Touches(athlete.SceneObject, game.World.Screen.Size / 2f));
        game.Until(() => game.World.All<SkillzRewardWidget>().Count == 0);
        game.Until(() => game.Press<GBBallerScreen>("backButton"));
        Assert.False(shown.IsCompleted);
        game.Until(() => game.Press<GBBallersUpgradeRoot>("backButton"));
        game.Until(() => game.World.All<GBBallersUpgradeRoot>().Count == 0);
        game.Until(() => shown.IsCompleted);
    }

    [Fact]
    public void Whoever_leaves_the_upgrades_for_another_room_still_sees_what_else_was_in_the_pack()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var shown = Show(game, [.. Claimed(game), SampleRewards.Currencies], () => { });
        game.Until(() => game.Press<SkillzRewardWidget>("nextButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("skipButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("goToManageTeamButton"));

        game.Until(() => game.World.All<GBBallersUpgradeRoot>() is [var upgrades]
            && game.World.Screen.Touches(upgrades.SceneObject, game.World.Screen.Size / 2f));
        game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
        game.Until(() => game.Press<GBSettingsScreen>("inboxButton"));

        game.Until(() => game.Press<MissionRewardWidget>("claimButton"));
        game.Until(() => game.Press<MissionRewardWidget>("closeButton"));
        game.Until(() => shown.IsCompleted);
        game.Until(() => game.Press<GBInboxScene>("backButton"));
        game.Until(() => game.Press<global::Client.Features.Lobby.GBLobbyRoot>("playButton"));
    }

    [Theory]
    [InlineData("closeButton", "goToManageTeamButton", true)]
    [InlineData("goToManageTeamButton", "closeButton", false)]
    public void Of_two_fingers_on_a_pack_the_first_one_has_its_way(string first, string second, bool isCollected)
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var shown = Show(game, Claimed(game), () => { });
        game.Until(() => game.Press<SkillzRewardWidget>("nextButton"));
        game.Until(() => game.Press<SkillzRewardWidget>("skipButton"));
        game.Until(() => Button(second).IsUsable);

        game.Player.ClickTogether(Button(first), Button(second));

        game.Until(() => isCollected ? shown.IsCompleted : game.World.All<GBBallersUpgradeRoot>().Count == 1);
        game.Step(120);
        Assert.Equal(isCollected, shown.IsCompleted);
        Assert.Equal(isCollected ? 0 : 1, game.World.All<GBBallersUpgradeRoot>().Count);

        Button Button(string name) =>
            game.World.All<SkillzRewardWidget>()[0].SceneObject
                .GetComponentsInChildren<Button>(includeInactive: true)
                .Single(button => button.Name == name);
    }

    [Fact]
    public void Somebody_who_is_not_the_players_yet_comes_as_they_begin()
    {
        using var game = new TestClient(player: SamplePlayer.New).UntilStarted();
        var newcomer = new AthleteReward { Id = "unknown", TemplateId = "baller:hux" };
        Show(game, [new() { Type = RewardType.Athlete, Athlete = newcomer }], () => { }).Forget();
        game.Until(() => game.World.All<AthleteRewardWidget>().Count == 1);

        var card = game.World.All<AthleteRewardWidget>()[0];
        Assert.Equal("LVL 1", card.SceneObject.Find("levelLabel")!.GetComponent<Label>()!.Text);
        Assert.Single(card.Skills.Children, skill => skill.IsActive);
    }

    [Fact]
    public void What_opens_by_itself_also_goes_by_itself()
    {
        using var game = new TestClient().UntilStarted();

        Assert.True(game.Complete(() => Rewards(game).ShowRewards([SampleRewards.Currencies], autoClaim: true)));

        game.Until(() => game.World.All<MissionRewardWidget>().Count == 0);
    }

    [Fact]
    public void Nothing_to_show_ends_at_once_and_holds_nobody_up()
    {
        using var game = new TestClient().UntilStarted();
        var ends = 0;

        Assert.False(game.Complete(() => Rewards(game).ShowRewards([], onComplete: () => ends++)));
        var league = new PackedReward { Type = RewardType.League };
        Assert.True(game.Complete(() => Rewards(game).ShowRewards([league], onComplete: () => ends++)));
        Assert.False(game.Complete(() => Rewards(game).ClaimRewards(new("nonsense") { OnComplete = () => ends++ })));

        Assert.Equal(2, ends);
    }

    [Fact]
    public void A_reward_that_makes_no_sense_does_not_keep_the_next_one_from_being_shown()
    {
        using var game = new TestClient().UntilStarted();
        var ends = 0;

        game.Complete(() => Rewards(game).ShowRewards([null!], onComplete: () => ends++));
        game.Expect(failure => failure.Owner == "rewards");
        Assert.Equal(1, ends);

        var shown = Show(game, [SampleRewards.Currencies], () => ends++);
        game.Until(() => game.Press<MissionRewardWidget>("claimButton"));
        game.Until(() => game.Press<MissionRewardWidget>("closeButton"));
        game.Until(() => shown.IsCompleted);
    }

    /// <summary>Its button is the lowest part of the card, and whoever presses anywhere on it means that.</summary>
    [Fact]
    public void A_prize_at_its_card_is_collected_by_a_press_anywhere_on_it()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        var place = game.World.All<GBLocalRewardPlacement>()[0].LocalPlacementId;
        game.Do(() => Rewards(game).ShowRewards([SampleRewards.Currencies], place).Forget());
        game.UntilOpen<MissionRewardWidget>();
        game.Step(60);

        var card = game.World.All<MissionRewardWidget>()[0].SceneObject.Find("won")!.GetComponent<RectTransform>()!;
        var (min, max) = (card.Rect.Min + Vector2.One, card.Rect.Max - Vector2.One);
        Assert.All([min, max, new Vector2(min.X, max.Y), new Vector2(max.X, min.Y)], corner => Assert.Equal(
            "closeButton", game.World.Screen.Hit(card.LocalToScreen(corner))?.SceneObject.GetComponentInParent<Button>()?.Name));
    }

    [Fact]
    public void A_claim_that_nobody_answers_ends_and_lets_the_player_go_on()
    {
        using var game = new TestClient().UntilStarted();
        game.Way.Delay = method => method == "claimPrizes" ? null : 0f;

        Assert.False(game.Complete(() => Rewards(game).ClaimRewards(new("any"))));
        Assert.DoesNotContain(game.World.All<TouchArea>(), area => area.Name == "underlayInputBlock");
        Assert.Equal("view_NoInternetConnection", Assert.Single(game.World.All<GBErrorUIModule>()).Name);
    }

    [Fact]
    public void A_prize_is_shown_once_and_another_player_can_have_one_by_the_same_signature()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        var prize = game.World.All<MissionStatusWidget>().First(card => card.State == MissionState.Completed).LocalRewardId;
        var ends = 0;

        Claim();
        game.CollectUntil(() => ends == 1);
        Claim();
        Assert.Equal(2, ends);
        Assert.Single(game.Way.Calls("claimPrizes"));

        game.Do(() => game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecord("session", JObject.Parse("{ 'playerId': 'another' }")));
        Claim();
        game.CollectUntil(() => ends == 3);
        Assert.Equal(2, game.Way.Calls("claimPrizes").Count());

        void Claim() => game.Do(() => Rewards(game).ClaimRewards(new(prize) { OnComplete = () => ends++ }).Forget());
    }

    [Fact]
    public void Whose_claim_is_refused_hears_of_it_and_can_go_on()
    {
        using var game = new TestClient().UntilStarted();

        Assert.False(game.Complete(() => Rewards(game).ClaimRewards(new("nonsense"))));

        game.Until(() => game.Press<GBErrorUIModule>("button"));
        game.Until(() => game.World.All<GBErrorUIModule>().Count == 0);
        Assert.True(game.Press<global::Client.Features.Lobby.GBLobbyRoot>("playButton"));
    }

    [Fact]
    public void Somebody_new_goes_by_themselves_when_they_have_been_seen()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        Assert.True(game.Complete(() => Rewards(game).ShowAthleteClaim("baller:rika")));
        Assert.Single(game.World.All<GBBallerUnlockClaim>());

        game.Until(() => game.World.All<GBBallerUnlockClaim>().Count == 0);
    }

    [Fact]
    public void While_somebody_new_is_presented_no_settings_come_between()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var settings = game.Module<ISettingsModule>();
        game.Do(() => Rewards(game).ShowAthleteClaim("baller:rika").Forget());
        game.Do(() => Rewards(game).ShowSkinClaim("baller:tilda:night-shift", "baller:tilda").Forget());
        game.Until(() => game.World.All<GBSkinClaim>().Count == 1);
        Assert.False(settings.IsButtonVisible);

        game.Until(() =>
        {
            game.Player.Tap(Key.Escape);
            return game.World.All<GBBallerUnlockClaim>().Count + game.World.All<GBSkinClaim>().Count == 0;
        });
        Assert.True(settings.IsButtonVisible);
    }

    [Fact]
    public void The_room_behind_somebody_new_makes_way_and_is_back_before_they_have_gone()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        AssertMakesWay<OpenMissionsFlow, GBMissionLobbyRoot>();
        game.Run<CloseQuestsToLobbyFlow>();
        AssertMakesWay<OpenInboxFlow, GBInboxScene>();
        game.Run<CloseInboxFlow>();
        AssertMakesWay<OpenBallersCollectionFlow, GBBallersCollectionRoot>();

        void AssertMakesWay<TFlow, TRoom>()
            where TFlow : SequenceFlow
            where TRoom : Component
        {
            game.Run<TFlow>();
            var words = Assert.Single(game.World.All<TRoom>()).SceneObject.GetComponentsInChildren<Label>().ToArray();
            Assert.Contains(words, word => IsSeen(word.SceneObject));
            game.Do(() => Rewards(game).ShowAthleteClaim("baller:rika").Forget());
            game.Until(() => !Array.Exists(words, word => IsSeen(word.SceneObject)));

            game.Until(() => game.Press<GBBallerUnlockClaim>("closeButton"));

            game.Until(() => Array.Exists(words, word => IsSeen(word.SceneObject)));
            Assert.Single(game.World.All<GBBallerUnlockClaim>());
            game.Until(() => game.World.All<GBBallerUnlockClaim>().Count == 0);
        }

        static bool IsSeen(SceneObject? part) => part is null
            || (part.IsActive
                && part.GetComponent<CanvasGroup>() is null or { Alpha: > 0f }
                && part.GetComponent<Canvas>() is null or { IsEnabled: true }
                && IsSeen(part.Parent));
    }

    private static IRewardsModule Rewards(TestClient game) => game.Module<IRewardsModule>();

    /// <summary>From the last claim, a pack leads to where its cards are used.</summary>
    private static PackedReward[] Claimed(TestClient game)
    {
        var prizes = JObject.Parse("""
            { "packs": [{
                "type": "skills-packs", "packAsset": "closed_skillz_packs", "rarity": "epic", "cta": [{ "action": "open_manage_team_scene" }],
                "shards": [{ "id": "skill:laser", "amount": 12 }, { "id": "skill:comet", "amount": 6, "isNew": true }] }] }
            """);
        game.Do(() => game.Root.Services.Get<IDataRecordsServiceSetter>().SetRecords(new Dictionary<string, JObject?> { ["prizes"] = prizes }));
        return game.Root.GetRecord<MissionPacksData>().Packs!;
    }

    private static Task<bool> Show(TestClient game, PackedReward[] packs, Action onComplete)
    {
        Task<bool> shown = null!;
        game.Do(() => shown = Rewards(game).ShowRewards(packs, onComplete: onComplete));
        return shown;
    }
}
