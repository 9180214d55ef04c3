using Client.Features.Lobby;
using Client.Features.Missions;
using Client.Features.Rewards.Shop;
using Client.Features.Season;
using Client.Ui.Screens.Errors;
using Sixaside.Samples;

namespace Tests.Client.Features;

/// <summary>What lasts a day, a week or a season makes way for the next one while the player looks at it.</summary>
public sealed class ClockTests
{
    private static readonly Dictionary<string, (Action<TestClient> Open, Func<TestClient, DateTime> GetEnd)> Rooms = new()
    {
        ["lobby"] = (_ => { }, game => game.Root.GetRecord<LobbyComponentData>().GetComponentData<TournamentIconComponentData>()!.EndAt),
        ["drills"] = (game => game.Run<OpenMissionsFlow>(), EndOfMissions),
        ["quests"] = (game => game.Run<OpenQuestsFlow>(), EndOfMissions),
        ["season"] = (game => game.Run<OpenSeasonPassFlow>(), game => game.Root.GetRecord<SeasonPassData>().SeasonData!.Details.EndsAt),
        ["shop"] = (
            game => game.Run<OpenShopFromLobbyFlow>("test"),
            game => game.Root.GetRecord<ShopData>().ParsedWidgets.Max(offer => offer.EndsAt)),
    };

    public static TheoryData<string, bool> Troubles => [.. from room in Rooms.Keys from isSilent in new[] { true, false } select (room, isSilent)];

    [Theory]
    [MemberData(nameof(Troubles))]
    public void What_comes_next_is_asked_for_each_minute_until_a_silent_or_late_server_tells_it(string room, bool isSilent)
    {
        var (open, getEnd) = Rooms[room];
        using var before = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        open(before);
        var end = getEnd(before);
        before.Kill();

        using var game = new TestClient(
            before.DataFolder,
            serverOptions: options => options with { Clock = new LateClock(options.Clock, TimeSpan.FromSeconds(isSilent ? 0 : 5)) },
            firstMoment: new DateTimeOffset(end, TimeSpan.Zero).AddSeconds(-20)).UntilStarted();
        open(game);
        Assert.Equal(end, getEnd(game));
        var asked = game.Way.Calls("getScene").Count();
        game.Way.Delay = _ => isSilent && SecondsOver() is > -1 and < 30 ? null : 0f;

        var locked = 0;
        game.Until(() =>
        {
            // Nobody has pressed anything.
            Assert.Empty(game.World.All<GBErrorUIModule>());
            locked += game.IsFree ? 0 : 1;
            return getEnd(game) > end;
        });

        Assert.InRange(locked, 0, 30);
        Assert.InRange(SecondsOver(), 59, 70);
        Assert.Equal(isSilent ? 1 : 2, game.Way.Calls("getScene").Count() - asked);

        double SecondsOver() => (game.World.Clock.GetUtcNow().UtcDateTime - end).TotalSeconds;
    }

    private static DateTime EndOfMissions(TestClient game) => game.Root.GetRecord<MissionData>().Components!.TopBar!.Saga.EndsAt;
}
