namespace Engine.Board;

public interface IAthleteInfo
{
    Vector2 Cords { get; }

    /// <summary>The facing as a world angle.</summary>
    int LookAt { get; }
}

/// <summary>An athlete's place in its team: the formations know it by this, not by its id.</summary>
public interface IAthleteRoleInfo
{
    AthleteTeamSide Side { get; }

    AthleteRole Role { get; }

    int RoleIndex { get; }
}

/// <summary>A place in a team by which the board finds its athlete.</summary>
public sealed record RoleInfo(AthleteTeamSide Side, AthleteRole Role, int RoleIndex) : IAthleteRoleInfo;

/// <summary>One athlete as the pitch shows it.</summary>
public sealed record AthleteViewData(string ID, Vector2 Cords, int LookAt);
