namespace Server.Players;

public sealed class SeasonProgress
{
    public required int Number { get; init; }

    /// <summary>League points won in this season.</summary>
    public int Points { get; set; }

    /// <summary>Collected levels; those behind the last level are bonuses.</summary>
    public HashSet<int> Claimed { get; set; } = [];

    /// <summary>Bought for this season.</summary>
    public bool HasSuperPass { get; set; }

    /// <summary>Levels of which the premium prize is collected.</summary>
    public HashSet<int> ClaimedPremium { get; set; } = [];
}
