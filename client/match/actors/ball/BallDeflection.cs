using System.Numerics;
using Client.Core.Tools;
using Newtonsoft.Json;

namespace Client.Match.Actors.Ball;

/// <summary>Where the ball goes when it bounces off somebody. Only the look of it: the engine has decided that it does.</summary>
public sealed class BallDeflection
{
    /// <summary>In units of the world.</summary>
    [JsonProperty("minDistance")]
    public float MinDistance { get; private set; } = 2f;

    [JsonProperty("maxDistance")]
    public float MaxDistance { get; private set; } = 5f;

    /// <summary>The width of the cone, in degrees.</summary>
    [JsonProperty("coneAngle")]
    public float ConeAngle { get; private set; } = 80f;

    /// <summary>What is heard when somebody or something hard meets the ball.</summary>
    [JsonProperty("sound")]
    public string Sound { get; private set; } = "touch";

    [JsonProperty("flight")]
    public BallMovementData Flight { get; private set; } = new();

    /// <summary>Sends the ball off roughly in a direction, but not over the line. Where it lands it is anybody's.</summary>
    public void Play(GBMatchBallActor ball, IMatchActorsModuleInternal module, Vector3 direction)
    {
        var turn = float.DegreesToRadians((module.Chance.NextSingle() - 0.5f) * ConeAngle);
        var way = Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, turn));
        Send(ball, module, way * float.Lerp(MinDistance, MaxDistance, module.Chance.NextSingle()), Flight);
        module.PlaySound(Sound);
    }

    /// <summary>Sends the ball off, but not over the line. Where it lands it is anybody's.</summary>
    public static void Send(GBMatchBallActor ball, IMatchActorsModuleInternal module, Vector3 way, BallMovementData template)
    {
        var start = ball.Transform.Position;
        var flight = new BallMovementData(template)
        {
            StartPosition = start,
            TargetPosition = module.GetTilePosition(module.GetClosestTileTo(start + way).NonOut()),
        };

        // It leaves from where it was touched, be that a foot or a chest.
        flight.HeightCurve = flight.HeightCurve.With(0, flight.HeightCurve.Keys[0] with { Value = start.Y });
        ball.DetachBallFromAthlete();
        ball.MoveBallToPosition(flight, reportLoose: true);
    }
}
