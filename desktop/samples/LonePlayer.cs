using System.Text.Json.Nodes;
using Server.Players;
using Server.Tables;

namespace Sixaside.Samples;

/// <summary>Somebody who plays by the game server's rules: they collect each reward and spend it on the first thing that it buys.</summary>
public sealed class LonePlayer
{
    private static readonly TimeSpan MatchLength = TimeSpan.FromMinutes(3);

    private readonly Manager _manager;

    public LonePlayer(LoneServer server, GameTables tables)
    {
        (Server, Tables, _manager) = (server, tables, new Manager(tables));
        server.SignIn();
        State = server.Player;
    }

    /// <summary>After each call, with the player as they were before.</summary>
    public event Action<Player>? Changed;

    public LoneServer Server { get; }

    public GameTables Tables { get; }

    /// <summary>All that they have, as the last call has left it.</summary>
    public Player State { get; private set; }

    public void Do(string method, object parameters)
    {
        var before = State;
        Server.Call(method, parameters);
        State = Server.Player;
        Changed?.Invoke(before);
    }

    /// <returns>Whether there was energy for it.</returns>
    public bool TryBegin(Bet bet)
    {
        Do(bet.IsPractice ? "initPracticeMatch" : "initMatch", new { sig = $"play/{bet.Id}" });
        return State.Match != null;
    }

    /// <summary>Plays the running match: reports what happens in it, one thing after the other, and then its end.</summary>
    /// <returns>The summary.</returns>
    public JsonNode Finish(IReadOnlyList<(string Type, string Team)> events)
    {
        var (matchId, sequence) = (State.Match!.Board.Id, 0);
        foreach (var (type, team) in events)
        {
            Server.Now += MatchLength / (events.Count + 1);
            Server.Call("commitMatchEvents", new { matchId, sequence = ++sequence, events = new[] { new { type, team } } });
        }

        Server.Now += MatchLength / (events.Count + 1);
        Do("commitMatchEvents", new { matchId, sequence = ++sequence, events = new[] { new { type = "match_finished" } } });
        return Server.Call("getMatchSummary2", new { matchId });
    }

    /// <summary>Takes what a summary, the quests and the season offer, and says how many rewards it were.</summary>
    public int Collect(JsonNode summary)
    {
        var season = Server.Scene("seasonPass")["widgets"]!;
        var levels = season[0]!["payload"]!["rewardsTrack"]!.AsArray()
            .SelectMany(level => new[] { level!["freePrizes"]!, level["premiumPrizes"]! })
            .Where(prizes => prizes["status"]!.GetValue<string>() == "unclaimed");
        var quests = Server.Scene("questMissions")["widgets"]!.AsArray()
            .Where(quest => quest!["payload"]!["status"]?.GetValue<string>() == "completed");
        List<string> claims =
        [
            .. quests.SelectMany(quest => Signatures(quest, "claim_prizes")),
            .. Signatures(summary, "claim_prizes"),
            .. Signatures(summary, "claim_prizes_in_match_summary_scene"),
            .. levels.SelectMany(prizes => Signatures(prizes, "claim-season").Concat(Signatures(prizes, "claim-season-premium"))),
            .. Signatures(season[1], "claim-season"),
        ];
        claims.ForEach(sig => Do("claimPrizes", new { sig }));
        return claims.Count;
    }

    /// <summary>Pays for an offer of the shop, with play money.</summary>
    public void Buy(string offerId)
    {
        var purchase = Server.Call("createPurchase", new { signature = $"purchase/{offerId}" })["purchase"]!;
        Do("validatePurchase", new { purchaseId = purchase["id"]!.GetValue<string>() });
    }

    /// <summary>Makes the team better as long as that can be paid, and says how many levels it were.</summary>
    public int Spend()
    {
        var upgrades = 0;
        while (_manager.Next(State) is var (method, sig))
        {
            Do(method, new { sig });
            upgrades += method.StartsWith("upgrade", StringComparison.Ordinal) ? 1 : 0;
        }

        return upgrades;
    }

    /// <summary>What an answer offers of one kind, wherever it stands.</summary>
    public static IEnumerable<string> Signatures(JsonNode? node, string action) => node switch
    {
        JsonObject one when one["action"]?.GetValue<string>() == action => [one["sig"]!.GetValue<string>()],
        JsonObject other => other.SelectMany(member => Signatures(member.Value, action)),
        JsonArray array => array.SelectMany(item => Signatures(item, action)),
        _ => [],
    };
}
