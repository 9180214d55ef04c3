using System.Text.Json.Nodes;

namespace Sixaside.Samples;

/// <summary>A player at a game server without a client: calls what a client would call.</summary>
public class ServerPlayer(IPlayedServer server)
{
    private static readonly TimeSpan MatchLength = TimeSpan.FromMinutes(3);

    private string? _session;

    public string Id { get; private set; } = "";

    /// <summary>The match that they began last.</summary>
    public string MatchId { get; private set; } = "";

    /// <summary>As each start of the game does.</summary>
    /// <param name="device">What the server has called the device; nothing on a first start.</param>
    public void SignIn(string? device = null) => Open(LogIn(device));

    /// <returns>The token that opens a session.</returns>
    public string LogIn(string? device = null)
    {
        device ??= server.Call("generateDeviceToken", new { }).Text("device.token");
        var identifiers = new Dictionary<string, string> { ["soccer-device-id"] = device };
        return server.Call("loginWithIdentifiers2", new { identifiers }).Text("login.token");
    }

    /// <summary>Begins a session.</summary>
    public void Open(string loginToken)
    {
        var session = server.Call("createSession2", new { loginToken, version = "1.0" })["session"]!;
        (Id, _session) = (session.Text("playerId"), session.Text("token"));
    }

    public virtual JsonNode Call(string method, object? parameters = null, string? idempotencyKey = null) =>
        server.Call(method, parameters ?? new { }, _session, idempotencyKey);

    public JsonNode Scene(string scene) => Call("getScene", new { scene })[scene]!;

    public List<JsonNode> Cards(string scene) => Scene(scene).Cards();

    /// <summary>Takes the first prize that a card offers.</summary>
    public JsonNode Claim(JsonNode card) => Call("claimPrizes", new { sig = card.Signatures().First() });

    /// <summary>Pays for what a card offers, with play money.</summary>
    /// <returns>What has been delivered.</returns>
    public JsonNode Buy(JsonNode card) => Pay(card.Signatures().Single());

    /// <inheritdoc cref="Buy(JsonNode)"/>
    public JsonNode Buy(string offerId) => Pay($"purchase/{offerId}");

    /// <returns>The board, or nothing if there is no energy for such a match.</returns>
    public JsonNode? StartMatch(string bet = "easy")
    {
        var board = Call(bet == "practice" ? "initPracticeMatch" : "initMatch", new { sig = $"play/{bet}" })["match2"];
        MatchId = board.Text("id");
        return board;
    }

    public void Report(int sequence, params IEnumerable<(string Type, string Team)> events) => Call(
        "commitMatchEvents", new { matchId = MatchId, sequence, events = events.Select(item => new { type = item.Type, team = item.Team }) });

    public void LeaveMatch() => Call("terminateMatch", new { matchId = MatchId });

    public JsonNode Summary() => Call("getMatchSummary2", new { matchId = MatchId });

    /// <summary>Plays the match that has begun: reports what happens in it, one thing after the other, and then its end.</summary>
    /// <returns>The summary.</returns>
    public JsonNode Finish(IReadOnlyCollection<(string Type, string Team)> events)
    {
        var sequence = 0;
        foreach (var item in events.Append(("match_finished", "")))
        {
            server.Pass(MatchLength / (events.Count + 1));
            Report(++sequence, item);
        }

        return Summary();
    }

    /// <inheritdoc cref="Finish(IReadOnlyCollection{ValueTuple{string, string}})"/>
    public JsonNode Finish(int goals, int against) => Finish(
        [.. Enumerable.Repeat("home", goals).Concat(Enumerable.Repeat("away", against))
            .SelectMany(team => new[] { ("shot_on_goal", team), ("goal_scored", team) })]);

    private JsonNode Pay(string signature)
    {
        var purchase = Call("createPurchase", new { signature });
        return Call("validatePurchase", new { purchaseId = purchase.Text("purchase.id") });
    }
}
