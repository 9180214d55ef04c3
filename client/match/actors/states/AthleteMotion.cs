using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Actors.States;

/// <summary>Ways and turns on the ground, as an athlete sees them.</summary>
internal static class AthleteMotion
{
    public const float ArrivalDistance = 0.2f;

    private const float SmallestTurn = 0.5f;

    public static float DistanceTo(this IAthleteStateProvider athlete, Vector3 point) =>
        athlete.Transform.Position.GroundDistanceTo(point);

    /// <summary>Of length 1, or 0 when the athlete stands there already.</summary>
    public static Vector3 GetDirectionTo(this IAthleteStateProvider athlete, Vector3 point) =>
        (point - athlete.Transform.Position).FlattenY().NormalizeOrZero();

    /// <summary>How far an athlete has to turn to look along a direction: degrees from -180 to 180, to the right above 0.</summary>
    public static float AngleTo(this IAthleteStateProvider athlete, Vector3 direction) =>
        AngleBetween(athlete.Transform.Forward, direction);

    /// <summary>The turn on the ground that leads from one direction to another, in the same degrees; none to no direction.</summary>
    public static float AngleBetween(Vector3 from, Vector3 to) =>
        float.RadiansToDegrees(MathF.Atan2((to.X * from.Z) - (to.Z * from.X), (to.X * from.X) + (to.Z * from.Z)));

    /// <summary>Turns by a share of what is missing, so that the turn begins fast and ends softly.</summary>
    /// <param name="athlete">Who turns.</param>
    /// <param name="direction">Where to look in the end.</param>
    /// <param name="rate">How many times the missing angle a second.</param>
    /// <param name="smallest">From how many degrees on.</param>
    public static void RotateTo(this IAthleteStateProvider athlete, Vector3 direction, float rate, float smallest = SmallestTurn)
    {
        var angle = athlete.AngleTo(direction);
        if (Math.Abs(angle) > smallest)
        {
            athlete.Rotate(angle, rate);
        }
    }

    /// <inheritdoc cref="RotateTo"/>
    public static void RotateTowardsBall(this IAthleteStateProvider athlete, float rate) =>
        athlete.RotateTo(athlete.GetDirectionTo(athlete.Ball.Transform.Position), rate);

    /// <summary>A step that an athlete does not choose, as in a lunge or a fall: none leads off the pitch. False when it would.</summary>
    public static bool MoveInside(this IAthleteStateProvider athlete, Vector3 direction, float speed, IMatchActorsModuleInternal module)
    {
        var way = direction * (speed * athlete.SceneObject.World.Time.DeltaTime);
        if (module.GetClosestTileTo(athlete.Transform.Position + way).IsOut())
        {
            return false;
        }

        athlete.MoveToDirection(direction, speed);
        return true;
    }
}
