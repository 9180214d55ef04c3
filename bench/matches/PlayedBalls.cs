using Engine.Board;

namespace Bench.Matches;

public enum ShotResult
{
    /// <summary>Past the goal, or it is still on its way.</summary>
    Missed,

    /// <summary>By an opponent in the field.</summary>
    Blocked,

    /// <summary>It came back from post or bar.</summary>
    Frame,

    Saved,

    Goal,
}

public enum PassResult
{
    /// <summary>It reached nobody, or is still on its way.</summary>
    Lost,

    Received,

    Intercepted,
}

/// <param name="Side">Of the shooter.</param>
/// <param name="ActionId">A skill's own, or the usual shot's.</param>
/// <param name="Ahead">Tiles from the shooter to the goal line.</param>
/// <param name="Aside">Tiles from the shooter to the middle of the pitch.</param>
/// <param name="Distance">From the shooter to the point that it aimed at, in tiles.</param>
public sealed record PlayedShot(AthleteTeamSide Side, string ActionId, float Ahead, float Aside, float Distance)
{
    public ShotResult Result { get; set; }

    /// <summary>Whether nobody but the goalkeeper could stop it.</summary>
    public bool IsOnTarget => Result is ShotResult.Saved or ShotResult.Goal;
}

/// <param name="Side">Of the passer.</param>
/// <param name="IsLong">High, or so far that it is played as hard as possible.</param>
public sealed record PlayedPass(AthleteTeamSide Side, bool IsLong)
{
    public PassResult Result { get; set; }
}

/// <param name="Side">The side that scored.</param>
/// <param name="SecondsLeft">On the match clock.</param>
/// <param name="Lead">By how many goals that side led before; negative when it was behind.</param>
public sealed record ScoredGoal(AthleteTeamSide Side, float SecondsLeft, int Lead);
