using Engine.Board;

namespace Engine.Actions;

/// <summary>Finds an athlete by its place in the team.</summary>
public sealed record AthleteSearch(AthleteTeamSide Side, AthleteRole Role, int RoleIndex) : IAthleteRoleInfo;
