/*
 * Turns a role into a name, a short label or the name of a picture.
 */
using Client.Match;

namespace Client.Core.Tools;

/// <summary>How the roles of athletes are shown.</summary>
public static class GameExtensions
{
    /// <summary>
    /// Apart from the goalkeeper a role shows the name of its enum member, so renaming a member
    /// changes what the player reads.
    /// </summary>
    public static string ToFriendlyString(this AthleteRoleType role) => role == AthleteRoleType.Goalkeeper ? "Goalie" : role.ToString();

    /// <summary>
    /// An unlisted role falls back to its member name here, whereas ToIcon gives it the striker's
    /// picture.
    /// </summary>
    public static string ToShortString(this AthleteRoleType role) => role switch
    {
        AthleteRoleType.Midfielder => "MID",
        AthleteRoleType.Defender => "DEF",
        AthleteRoleType.Goalkeeper => "GK",
        AthleteRoleType.Striker => "STR",
        _ => role.ToString(),
    };

    /// <summary>The picture that stands for it.</summary>
    public static string ToIcon(this AthleteRoleType role) => role switch
    {
        AthleteRoleType.Goalkeeper => "role-keeper",
        AthleteRoleType.Defender => "role-defender",
        AthleteRoleType.Midfielder => "role-midfielder",
        _ => "role-striker",
    };
}
