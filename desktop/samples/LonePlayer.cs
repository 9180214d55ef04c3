using System.Text.Json.Nodes;
using Server.Players;
using Server.Tables;

namespace Sixaside.Samples;

/// <summary>A player without a client, who collects each reward and spends it on the first thing that it buys.</summary>
public sealed class LonePlayer : ServerPlayer
{
    private readonly Manager _manager;
    private Player? _state;

    public LonePlayer(LoneServer server, GameTables tables)
        : base(server)
    {
        (Server, Tables, _manager) = (server, tables, new Manager(tables));
        SignIn();
    }

    /// <summary>After each call, with the player as they were before.</summary>
    public event Action<Player>? Changed;

    public LoneServer Server { get; }

    public GameTables Tables { get; }

    /// <summary>All that they have, as the last call has left it.</summary>
    public Player State => _state ??= Server.Player;

    public override JsonNode Call(string method, object? parameters = null, string? idempotencyKey = null)
    {
        var before = Changed is null ? null : State;
        var answer = base.Call(method, parameters, idempotencyKey);
        _state = null;
        Changed?.Invoke(before!);
        return answer;
    }

    /// <returns>Whether there was energy for it.</returns>
    public bool TryBegin(Bet bet) => StartMatch(bet.Id) is not null;

    /// <summary>Takes what a summary, the quests and the season offer, and says how many rewards it were.</summary>
    public int Collect(JsonNode summary)
    {
        var season = Scene("seasonPass");
        var levels = season.List("widgets.0.payload.rewardsTrack").SelectMany(level => new[] { level["freePrizes"], level["premiumPrizes"] })
            .Where(prizes => prizes.Text("status") == "unclaimed");
        List<string> claims =
        [
            .. Cards("questMissions").Where(quest => quest.Text("status") == "completed").SelectMany(quest => quest.Signatures("claim_prizes")),
            .. summary.Signatures("claim_prizes"),
            .. summary.Signatures("claim_prizes_in_match_summary_scene"),
            .. levels.SelectMany(prizes => prizes.Signatures("claim-season").Concat(prizes.Signatures("claim-season-premium"))),
            .. season.At("widgets.1").Signatures("claim-season"),
        ];
        claims.ForEach(sig => Call("claimPrizes", new { sig }));
        return claims.Count;
    }

    /// <summary>Makes the team better as long as that can be paid, and says how many levels it were.</summary>
    public int Spend()
    {
        var upgrades = 0;
        while (_manager.Next(State) is var (method, sig))
        {
            Call(method, new { sig });
            upgrades += method.StartsWith("upgrade", StringComparison.Ordinal) ? 1 : 0;
        }

        return upgrades;
    }
}
