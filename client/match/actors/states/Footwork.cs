using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Actors.States;

/// <summary>Where the feet run, as the body looks. The animator knows these numbers.</summary>
public enum MoveDirection
{
    Forward = 0,
    Back = 1,
    Left = 2,
    Right = 3,
}

/// <summary>How the body goes with the way. Feet run forwards, sideways and backwards, and slide on everything between.</summary>
internal static class Footwork
{
    private const string ReadyTrigger = "Ready";

    // Nobody turns his back on the ball for a step or two, nor turns away once he has turned to it.
    private const float Step = 1f;
    private const float FewSteps = 2.5f;

    // More than half a quarter, so that feet do not change their mind on the border.
    private const float SideTolerance = 55f;

    /// <summary>Turns somebody who runs as far towards something as the feet allow. The head does the rest.</summary>
    /// <param name="athlete">Who runs.</param>
    /// <param name="heading">Where to.</param>
    /// <param name="look">What there is to see.</param>
    /// <param name="rate">How many times the missing angle a second.</param>
    public static void TurnOnTheRun(this IAthleteStateProvider athlete, Vector3 heading, Vector3 look, float rate)
    {
        var angle = AthleteMotion.AngleBetween(look, heading);
        if (RotationExtensions.RotationDelta(angle, GetAngle(athlete.Direction)) > SideTolerance)
        {
            athlete.SetDirection(GetDirectionType(angle));
        }

        athlete.RotateTo(Turned(heading, -GetAngle(athlete.Direction)), rate);
    }

    /// <summary>Where somebody runs, or has just run.</summary>
    public static Vector3 GetHeading(this IAthleteStateProvider athlete) => Turned(athlete.Transform.Forward, GetAngle(athlete.Direction));

    /// <summary>Runs to a place and waits there. The answer is the trigger that shows it.</summary>
    /// <param name="athlete">Who is to be there.</param>
    /// <param name="place">Where.</param>
    /// <param name="speed">Units a second.</param>
    /// <param name="look">In which direction to wait.</param>
    /// <param name="rate">How many times the missing angle the athlete turns in a second.</param>
    public static string WaitAt(this IAthleteStateProvider athlete, Vector3 place, float speed, Vector3 look, float rate)
    {
        var distance = athlete.DistanceTo(place);
        var isThere = distance < AthleteMotion.ArrivalDistance;
        var heading = isThere ? look : athlete.GetDirectionTo(place);
        athlete.RunTo(place, speed);
        var isNear = distance < (athlete.Direction == MoveDirection.Forward ? Step : FewSteps);
        athlete.TurnOnTheRun(heading, isNear ? look : heading, rate);
        return isThere ? ReadyTrigger : RunAnimations.Run;
    }

    /// <summary>A step of what is left of a run when it is over: nobody stops dead.</summary>
    /// <param name="athlete">Who has run.</param>
    /// <param name="heading">Where to.</param>
    /// <param name="speed">What is left, in units a second.</param>
    /// <returns>What is left after this step.</returns>
    public static float RunOut(this IAthleteStateProvider athlete, Vector3 heading, float speed)
    {
        const float ShareLeft = 0.82f;
        const float Slowest = 0.4f;

        if (speed < Slowest)
        {
            return 0f;
        }

        athlete.MoveToDirection(heading, speed);
        return speed * ShareLeft;
    }

    /// <summary>Begins a state of the animator that is called like its trigger, unless the athlete shows it already.</summary>
    public static void Show(this IAthleteStateProvider athlete, string trigger)
    {
        if (!athlete.Animator.IsIn(trigger))
        {
            athlete.SetAnimatorTrigger(trigger);
        }
    }

    /// <summary>In which direction the feet run best.</summary>
    /// <param name="angle">From where the body looks to where it goes, in degrees to the right.</param>
    private static MoveDirection GetDirectionType(float angle) => Math.Abs(angle) switch
    {
        <= 45f => MoveDirection.Forward,
        >= 135f => MoveDirection.Back,
        _ => angle > 0f ? MoveDirection.Right : MoveDirection.Left,
    };

    private static float GetAngle(MoveDirection direction) => direction switch
    {
        MoveDirection.Right => 90f,
        MoveDirection.Back => 180f,
        MoveDirection.Left => 270f,
        _ => 0f,
    };

    private static Vector3 Turned(Vector3 direction, float angle) =>
        Vector3.Transform(direction, Quaternion.CreateFromAxisAngle(Vector3.UnitY, float.DegreesToRadians(angle)));
}
