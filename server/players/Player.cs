using Server.Rpc;
using Server.Tables;

namespace Server.Players;

/// <summary>Everything that the server knows about one player. Scenes and records are all made from it, so they always agree.</summary>
public sealed class Player
{
    public required string Id { get; init; }

    public required DateTime JoinedAt { get; init; }

    public string Nickname { get; set; } = "";

    /// <summary>How the client wrote the flag down.</summary>
    public string Flag { get; set; } = "";

    public string Email { get; set; } = "";

    /// <summary>Accepted documents with their versions.</summary>
    public Dictionary<string, string> Consents { get; init; } = [];

    public Wallet Wallet { get; init; } = new();

    public List<OwnedAthlete> Athletes { get; init; } = [];

    /// <summary>Ids of owned athletes in the order of <see cref="LineUpPosition.All"/>.</summary>
    public List<string> LineUp { get; init; } = [];

    public RunningMatch? Match { get; set; }

    public int MatchesPlayed { get; set; }

    public OwnedAthlete Athlete(string id) => Athletes.Find(athlete => athlete.Id == id) ?? throw RpcException.OutdatedSignature();

    public OwnedAthlete AddAthlete(Athlete athlete, DateTime now)
    {
        var owned = new OwnedAthlete { Id = Guid.NewGuid().ToString("N"), TemplateId = athlete.Id, CreatedAt = now, Skills = { [athlete.Skills[0]] = 1 } };
        Athletes.Add(owned);
        return owned;
    }
}
