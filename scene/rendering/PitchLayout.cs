using System.Numerics;

namespace Scene.Rendering;

/// <summary>
/// Where the lines and goals of the pitch are. The board has 56 by 27 tiles of one unit; its outermost ring lies outside the lines, so that
/// a ball can be out and still be on the board.
/// </summary>
public static class PitchLayout
{
    public const int Columns = 56;
    public const int Rows = 27;

    /// <summary>From the centre to the goal line.</summary>
    public const float HalfLength = 27f;

    /// <summary>From the centre to the touchline.</summary>
    public const float HalfWidth = 12.5f;

    /// <summary>An athlete who runs at a line with the ball before the feet stops so far from it, and the ball stays in.</summary>
    public const float RoomForBall = 0.9f;

    /// <summary>From the middle of a goal to its posts: seven tiles in all.</summary>
    public const float GoalHalfWidth = 3.5f;

    public const float GoalHeight = 2.4f;

    /// <summary>On the ground. The net leans forward from there.</summary>
    public const float GoalDepth = 1.6f;

    public const float GoalDepthAtTop = 0.7f;

    /// <summary>How high the middle of a ball lies on the ground.</summary>
    public const float BallRadius = 0.18f;

    /// <summary>The middle of a tile. Rows count downwards, so the first one is the farthest from the camera.</summary>
    public static Vector3 TileCentre(int column, int row) => new(column - ((Columns - 1) / 2f), 0f, ((Rows - 1) / 2f) - row);
}
