using Server.Tables;

namespace Server.Players;

/// <summary>Where a player stands on the ladder.</summary>
public sealed record Standing
{
    public int Rank { get; set; } = 1;

    public int Points { get; set; }

    public DateTime SeasonStartedAt { get; set; }

    public DateTime SeasonEndsAt { get; set; }

    /// <summary>Whether the points will outlast the season.</summary>
    public bool IsSecured(RankTable ranks) => Points >= ranks.PointsToSave(Rank);

    /// <summary>Starts a new season when the old one is over. A rank is never lost, or what it has unlocked would be too.</summary>
    public void Turn(RankTable ranks, DateTime now)
    {
        if (!Calendar.IsOver(SeasonEndsAt, TimeSpan.FromDays(ranks.SeasonDays), now))
        {
            return;
        }

        Points = IsSecured(ranks) ? Points : 0;
        SeasonStartedAt = now;
        SeasonEndsAt = now.AddDays(ranks.SeasonDays);
    }
}
