/*
 * Converts a side by testing for Away alone, so other values become Home; the nullable form keeps
 * null.
 */
using Client.Match;
using Engine.Board;

namespace Client.Core.Tools;

public static class TeamSideExtensions
{
    public static AthleteTeamSide ToAthleteSide(this TeamSide side) => side == TeamSide.Away ? AthleteTeamSide.Away : AthleteTeamSide.Home;

    public static AthleteTeamSide? ToAthleteSide(this TeamSide? side) => side?.ToAthleteSide();
}
