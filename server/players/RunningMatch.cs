using Server.Matches;

namespace Server.Players;

/// <summary>A match between its creation and its end. The client plays it; the server hears of shots and goals.</summary>
public sealed class RunningMatch
{
    /// <summary>As the match began. The score is that of the goals since.</summary>
    public required Board Board { get; init; }

    public required Teams Teams { get; init; }

    public required string BetId { get; init; }

    public DateTime StartedAt { get; init; }

    public EnergyPrice Price { get; set; }

    /// <summary>Something has been reported of it. Until then it can be left for nothing: it may not even have begun.</summary>
    public bool IsUnderWay { get; set; }

    /// <summary>How often it was handed out since the last report: a match that cannot be played must not come for ever.</summary>
    public int TimesFetched { get; set; }

    /// <summary>For the summary, which tells what the match has moved.</summary>
    public IReadOnlyList<MissionStep> MissionsAtStart { get; set; } = [];

    public int HomeShots { get; set; }

    public int HomeGoals { get; set; }

    public int AwayGoals { get; set; }

    /// <summary>Numbers of the reports heard since the board was last handed out: a repeated one counts once.</summary>
    public HashSet<int> HeardReports { get; set; } = [];
}
