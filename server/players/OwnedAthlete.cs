namespace Server.Players;

public sealed class OwnedAthlete
{
    /// <summary>Tells this player's athletes apart; never the same as the id in the table.</summary>
    public required string Id { get; init; }

    public required string TemplateId { get; init; }

    public required DateTime CreatedAt { get; init; }

    public int Level { get; set; } = 1;

    /// <summary>Empty for the athlete's own look.</summary>
    public string SkinId { get; set; } = "";

    /// <summary>Levels of the skills that the athlete has learnt.</summary>
    public Dictionary<string, int> Skills { get; set; } = [];
}
