using System.Numerics;
using Scene.Rendering;

namespace Client.Core.Tools;

public static class MatchUtils
{
    /// <summary>How high the middle of the ball lies above its tile.</summary>
    public static readonly Vector3 TileBallOffset = new(0f, PitchLayout.BallRadius, 0f);
}
