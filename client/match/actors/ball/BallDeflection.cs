using System.Numerics;
using Client.Core.Tools;
using Scene.Animation;

namespace Client.Match.Actors.Ball;

/// <summary>Where the ball goes when it bounces off an athlete. Only the look of it: the engine has decided that it does.</summary>
public static class BallDeflection
{
    /// <summary>Sends the ball off, but not over a line. Where it lands, it is loose.</summary>
    public static void Send(GBMatchBallActor ball, IMatchActorsModuleInternal module, Vector3 destination, BallMovementData template)
    {
        Send(ball, module.GetTilePosition(module.GetClosestTileTo(destination).NonOut()), template);
    }

    /// <summary>Sends the ball off to that very place.</summary>
    public static void Send(GBMatchBallActor ball, Vector3 target, BallMovementData template)
    {
        var start = ball.Transform.Position;
        var flight = new BallMovementData(template) { HeightCurve = AdjustCurveStart(template.HeightCurve, start.Y) };
        flight.SetStartPosition(start);
        flight.SetTargetPosition(target);
        ball.DetachBallFromAthlete();
        ball.MoveBallToPosition(flight, reportLoose: true);
    }

    /// <summary>The ball leaves from where it was touched, be that a foot or a chest.</summary>
    private static Curve AdjustCurveStart(Curve heights, float start) => heights.With(0, heights.Keys[0] with { Time = 0f, Value = start });
}
