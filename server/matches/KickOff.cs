namespace Server.Matches;

/// <summary>Where everybody stands when a match begins, in the order of the line-up. The home side has the ball and attacks to the right.</summary>
public static class KickOff
{
    private const int LastColumn = 55;
    private const int LastRow = 26;

    public static IReadOnlyList<Tile> Home { get; } = [new(2, 13), new(12, 8), new(12, 18), new(27, 13), new(22, 20), new(24, 6)];

    public static IReadOnlyList<Tile> Away { get; } =
        [.. new Tile[] { new(2, 13), new(10, 8), new(10, 18), new(18, 9), new(18, 17), new(19, 13) }.Select(tile => new Tile(LastColumn - tile.X, LastRow - tile.Y))];
}
