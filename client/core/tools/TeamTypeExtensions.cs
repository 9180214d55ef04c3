/*
 * Swaps Home and Away; any other value throws, so callers need one of these two first.
 */
using Client.Match;

namespace Client.Core.Tools;

public static class TeamTypeExtensions
{
    public static TeamSide Opponent(this TeamSide teamSide) => teamSide switch
    {
        TeamSide.Home => TeamSide.Away,
        TeamSide.Away => TeamSide.Home,
        _ => throw new ArgumentOutOfRangeException(nameof(teamSide), "unhandled team side"),
    };
}
