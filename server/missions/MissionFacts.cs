namespace Server.Missions;

/// <summary>What a report of a match holds for missions.</summary>
public sealed record MissionFacts
{
    public const string PointsType = "win_league_points";

    public int Shots { get; init; }

    public int Goals { get; init; }

    /// <summary>Of the whole match so far.</summary>
    public int GoalsInMatch { get; init; }

    public bool IsFinished { get; init; }

    /// <summary>Goals ahead at the end; 0 or less is no win.</summary>
    public int Lead { get; init; }

    public bool IsCleanSheet { get; init; }

    public int LeaguePoints { get; init; }

    /// <summary>The new progress of a mission of this type.</summary>
    public int Apply(string type, int progress) => type switch
    {
        "shoot_on_goal" => progress + Shots,
        "score_goals" => progress + Goals,
        "score_in_one_match" => Math.Max(progress, GoalsInMatch),
        "play_matches" => progress + (IsFinished ? 1 : 0),
        "win_matches" => progress + (IsFinished && Lead > 0 ? 1 : 0),
        "keep_clean_sheet" => progress + (IsFinished && Lead > 0 && IsCleanSheet ? 1 : 0),
        "win_by" => IsFinished ? Math.Max(progress, Lead) : progress,
        _ => throw new InvalidDataException($"missions.json: nothing counts \"{type}\"."),
    };
}
