using Client.Match;
using Engine.Board;

namespace Client.Core.Tools;

public static class TeamSideExtensions
{
    public static AthleteTeamSide ToAthleteSide(this TeamSide side) => side == TeamSide.Away ? AthleteTeamSide.Away : AthleteTeamSide.Home;

    public static AthleteTeamSide? ToAthleteSide(this TeamSide? side) => side?.ToAthleteSide();

    public static TeamSide Opponent(this TeamSide teamSide) => teamSide switch
    {
        TeamSide.Home => TeamSide.Away,
        TeamSide.Away => TeamSide.Home,
        _ => throw new ArgumentOutOfRangeException(nameof(teamSide), "unhandled team side"),
    };
}
