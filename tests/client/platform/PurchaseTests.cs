using Bench;
using Client.Core;
using Client.Features.Rewards;
using Client.Features.Rewards.Purchasing;
using Client.Features.Season.Inbox;
using Client.Platform;
using Client.Server;
using Client.Server.Payloads;
using Client.Server.Session;
using Newtonsoft.Json.Linq;
using Server;
using Sixaside.Samples;

namespace Tests.Client.Platform;

public sealed class PurchaseTests
{
    private const string Product = "gems-xs";
    private const int GemsInIt = 80;
    private const string OpenPurchases = "play_money_store_open_purchases";

    /// <summary>
    /// A player wants some gems once, and game and server end at a moment of the purchase. Each step that leaves another trace (a call, a
    /// window, a line on the disk) is such a moment. Whoever finds nothing at the next start buys again.
    /// </summary>
    [Fact]
    public void Whenever_the_program_ends_gems_are_paid_for_once_and_come_once()
    {
        var isOver = false;
        for (var moment = 0; !isOver; moment++)
        {
            using var game = new TestClient().UntilStarted();
            var gems = Gems(game);
            var payments = 0;
            isOver = BuyInShop(game, ref payments, moment);
            game.Kill();

            using var next = new TestClient(game.DataFolder).UntilStarted();
            if (Gems(next) == gems)
            {
                BuyInShop(next, ref payments);
            }

            Assert.Equal((gems + GemsInIt, 1), (Gems(next), payments));
            Assert.True(!isOver || moment >= 5, $"A purchase has more than {moment} moments.");
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void What_is_paid_for_waits_for_its_player_while_somebody_else_buys_the_same_on_that_computer(bool isPlayerNoted)
    {
        using var game = new TestClient(serverOptions: WithManyPlayers).UntilStarted();
        var gems = Gems(game);
        game.Do(() => BuyInShop(game).Forget());
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Kill();

        if (!isPlayerNoted)
        {
            ForgetPlayer(new Preferences(game.DataFolder, game.World.Failures));
        }

        var login = ChangeLogin(game, login: "");
        using var other = new TestClient(game.DataFolder, serverOptions: WithManyPlayers).UntilStarted();
        var payments = 0;
        BuyInShop(other, ref payments);
        Assert.Equal((gems + GemsInIt, 1), (Gems(other), payments));
        other.Kill();

        ChangeLogin(game, login);
        using var next = new TestClient(game.DataFolder, serverOptions: WithManyPlayers).UntilStarted();
        Assert.Equal(gems + GemsInIt, Gems(next));
    }

    [Fact]
    public void Whoever_joins_with_a_purchase_that_was_cut_short_is_met_at_the_next_prize()
    {
        using var game = new TestClient(player: SamplePlayer.MidSeason).UntilStarted();
        game.Do(() => BuyInShop(game, "legend").Forget());
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Kill();

        using var next = new TestClient(game.DataFolder).UntilStarted();
        next.Run<OpenInboxFlow>();
        Assert.True(next.Press<GBInboxScene>("claimAllButton"));
        next.Until(() => next.Press<GBInboxAllRewardsClaim>("closeButton"));
        next.Until(() => next.World.All<GBBallerUnlockClaim>().Any());
    }

    [Theory]
    [InlineData(false, true)]
    [InlineData(true, true)]
    [InlineData(false, false)]
    [InlineData(true, false)]
    public void What_is_paid_for_and_does_not_come_is_delivered_at_the_next_try_without_another_payment(bool isRetry, bool isPlayerNoted)
    {
        var isIll = true;
        var transport = Server(() => isIll ? Answer.Refusal(-32603) : Answer.Records("""{ "purchasedItems": {} }"""));
        using var game = new TestClient(transport: transport).UntilStarted();

        var first = Buy(game, "payButton");
        Assert.Equal(PurchaseResultType.ServerError, first.Result);
        var tries = transport.Tries.Where(call => call.Method == "validatePurchase").Select(call => call.At).ToArray();
        Assert.Equal([2, 4, 8, 16], tries.Skip(1).Zip(tries, (next, last) => (int)(next - last).TotalSeconds));

        if (!isPlayerNoted)
        {
            ForgetPlayer(game.Root.Preferences);
        }

        isIll = false;
        var second = Buy(game, isRetry: isRetry);
        Assert.Equal(PurchaseResultType.Recovered, second.Result);
        Assert.NotNull(second.ValidationResponse);
        Assert.Equal(first.Payment!.TransactionId, second.Payment!.TransactionId);
        Assert.Single(transport.Calls, "createPurchase");
    }

    [Fact]
    public void A_payment_that_the_server_does_not_know_goes_to_the_support_desk()
    {
        const int Unknown = 3016;
        var answers = new Queue<Answer>([.. Enumerable.Repeat(Answer.Refusal(Unknown), 7), Answer.Records("{}")]);
        var transport = Server(answers.Dequeue);
        using var game = new TestClient(
            transport: transport,
            prepare: client => client.Settings.SupportDesk = new Uri("https://desk:p%40ss@desk.example/tickets")).UntilStarted();

        Buy(game, "payButton");
        Assert.Equal(PurchaseResultType.ServerError, Buy(game, isRetry: true).Result);
        Assert.DoesNotContain(transport.Tries, call => call.Method.Length == 0);
        Assert.Equal(PurchaseResultType.Success, Buy(game, "payButton").Result);

        var ticket = Assert.Single(transport.Tries, call => call.Method.Length == 0);
        Assert.Equal("Basic ZGVzazpwQHNz", ticket.Headers["Authorization"]);
        Assert.Equal("Purchase Reward Failed player-1", (string?)ticket.Call.SelectToken("ticket.subject"));
        Assert.Contains("playerId:player-1\n", (string?)ticket.Call.SelectToken("ticket.comment.body"));
    }

    [Fact]
    public void Nothing_is_paid_for_unless_the_player_says_so()
    {
        var transport = Server(() => Answer.Records("{}"));
        using var game = new TestClient(transport: transport, prepare: SlowComputer.Prepare).UntilStarted();
        var purchases = game.Root.Services.Get<IPurchaseService>();

        Assert.Equal(PurchaseResultType.UserCancelled, Buy(game, "cancelButton").Result);

        var (first, second) = (Task.FromResult(new PurchaseResult(default, null)), Task.FromResult(new PurchaseResult(default, null)));
        game.Do(() =>
        {
            first = purchases.Purchase(purchases.GetPurchasable("sig"));
            second = purchases.Purchase(purchases.GetPurchasable("sig"));
        });
        Assert.Equal("Can't purchase while purchasing", TestClient.WaitFor(second).Message);
        game.Until(() => game.Press<GBStorePurchase>("payButton"));
        game.Until(() => first.IsCompleted);
        Assert.Equal(PurchaseResultType.Success, TestClient.WaitFor(first).Result);
    }

    [Theory]
    [InlineData(0, PurchaseResultType.ProductUnavailable)] // no purchasing at all
    [InlineData(1, PurchaseResultType.ExistingPurchasePending)]
    [InlineData(4, PurchaseResultType.UserCancelled)]
    [InlineData(99, PurchaseResultType.Unknown)]
    public void Why_a_store_sells_nothing_is_the_purchases_result(int reason, PurchaseResultType expected)
    {
        using var game = new TestClient(
            transport: Server(() => Answer.Records("{}")),
            prepare: client => client.Modules.Replace<IStore>(new EmptyHandedStore(client) { Reason = (StoreFailureReason)reason })).UntilStarted();

        Assert.Equal(expected, Buy(game).Result);
    }

    private static GameServerOptions WithManyPlayers(GameServerOptions options) => options with { OneLocalPlayer = false };

    /// <summary>Earlier versions noted a payment without whoever has paid.</summary>
    private static void ForgetPlayer(Preferences preferences)
    {
        preferences.SetString(OpenPurchases, string.Join(' ', preferences.GetString(OpenPurchases).Split(' ')[..3]));
        preferences.Save();
    }

    /// <returns>The one before.</returns>
    private static string ChangeLogin(TestClient game, string login)
    {
        var preferences = new Preferences(game.DataFolder, game.World.Failures);
        var before = preferences.GetString(SessionData.LoginSaveKey);
        preferences.SetString(SessionData.LoginSaveKey, login);
        preferences.DeleteKey(SessionData.SoccerSaveKey);
        preferences.Save();
        return before;
    }

    private static ScriptedTransport Server(Func<Answer> validate) => new((call, _) => (string?)call["method"] switch
    {
        "createPurchase" => Answer.Records("""{ "purchase": { "id": "purchase-1" } }"""),
        "validatePurchase" => validate(),
        "" => Answer.Records("{}"),
        _ => null,
    });

    private static PurchaseResult Buy(TestClient game, string? button = null, bool isRetry = false)
    {
        var purchases = game.Root.Services.Get<IPurchaseService>();
        Task<PurchaseResult> purchase = null!;
        game.Do(() => _ = purchases.SetupPurchasing(new(new Dictionary<string, string> { ["sig"] = Product })));
        game.Do(() => purchase = isRetry
            ? purchases.TryAgainPurchase(purchases.GetPurchasable("sig"))
            : purchases.Purchase(purchases.GetPurchasable("sig")));
        if (button is not null)
        {
            game.Until(() => game.Press<GBStorePurchase>(button));
        }

        game.Until(() => purchase.IsCompleted);
        return TestClient.WaitFor(purchase);
    }

    /// <returns>Whether the purchase has ended before that many moments.</returns>
    private static bool BuyInShop(TestClient game, ref int payments, int moments = int.MaxValue)
    {
        var purchase = Task.CompletedTask;
        var calls = new CallCount();
        game.Module<IServerModule>().ReceiveRequestsStatusUpdates(calls);
        game.Do(() => purchase = BuyInShop(game));
        for (var trace = Trace(); moments > 0 && !purchase.IsCompleted;)
        {
            payments += game.Press<GBStorePurchase>("payButton") ? 1 : 0;
            game.Step();
            if (trace != (trace = Trace()))
            {
                moments--;
            }
        }

        return purchase.IsCompleted;

        (int Calls, bool IsAsked, string Open) Trace() =>
            (calls.Count, game.World.All<GBStorePurchase>().Any(), game.Root.Preferences.GetString(OpenPurchases));
    }

    private static async Task BuyInShop(TestClient game, string id = Product)
    {
        var shop = await Scene(game);
        var offer = shop.SelectToken($"$.widgets[?(@.id == '{id}')].payload")!;
        var purchases = game.Root.Services.Get<IPurchaseService>();
        var signature = (string)offer.SelectToken("cta[0].sig")!;
        var product = (string)offer.SelectToken("platformSKU.apple")!;
        await purchases.SetupPurchasing(new(new Dictionary<string, string> { [signature] = product }));
        await purchases.Purchase(purchases.GetPurchasable(signature));
    }

    private static int Gems(TestClient game) =>
        (int)game.Complete(() => Scene(game)).SelectToken("components.topBar.balance.gems.amount")!;

    private static async Task<JObject> Scene(TestClient game) =>
        (await game.Module<IServerModule>().Send(new ServerRequest(new GetScenePayloadData("gameStore")))).Data.Records!["gameStore"]!;
}
