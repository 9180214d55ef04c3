using Server.Tables;

namespace Server.Players;

/// <summary>One of the six places of a team. Its index counts within the role, from 0.</summary>
public readonly record struct LineUpPosition(Role Role, int Index)
{
    public static IReadOnlyList<LineUpPosition> All { get; } =
    [
        new(Role.Goalkeeper, 0),
        new(Role.Defender, 0), new(Role.Defender, 1),
        new(Role.Midfielder, 0), new(Role.Midfielder, 1),
        new(Role.Striker, 0),
    ];
}
