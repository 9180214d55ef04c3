using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Time;

namespace Client.Match.Actors;

/// <summary>Nobody stands in somebody else, and no ball flies through somebody whom the engine has not let touch it.</summary>
internal static class AthleteSpacing
{
    // Less than the reach of a foot, so that nobody is pushed away from a ball.
    private const float Distance = 0.55f;

    /// <summary>How many times the missing distance a second.</summary>
    private const float Rate = 8f;

    // Half a body and half a ball.
    private const float RoomForBall = 0.6f;
    private const float HeadHeight = 1.9f;
    private const float SecondsAhead = 0.35f;
    private const float FastestStep = 6f;

    /// <summary>Bodies that come too close give way, both a little.</summary>
    public static void KeepApart(IReadOnlyList<GBMatchAthleteActor> athletes)
    {
        for (var i = 0; i < athletes.Count; i++)
        {
            for (var j = i + 1; j < athletes.Count; j++)
            {
                var way = (athletes[j].Transform.Position - athletes[i].Transform.Position).FlattenY();
                var distance = way.Length();
                if (distance < Distance)
                {
                    // Two on the very same spot have to begin somewhere.
                    var direction = distance > 0f ? way / distance : Vector3.UnitZ;
                    var speed = (Distance - distance) * Rate / 2f;
                    athletes[i].MoveToDirection(-direction, speed);
                    athletes[j].MoveToDirection(direction, speed);
                }
            }
        }
    }

    /// <summary>Whoever only stands or runs in the way of a flying ball steps aside, just far enough for it to pass.</summary>
    public static void MakeWay(IReadOnlyList<GBMatchAthleteActor> athletes, GBMatchBallActor ball)
    {
        if (!ball.IsMoving() || ball.Transform.Position.Y > HeadHeight || ball.BallMovementData is not { Forward: var forward } flight)
        {
            return;
        }

        foreach (var athlete in athletes)
        {
            var way = (athlete.Transform.Position - ball.Transform.Position).FlattenY();
            var ahead = Vector3.Dot(way, forward);
            var aside = way - (forward * ahead);
            var missing = RoomForBall - aside.Length();
            var seconds = ahead / flight.Speed;
            if (missing > 0f && seconds is > 0f and < SecondsAhead && athlete.CurrentState?.State is (ActionState.Idle or ActionState.Move))
            {
                var direction = aside == Vector3.Zero ? Vector3.Cross(Vector3.UnitY, forward) : Vector3.Normalize(aside);
                athlete.MoveToDirection(direction, Math.Min(missing / Math.Max(seconds, GameTime.StepSeconds), FastestStep));
            }
        }
    }
}
