using Bench;
using Client.Features.Lobby;
using Client.Features.Lobby.Settings;
using Client.Features.Missions;
using Client.Features.Rewards.Shop;
using Client.Features.Season.Inbox;
using Client.Ui.Screens;
using Newtonsoft.Json.Linq;
using Scene.Input;
using Scene.Objects;
using Sixaside.Samples;

namespace Tests.Client.Features.Lobby;

public sealed class SettingsTests
{
    [Fact]
    public void Two_presses_on_the_gear_open_the_settings_once()
    {
        using var game = new TestClient(prepare: SlowComputer.Prepare).UntilStarted();
        game.UntilOpen<GBSettingsButton>();
        game.Player.DoubleClick(game.World.All<GBSettingsButton>()[0]);
        game.Step(60);
        Assert.Single(game.World.All<GBSettingsScreen>());
        Assert.True(AreOpen(game));
    }

    [Fact]
    public void The_settings_lead_from_any_screen_to_the_rooms_and_the_way_back_ends_in_the_lobby()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<OpenShopFromLobbyFlow>("test");
        game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
        game.Until(() => game.Press<GBSettingsScreen>("inboxButton"));
        game.Until(() => game.World.All<GBInboxScene>().Count == 1 && game.World.All<GBLobbyShop>().Count == 0);
        game.Until(() => !AreOpen(game));

        // There already: the settings only make room.
        game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
        game.Until(() => game.Press<GBSettingsScreen>("inboxButton"));
        game.Until(() => !AreOpen(game));
        Assert.Single(game.World.All<GBInboxScene>());

        var missions = game.Module<IMissionModule>();
        foreach (var (button, isOpen) in new[] { ("drillzButton", (Func<bool>)(() => missions.IsDrillzOpen)), ("questsButton", () => missions.IsQuestOpen) })
        {
            game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
            game.Until(() => game.Press<GBSettingsScreen>(button));
            game.Until(() => game.World.All<GBMissionLobbyRoot>().Count == 1 && isOpen());
            game.Until(() => game.World.All<GBInboxScene>().Count == 0 && !AreOpen(game));
        }

        game.Until(() => game.Press<GBMissionLobbyRoot>("backToLobbyButton"));
        game.Until(() => game.World.All<GBLobbyRoot>().Count == 1 && game.World.All<GBMissionLobbyRoot>().Count == 0);
    }

    [Fact]
    public void Where_the_settings_are_not_allowed_no_screen_shows_the_way_to_them()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var settings = game.Module<ISettingsModule>();

        game.Do(() => settings.AllowButtonToShow(canShow: false));
        game.Do(() => settings.SetSettingsButtonVisibility(isVisible: true));
        Assert.False(IsSeen());

        game.Do(() => settings.AllowButtonToShow(canShow: true));
        Assert.True(IsSeen());

        bool IsSeen() => game.World.All<GBSettingsButton>().Count == 1;
    }

    [Fact]
    public void Every_room_but_the_road_of_ranks_leads_to_the_settings()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        var lobby = game.Module<ILobbyModule>();
        var rooms = Enum.GetValues<LobbyButtons>().Except([LobbyButtons.Play, LobbyButtons.Register]).ToList();
        Assert.NotEmpty(rooms);
        foreach (var room in rooms)
        {
            game.Until(() => lobby.IsInLobby && IsThere());
            Assert.True(IsSeen(), "in the lobby");
            game.Do(() => ((ILobbyModuleInternal)lobby).OnButtonClicked(room));
            game.Until(() => !lobby.IsInLobby && IsThere());
            Assert.True(IsSeen() == (room != LobbyButtons.RankRoom), $"{room}");

            game.Step(30);
            game.Player.Tap(Key.Escape);
        }

        bool IsThere() => game.IsFree;

        bool IsSeen() => game.World.All<GBSettingsButton>().Count == 1;
    }

    [Fact]
    public void Before_another_screen_comes_all_that_stand_there_go()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Run<CloseAllScreensFlow>();
        game.Step(60);
        var always = Screens();

        // The road of ranks only leads back to the lobby.
        foreach (var room in Enum.GetValues<LobbyButtons>().Except([LobbyButtons.Play, LobbyButtons.Register, LobbyButtons.RankRoom]))
        {
            game.Run<BackToLobbyFlow>();
            game.Do(() => ((ILobbyModuleInternal)game.Module<ILobbyModule>()).OnButtonClicked(room));
            game.Until(() => !game.Module<ILobbyModule>().IsInLobby && game.IsFree);
            CloseAll();
        }

        game.Complete(() => SampleMatch.End(game.Root, 3, 1));
        CloseAll();

        void CloseAll()
        {
            Assert.NotEqual(always, Screens());
            game.Run<CloseAllScreensFlow>();
            game.Step(60);
            Assert.Equal(always, Screens());
        }

        List<string> Screens() => [.. game.World.All<Component>().Select(part => part.GetType()).Where(type => IsScreen(type)).Select(type => type.Name).Order()];

        static bool IsScreen(Type type) =>
            type.BaseType is { } parent && ((parent.IsGenericType && parent.GetGenericTypeDefinition() == typeof(GBScreen<>)) || IsScreen(parent));
    }

    [Theory]
    [InlineData("inboxIcon drillzIcon questIcon userIdentity settingsIcon", "inboxIcon drillzIcon questIcon userIdentity settingsIcon")]
    [InlineData("settingsIcon userIdentity drillzIcon inboxIcon", "inboxIcon drillzIcon userIdentity settingsIcon")]
    [InlineData("inboxIcon shopIcon", "inboxIcon")]
    public void The_settings_know_their_rooms_in_the_order_of_the_menu(string told, string expected)
    {
        var bar = new JObject(told.Split(' ').Select(icon => new JProperty(icon, new JObject(new JProperty("type", icon)))));
        Assert.Equal(expected, string.Join(' ', new SettingsComponentParser().Parse(bar).Components.Select(component => component.Type)));
    }

    [Fact]
    public void After_a_match_the_settings_are_there_as_before()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Complete(() => SampleMatch.End(game.Root, 3, 1));
        game.Run<BackToLobbyFlow>();
        game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
        game.Until(() => game.Press<GBSettingsScreen>("openSectionButton"));
    }

    [Fact]
    public void A_closed_room_says_when_it_opens_for_as_long_as_somebody_asks()
    {
        using var game = new TestClient().UntilStarted();
        game.Until(() => game.Press<GBSettingsScreen>("showSettingsButton"));
        game.Until(() => game.Press<GBSettingsScreen>("questsButton"));
        var hint = game.World.All<GBSettingsScreen>()[0].SceneObject.Find("questsButton")!
            .Find("unlockAtContainer")!;

        game.Step(90);
        Assert.True(game.Press<GBSettingsScreen>("questsButton"));
        game.Step(75);
        Assert.True(hint.IsActive);
        game.Step(45);
        Assert.False(hint.IsActive);
    }

    private static bool AreOpen(TestClient game) => game.World.All<SceneButtonComponentPlaceholder>().Count > 0;
}
