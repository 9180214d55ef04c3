using System.Numerics;

namespace Client.Core.Tools;

public static class MatchUtils
{
    /// <summary>How high the middle of the ball lies above its tile.</summary>
    public static readonly Vector3 TileBallOffset = new(0f, 0.185f, 0f);
}
