using Client.Features.Lobby;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Season;
using Client.Features.Season.Inbox;
using Client.Features.Season.Tournament;
using Client.Features.Summary;
using Scene.Objects;
using Scene.Widgets;
using Sixaside.Samples;

namespace Tests.Client;

/// <summary>The last week of a season, with a cup of its own, for somebody who closes the game in between.</summary>
public sealed class LastWeekTests : IDisposable
{
    private static readonly DateTimeOffset Monday = new(2026, 1, 19, 8, 0, 0, TimeSpan.Zero);
    private static readonly DateTimeOffset End = new(2026, 1, 26, 0, 0, 0, TimeSpan.Zero);

    private readonly TestClient _monday = new TestClient(player: SamplePlayer.MidSeason, firstMoment: Monday).UntilStarted();
    private TestClient? _sunday;
    private TestClient? _later;

    [Fact]
    public void Each_prize_of_a_cup_and_a_season_comes_once_and_late_ones_wait_in_the_inbox()
    {
        BuySuperPass(_monday);
        for (var match = 0; match < 3; match++)
        {
            Win(_monday);
        }

        Assert.True(PlaceInCup(_monday) is > 0 and <= 15);
        _monday.Kill();

        _sunday = new TestClient(_monday.DataFolder, firstMoment: End.AddSeconds(-30)).UntilStarted();
        var early = CountMessages(_sunday);
        Assert.True(_sunday.World.Clock.GetUtcNow() < End);
        _sunday.Run<OpenSeasonPassFlow>();
        var left = Prizes(_sunday, "unclaimed").Length;
        Assert.True(left > 2, $"{left} prizes are too few for this test.");
        _sunday.Until(() => _sunday.World.Clock.GetUtcNow() >= End);
        Back<GBSeasonPassModule>(_sunday);

        // What was there before the end, what the season has left, and the prize of the cup.
        Assert.Equal(early + left + 1, CountMessages(_sunday));
        Assert.True(_sunday.Press<TournamentLobbyPlaceholder>());
        _sunday.Until(() => _sunday.World.All<GBInboxScene>().Count == 1);
        Assert.Single(_sunday.World.All<InboxTournamentWidget>());
        var (gems, stars) = Balance(_sunday);
        var expected = (gems + Waiting(_sunday, CurrencyType.Gem), stars + Waiting(_sunday, CurrencyType.AthleteXP));
        _sunday.Until(() => _sunday.Press<GBInboxScene>("claimAllButton"));
        _sunday.Until(() => _sunday.Press<GBInboxAllRewardsClaim>("closeButton"));
        _sunday.Kill();

        _later = new TestClient(_monday.DataFolder, firstMoment: End.AddHours(1)).UntilStarted();
        Assert.Equal(0, CountMessages(_later));
        _later.Run<OpenInboxFlow>();
        Assert.Equal(expected, Balance(_later));
    }

    public void Dispose()
    {
        _later?.Dispose();
        _sunday?.Dispose();
        _monday.Dispose();
    }

    private static void BuySuperPass(TestClient game)
    {
        game.Run<OpenSeasonPassFlow>();
        var locked = Prizes(game, "premiumLocked");
        Assert.NotEmpty(locked);
        Assert.True(game.Press<GBSeasonPassModule>("purchaseButton"));
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => Prizes(game, "premiumLocked").Length == 0);
        Assert.False(game.Press<GBSeasonPassModule>("purchaseButton"));

        Assert.True(game.Press(locked[0]));
        game.CollectUntil(() => StateOf(locked[0]) == "claimed");
        Back<GBSeasonPassModule>(game);
    }

    private static void Win(TestClient game)
    {
        game.Complete(() => SampleMatch.End(game.Root, homeGoals: 4, awayGoals: 0));
        game.Until(() => game.Press<GBMatchSummaryScreen>("backToLobbyButton"));
        game.Until(() => game.Module<ILobbyModule>().IsInLobby && game.World.All<GBMatchSummaryScreen>().Count == 0);
    }

    private static int PlaceInCup(TestClient game)
    {
        game.Run<OpenTournamentFromLobbyFlow>();
        var own = game.Root.GetRecord<TournamentData>().LeaderboardData!.Leaderboard.Single(entry => entry.IsPlayer == true);
        Back<GBTournamentUIRoot>(game);
        return own.Points > 0 ? own.Place : 0;
    }

    private static int CountMessages(TestClient game)
    {
        game.Run<OpenInboxFlow>();
        var count = game.World.All<BaseInboxClaimableWidget>().Count;
        Back<GBInboxScene>(game);
        return count;
    }

    private static GBSeasonPassReward[] Prizes(TestClient game, string state) =>
        [.. game.World.All<GBSeasonPassReward>().Where(prize => StateOf(prize) == state)];

    private static string? StateOf(GBSeasonPassReward prize) => prize.SceneObject.GetComponent<States>()!.Current;

    private static (int Gems, int Stars) Balance(TestClient game)
    {
        var balance = game.Root.GetRecord<InboxComponentData>().GetComponentData<InboxTopBarData>()!.Inventory;
        return (balance.Gems!.Amount, balance.Stars!.Amount);
    }

    /// <summary>How much of a currency lies in the inbox.</summary>
    private static int Waiting(TestClient game, CurrencyType currency) => game.Root.GetRecord<InboxData>().Widgets
        .SelectMany(message => message.Payload.SelectToken("payload.packs")!.ToObject<PackedReward[]>()!)
        .Sum(pack => (int)(pack.GetCurrency(currency)?.Amount ?? 0f));

    private static void Back<TScreen>(TestClient game)
        where TScreen : Component
    {
        game.Until(() => game.Press<TScreen>("backButton"));
        game.Until(() => game.Module<ILobbyModule>().IsInLobby && game.World.All<TScreen>().Count == 0);
    }
}
