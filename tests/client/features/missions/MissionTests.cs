using System.Text.RegularExpressions;
using Client.Core;
using Client.Core.Records;
using Client.Features.Athletes;
using Client.Features.Ballers.Flows;
using Client.Features.Ballers.Unlock;
using Client.Features.Ballers.Views;
using Client.Features.Lobby;
using Client.Features.Missions;
using Client.Features.Missions.Ranks;
using Client.Features.Rewards;
using Client.Server;
using Newtonsoft.Json.Linq;
using Scene;
using Scene.Input;
using Scene.Layout;
using Scene.Widgets;
using Server.Tables;
using Sixaside.Samples;

namespace Tests.Client.Features.Missions;

public sealed class MissionTests
{
    [Fact]
    public void A_drill_is_claimed_once_and_the_rooms_lead_to_each_other()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        game.Until(() => !game.World.All<GBLobbyRoot>().Any());
        var done = Cards(game, MissionState.Completed);
        var claimed = Cards(game, MissionState.Claimed).Length;
        Assert.Single(Cards(game, MissionState.InProgress));

        Press(game, "claimRewardsButton");
        Press(game, "claimRewardsButton");
        game.CollectUntil(() => Cards(game, MissionState.Claimed).Length == claimed + 1);
        Assert.Equal(done.Length - 1, Cards(game, MissionState.Completed).Length);

        Press(game, "openMissionsRoomButton");
        game.Until(() => game.Module<IMissionModule>().IsQuestOpen);
        Assert.Single(game.World.All<SagaGroupedMissionsWidget>());
        Press(game, "openMissionsRoomButton");
        game.Until(() => game.Module<IMissionModule>().IsDrillzOpen);
        Press(game, "backToLobbyButton");
        game.Until(() => game.World.All<GBLobbyRoot>().Any() && !game.World.All<GBMissionLobbyRoot>().Any());
    }

    [Fact]
    public void Whoever_does_not_get_into_a_room_comes_to_the_lobby_and_leaves_nothing_behind()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenBallersCollectionFlow>();
        game.Way.Refuse("getScene", code: 1);

        game.Run<OpenQuestsFlow>();

        game.Until(() => game.World.All<GBLobbyRoot>().Any());
        game.Step(60);
        Assert.Empty(game.World.All<GBBallersCollectionRoot>());
    }

    [Fact]
    public void Without_news_a_room_takes_back_what_was_claimed_and_the_player_sees_how_near_the_next_athlete_has_come()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();

        // Only currencies would appear on the card.
        game.Way.Spoil = (method, answer) => method == "claimPrizes" ? Regex.Replace(answer, "\"packs\":.*?]", "\"packs\":[]") : answer;
        game.Way.Delay = method => method == "getScene" ? null : 0f;
        game.Do(() => game.Root.GetRecord<BallerUnlockData>().Widgets.Insert(0, SampleRewards.Tokens));
        var offers = CountOffers();

        Press(game, "claimRewardsButton");

        game.Until(() => CountOffers() == offers - 1);
        game.Until(() => game.World.All<GBBallerUnlockProgression>().Count == 1);

        int CountOffers() => game.World.All<Button>().Count(button => button.Name == "claimRewardsButton");
    }

    [Fact]
    public void The_room_is_up_to_date_before_the_player_sees_how_near_the_next_athlete_has_come()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        var done = Cards(game, MissionState.Completed).Length;
        game.Way.Delay = method =>
        {
            if (method == "getScene")
            {
                game.Root.GetRecord<BallerUnlockData>().Widgets.Insert(0, SampleRewards.Tokens);
            }

            return 1f;
        };

        Press(game, "claimRewardsButton");

        game.CollectUntil(() => game.World.All<GBBallerUnlockProgression>().Count == 1);
        Assert.Equal(done - 1, Cards(game, MissionState.Completed).Length);
    }

    [Theory]
    [InlineData(2, "Pro Drillz ")]
    [InlineData(3, "")]
    public void A_chapter_that_is_still_closed_is_one_card(int chapter, string title)
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Way.Spoil = (_, answer) => answer.Replace("\"index\":2", $"\"index\":{chapter}");

        game.Run<OpenMissionsFlow>();

        var drills = new GameTables(ShippedMatches.ContentFolder).Missions.Tracks.First(track => track.Kind == "daily").Chapters[1].Missions;
        var card = Assert.Single(game.World.All<SagaGroupedMissionsWidget>()).SceneObject;
        Assert.Equal($"{title}0/{drills.Count} Locked", string.Join(' ', card.GetComponentsInChildren<Label>().Select(label => label.Text)));
    }

    [Fact]
    public void During_a_match_each_mission_is_told_of_once()
    {
        using var game = new TestClient().UntilStarted();
        var mapper = new MissionProgressWidgetMapper(new Dictionary<string, MissionDescriptions>
        {
            ["goals"] = new(new("", ""), new("Score", "Score {0} goals"), new("", "")),
        });

        // The kick-off, and an early goal.
        Tell("a", done: 0);
        Tell("b", done: 0);
        Tell("a", done: 1);

        Assert.Equal(
            [("b", 0), ("a", 1)],
            game.World.All<MissionProgressWidget>().Select(toast => (toast.MissionId, toast.CurrentProgressionTo)));

        void Tell(string mission, int done)
        {
            var payload = JObject.Parse($$"""
                { "payload": { "type": "mission_progression", "missionType": "daily", "current": { "mission": {
                  "id": "{{mission}}", "progress": { "type": "goals", "from": 0, "to": {{done}}, "target": 4 }, "chapter": { "index": 1 } } } } }
                """).Read<ServerWidgetData>()!;
            game.Do(() => ((IModule)game.Module<IMissionModule>()).Broadcaster.Broadcast(
                new MissionProgressEvent([mapper.Map(mapper.Parse(payload)!)])));
            game.Step();
        }
    }

    [Fact]
    public void After_a_match_the_bar_of_a_mission_runs_up_and_the_next_one_takes_its_place()
    {
        var mapper = new MissionProgressWidgetMapper(new Dictionary<string, MissionDescriptions>
        {
            ["goals"] = new(new("", ""), new("Score", "Score {0} goals"), new("", "")),
        });
        var payload = JObject.Parse("""
            { "payload": { "type": "mission_progression", "missionType": "daily", "unlockAtRank": 4,
              "current": { "mission": { "progress": { "type": "goals", "from": 3, "to": 7, "target": 10 }, "chapter": { "index": 1 } } },
              "next": { "mission": { "progress": { "type": "goals", "to": 0, "target": 1 }, "chapter": { "index": 1 } } } } }
            """).Read<ServerWidgetData>()!;
        var world = new World();
        var widget = world.Views.Create<MissionProgressionMatchEnd>("missions/mission_progression");
        var isComplete = false;
        widget.SetOnComplete(() => isComplete = true);
        widget.Populate(mapper.Map(mapper.Parse(payload)!));

        var told = new List<string>();
        for (var step = 0; step < 600 && !isComplete; step++)
        {
            told.Add(Text("currentMissionDescriptionLabel"));
            world.Step();
        }

        Assert.True(isComplete);
        Assert.Equal(["3/10", "4/10", "5/10", "6/10", "7/10"], told.Distinct().Select(text => text.Replace("Score 10 goals ", "")));
        Assert.Equal("Score 0/1", Text("nextMissionDescriptionLabel"));
        world.Step();
        world.Step();
        Assert.True(widget.SceneObject.Find("next")!.IsActiveInHierarchy);
        widget.SetLocked();
        Assert.True(widget.SceneObject.Find("locked")!.IsActiveInHierarchy);
        Assert.Equal("UNLOCK <color=#FFDC1E>RANK 4</color>", Text("lockedStateLabel"));

        string Text(string label) => widget.SceneObject.Find(label)!.GetComponent<Label>()!.Text;
    }

    [Theory]
    [InlineData(2, 5, "completed", "Claim rwds", "EndsInTextActive")]
    [InlineData(0, 5, "claimed", "4/5 complete", "EndsInTextActive")]
    [InlineData(0, 3, "in_progress", "Win 1 match", "ProgressBarActive")]
    public void A_door_tells_what_waits_behind_it(int readyToClaim, int current, string status, string description, string flag)
    {
        var descriptions = new Dictionary<string, MissionDescriptions>
        {
            ["win_matches"] = new(new("Win {0} match", "Win {0} matches"), new("", ""), new("", "")),
        };
        var saga = new { endsAt = DateTime.UnixEpoch, chapter = new { index = 1 } };
        var room = JObject.FromObject(new
        {
            payload = new
            {
                type = "daily_missions_room",
                saga,
                readyToClaim,
                progress = new { current, total = 5, completed = 4 },
                inProgress = new { missionType = "win_matches", saga, status, attempt = new { progress = 0, target = 1 } },
            },
        });

        var door = new MissionRoomWidgetMapper(descriptions).Map(room.ToObject<ServerWidgetData>()!);

        Assert.Equal(description, door.GetFieldData<string>("MissionDescription"));
        Assert.True(door.GetFieldData<bool>(flag));
    }

    [Fact]
    public void When_a_room_and_the_one_next_door_end_together_the_next_round_stands_there_once()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var soon = game.World.Clock.GetUtcNow().UtcDateTime.AddSeconds(10);
        game.Way.Spoil = (_, answer) =>
        {
            if (!answer.Contains("quest_missions_status") || game.World.Clock.GetUtcNow().UtcDateTime >= soon)
            {
                return answer;
            }

            var scene = JObject.Parse(answer);
            foreach (var door in scene.SelectTokens("$..widgets[?(@.payload.type == 'quest_missions_status')].payload.saga").ToList())
            {
                door["endsAt"] = soon;
            }

            scene.SelectToken("$..missionsBar.saga")!["endsAt"] = soon.AddMilliseconds(-1);
            return scene.ToString();
        };
        game.Run<OpenMissionsFlow>();
        Assert.Equal(soon, TimeOf(game.World.All<QuestRoomWidget>().Single()));

        game.Until(() => game.World.All<QuestRoomWidget>() is [var door, ..] && TimeOf(door) > soon);
        game.Step(60);
        Assert.Single(game.World.All<QuestRoomWidget>());

        static DateTime TimeOf(QuestRoomWidget door) => door.Data!.GetFieldData<DateTime>("TimeLeft");
    }

    [Fact]
    public void Whoever_can_be_won_is_shown_as_they_join()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        const string Keeper = """
            "packs":[{"type":"athlete","athlete":{"id":"baller:ida","templateId":"baller:ida","skillz":{"rare":1}}}]
            """;
        game.Way.Spoil = (_, answer) => Regex.Replace(answer, "\"packs\":\\[[^\\]]*\\]", Keeper);

        game.Run<OpenMissionsFlow>();

        var door = Assert.Single(game.World.All<QuestRoomWidget>()).SceneObject;
        var level = game.Root.GetRecord<AthletesProviderData>().NewcomersLevel;
        Assert.True(level > 1);
        Assert.Contains(door.GetComponentsInChildren<Label>(), label => label.Text == $"Goalie LVL {level}");
        Assert.Single(door.GetComponentsInChildren<SkillCardPreview>());
    }

    [Fact]
    public void What_the_drills_of_yesterday_have_left_is_claimed_there_one_after_the_other()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();

        game.Run<OpenMissionsFlow>();
        game.CollectUntil(() => Waiting() > 1);
        for (var left = Waiting(); left > 0; left--)
        {
            game.CollectUntil(() => Waiting() == left);
            Assert.True(game.Press<ClaimMissionWidget>());
        }

        game.CollectUntil(() => game.World.All<MissionStatusWidget>().Count > 0 && game.World.All<ClaimMissionWidget>().Count == 0);

        int Waiting() => game.World.All<ClaimMissionWidget>() is [{ Payload.Claims.Length: var waiting }] ? waiting : 0;
    }

    [Fact]
    public void When_the_day_of_the_drills_is_over_the_next_ones_take_their_place_at_once()
    {
        using var before = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        before.Run<OpenMissionsFlow>();
        var end = End(before);
        before.Kill();

        using var game = new TestClient(before.DataFolder, firstMoment: new DateTimeOffset(end, TimeSpan.Zero).AddSeconds(-30)).UntilStarted();
        game.Run<OpenMissionsFlow>();
        Assert.Equal(end, End(game));
        var cards = game.World.All<MissionStatusWidget>().ToArray();
        game.Until(() =>
        {
            Assert.NotEmpty(game.World.All<MissionStatusWidget>());
            return !game.World.All<MissionStatusWidget>().Intersect(cards).Any();
        });
        Assert.True(End(game) > end);
        game.Step(2);
        var first = Assert.Single(Cards(game, MissionState.InProgress)).SceneObject;
        var place = first.GetComponent<RectTransform>()!;
        Assert.True(game.World.Screen.Touches(first, place.LocalToScreen(place.Rect.Center)), "What is to be done now is out of sight.");

        static DateTime End(TestClient game) => game.Root.GetRecord<MissionData>().Components!.TopBar!.Saga.EndsAt;
    }

    [Fact]
    public void News_of_the_drills_that_come_late_do_not_fill_the_quests()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        var seconds = 1.5f;
        game.Way.Delay = method =>
        {
            var delay = method == "getScene" ? seconds : 0f;
            seconds = 0f;
            return delay;
        };
        game.Do(((IMissionModuleInternal)game.Module<IMissionModule>()).OnTimeOver);
        Assert.True(game.IsFree);

        game.Run<OpenQuestsFlow>();
        game.Step(180);

        Assert.Single(game.World.All<MissionRoomWidget>());
        Assert.Equal("quest", game.Root.GetRecord<MissionData>().Components!.TopBar!.MissionType);
    }

    [Fact]
    public void Whoever_has_no_quests_yet_is_led_to_the_ranks_that_open_them()
    {
        using var game = new TestClient(player: SamplePlayer.New).UntilStarted();
        game.Run<OpenMissionsFlow>();
        Press(game, "openSceneButton");
        game.Until(() => game.World.All<GBRankRoomRoot>().Count == 1 && game.World.All<GBMissionLobbyRoot>().Count == 0);
    }

    [Fact]
    public void By_keys_one_prize_after_the_other_is_claimed_and_the_focus_stays_in_sight()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenMissionsFlow>();
        for (var waiting = Cards(game, MissionState.Completed).Length; waiting > 0; waiting--)
        {
            game.Until(() =>
            {
                // The row shows the drill under way. Among many, the prizes lie further left.
                if (game.World.Input.Focus.Current is FocusStop)
                {
                    game.Player.Tap(Key.A);
                    game.Step(30);
                }

                return game.World.Input.Focus.Current is Button { Name: "claimRewardsButtonFullWidget", IsUsable: true };
            });
            game.Step(30);
            game.Player.Tap(Key.Enter);
            game.CollectUntil(() => Cards(game, MissionState.Completed).Length < waiting);
        }

        game.Until(() => game.World.Input.Focus.Current is FocusStop);
        var focus = ((FocusStop)game.World.Input.Focus.Current!).SceneObject;
        var rect = focus.GetComponent<RectTransform>()!;
        Assert.True(game.World.Screen.Touches(focus, rect.LocalToScreen(rect.Rect.Center)));
    }

    private static MissionStatusWidget[] Cards(TestClient game, MissionState state) =>
        [.. game.World.All<MissionStatusWidget>().Where(card => card.State == state)];

    private static void Press(TestClient game, string button) => game.Do(() =>
        game.World.All<Button>().First(found => found.Name == button && found.IsUsable).OnPointerClick(new PointerEvent(0)));
}
