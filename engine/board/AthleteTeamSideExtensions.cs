/*
 * Swaps sides: Home gives Away, and any other value gives Home.
 */
namespace Engine.Board;

public static class AthleteTeamSideExtensions
{
    public static AthleteTeamSide Other(this AthleteTeamSide side) =>
        side == AthleteTeamSide.Home ? AthleteTeamSide.Away : AthleteTeamSide.Home;
}
