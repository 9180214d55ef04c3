namespace Engine.Board.Geometry;

/// <summary>The four directions of the board. Rows are counted downwards.</summary>
public static class Vector2Constants
{
    public static readonly Vector2 Left = new(-1, 0);
    public static readonly Vector2 Right = new(1, 0);
    public static readonly Vector2 Up = new(0, -1);
    public static readonly Vector2 Down = new(0, 1);
}
