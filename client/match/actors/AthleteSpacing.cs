using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Time;

namespace Client.Match.Actors;

/// <summary>
/// Athletes are where their states send them, and two may be sent to the same spot. Their figures step aside for each other and for a flying
/// ball that the engine has not let them touch, and back again when there is room.
/// </summary>
internal static class AthleteSpacing
{
    // Shoulder beside shoulder. In a challenge the clips say who stands where, and a foot must reach the ball.
    private const float Distance = 0.8f;
    private const float ChallengeDistance = 0.7f;

    /// <summary>How many times the missing distance a second.</summary>
    private const float Rate = 30f;

    /// <summary>How many times the way back a second.</summary>
    private const float ReturnRate = 4f;

    // Two who run at each other pass on the same side. Two who stand would go round each other for ever.
    private const float SideStep = 0.7f;

    /// <summary>The part of it by which the holder and the user's athlete give way.</summary>
    private const float KeptShare = 0.15f;

    // Half a body and half a ball.
    private const float RoomForBall = 0.6f;
    private const float HeadHeight = 1.9f;
    private const float SecondsAhead = 0.35f;
    private const float FastestStep = 6f;

    /// <param name="athletes">All athletes on the pitch, as they stand after this step.</param>
    /// <param name="ball">The ball.</param>
    /// <param name="keepsToWay">Whether that one has the ball or is led by the user.</param>
    public static void Update(IReadOnlyList<GBMatchAthleteActor> athletes, GBMatchBallActor ball, Func<GBMatchAthleteActor, bool> keepsToWay)
    {
        foreach (var athlete in athletes)
        {
            athlete.FigureOffset *= 1f - (ReturnRate * GameTime.StepSeconds);
        }

        KeepApart(athletes, keepsToWay);
        MakeWay(athletes, ball);
    }

    private static void KeepApart(IReadOnlyList<GBMatchAthleteActor> athletes, Func<GBMatchAthleteActor, bool> keepsToWay)
    {
        for (var i = 0; i < athletes.Count; i++)
        {
            for (var j = i + 1; j < athletes.Count; j++)
            {
                var (one, other) = (athletes[i], athletes[j]);
                var way = (other.FigurePlace - one.FigurePlace).FlattenY();
                var distance = way.Length();
                var missing = (IsChallenging(one) || IsChallenging(other) ? ChallengeDistance : Distance) - distance;
                if (missing > 0f)
                {
                    // Two on the very same spot have to begin somewhere.
                    var direction = distance > 0f ? way / distance : Vector3.UnitZ;
                    var (isOneFirst, isOtherFirst) = (keepsToWay(one), keepsToWay(other));
                    var share = isOneFirst == isOtherFirst ? 0.5f : isOneFirst ? KeptShare : 1f - KeptShare;
                    var sideStep = IsRunning(one) || IsRunning(other) ? Vector3.Cross(Vector3.UnitY, direction) * SideStep : Vector3.Zero;
                    var aside = (direction + sideStep) * (missing * Rate * GameTime.StepSeconds);
                    one.FigureOffset -= aside * share;
                    other.FigureOffset += aside * (1f - share);
                }
            }
        }
    }

    /// <summary>Athletes who only stand or run in the way of a flying ball step aside, just far enough for it to pass.</summary>
    private static void MakeWay(IReadOnlyList<GBMatchAthleteActor> athletes, GBMatchBallActor ball)
    {
        if (!ball.IsMoving() || ball.Transform.Position.Y > HeadHeight || ball.BallMovementData is not { Forward: var forward } flight)
        {
            return;
        }

        foreach (var athlete in athletes)
        {
            var way = (athlete.FigurePlace - ball.Transform.Position).FlattenY();
            var ahead = Vector3.Dot(way, forward);
            var aside = way - (forward * ahead);
            var missing = RoomForBall - aside.Length();
            var seconds = ahead / flight.Speed;
            if (missing > 0f && seconds is > 0f and < SecondsAhead && athlete.CurrentState?.State is (ActionState.Idle or ActionState.Move))
            {
                var direction = aside == Vector3.Zero ? Vector3.Cross(Vector3.UnitY, forward) : Vector3.Normalize(aside);
                var speed = Math.Min(missing / Math.Max(seconds, GameTime.StepSeconds), FastestStep);
                athlete.FigureOffset += direction * (speed * GameTime.StepSeconds);
            }
        }
    }

    private static bool IsRunning(GBMatchAthleteActor athlete) => athlete.CurrentState?.State == ActionState.Move;

    private static bool IsChallenging(GBMatchAthleteActor athlete) => athlete.CurrentState?.State
        is ActionState.Tackle or ActionState.SlidingTackle or ActionState.Steal or ActionState.DefendBall
        or ActionState.Intercept or ActionState.GKSave or ActionState.GKGetReady;
}
