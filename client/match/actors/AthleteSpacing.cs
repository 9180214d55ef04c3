using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Time;

namespace Client.Match.Actors;

/// <summary>Nobody stands in somebody else, and no ball flies through somebody whom the engine has not let touch it.</summary>
internal static class AthleteSpacing
{
    /// <summary>Shoulder beside shoulder.</summary>
    public const float Distance = 0.8f;

    // In a challenge the clips say who stands where, and a foot must reach the ball.
    private const float ChallengeDistance = 0.7f;

    /// <summary>How many times the missing distance a second.</summary>
    private const float Rate = 30f;
    private const float ChallengeRate = 20f;

    // Two who run at each other would stand there for good: both step to the same side of the way as well.
    private const float SideStep = 0.7f;

    /// <summary>The part of it that somebody gives way who keeps to his way.</summary>
    private const float KeptShare = 0.15f;

    // Half a body and half a ball.
    private const float RoomForBall = 0.6f;
    private const float HeadHeight = 1.9f;
    private const float SecondsAhead = 0.35f;
    private const float FastestStep = 6f;

    /// <summary>Bodies that come too close give way. Others go round whoever has the ball or is led by the user.</summary>
    /// <param name="athletes">Everybody on the pitch.</param>
    /// <param name="keepsToWay">Whether that one has the ball or is led by the user.</param>
    /// <param name="onCrowded">Told of everybody else who has somebody in front of him.</param>
    public static void KeepApart(
        IReadOnlyList<GBMatchAthleteActor> athletes, Func<GBMatchAthleteActor, bool> keepsToWay, Action<GBMatchAthleteActor> onCrowded)
    {
        for (var i = 0; i < athletes.Count; i++)
        {
            for (var j = i + 1; j < athletes.Count; j++)
            {
                var (one, other) = (athletes[i], athletes[j]);
                var way = (other.Transform.Position - one.Transform.Position).FlattenY();
                var distance = way.Length();
                var (wanted, rate) = IsChallenging(one) || IsChallenging(other) ? (ChallengeDistance, ChallengeRate) : (Distance, Rate);
                if (distance < wanted)
                {
                    // Two on the very same spot have to begin somewhere.
                    var direction = distance > 0f ? way / distance : Vector3.UnitZ;
                    var speed = (wanted - distance) * rate;
                    var (isOneFirst, isOtherFirst) = (keepsToWay(one), keepsToWay(other));
                    var share = isOneFirst == isOtherFirst ? 0.5f : isOneFirst ? KeptShare : 1f - KeptShare;
                    var aside = direction + (Vector3.Cross(Vector3.UnitY, direction) * SideStep);
                    one.MoveToDirection(-aside, speed * share);
                    other.MoveToDirection(aside, speed * (1f - share));
                    if (!isOneFirst)
                    {
                        onCrowded(one);
                    }

                    if (!isOtherFirst)
                    {
                        onCrowded(other);
                    }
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

    private static bool IsChallenging(GBMatchAthleteActor athlete) => athlete.CurrentState?.State
        is ActionState.Tackle or ActionState.SlidingTackle or ActionState.Steal or ActionState.DefendBall
        or ActionState.Intercept or ActionState.GKSave or ActionState.GKGetReady;
}
