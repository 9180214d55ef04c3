using System.Numerics;

namespace Client.Match.Actors.States;

/// <summary>Where an athlete meets a ball that is on its way, and whether he gets there in time.</summary>
internal sealed class InterceptionPlan
{
    private readonly InterceptStateParameters _parameters;
    private readonly IAthleteStateProvider _athlete;
    private readonly float _ballReachInterceptionPointTime;

    /// <param name="athlete">Who is to meet it.</param>
    /// <param name="module">Knows where the ball comes by.</param>
    /// <param name="parameters">How fast he is, and how high he jumps.</param>
    /// <param name="trajectory">How the ball was played.</param>
    public InterceptionPlan(
        IAthleteStateProvider athlete, IMatchActorsModuleInternal module, InterceptStateParameters parameters, PassTrajectory trajectory)
    {
        (_athlete, _parameters) = (athlete, parameters);
        var flight = athlete.Ball.BallMovementData!;
        var meeting = module.GetInterceptionPointAndTime(athlete.Ball.Transform.Position, athlete.Transform.Position, flight);
        Point = meeting.IsFound ? meeting.Point : flight.TargetPosition;
        _ballReachInterceptionPointTime = meeting.Time;
        Forward = athlete.GetDirectionTo(Point);
        IsGrounded = trajectory == PassTrajectory.Grounded || Point.Y < parameters.MinJumpHeight;
        if (!IsGrounded)
        {
            // A high ball is awaited side-on, with the shoulder that is nearer to it.
            var aside = Vector3.Cross(Forward, Vector3.UnitY);
            Forward = Vector3.Dot(aside, athlete.Transform.Forward) < 0f ? -aside : aside;
        }
    }

    public Vector3 Point { get; }

    /// <summary>Where he looks when he meets it.</summary>
    public Vector3 Forward { get; }

    /// <summary>Whether he takes it with the leg.</summary>
    public bool IsGrounded { get; }

    /// <summary>Seconds until he has to swing.</summary>
    public float DelayBeforeAnimation => Math.Max(_ballReachInterceptionPointTime - AthleteReachBallAnimTime, 0f);

    public bool IsPossible =>
        _ballReachInterceptionPointTime >= Math.Max(AthleteTime, AthleteReachBallAnimTime)
        && Point.Y < _parameters.MaxJumpHeight
        && _athlete.Ball.InterceptorId is null;

    private float AthleteReachBallAnimTime => IsGrounded ? _parameters.LegReachBallTime : _parameters.ChestReachBallTime;

    private float AthleteTime => (_athlete.DistanceTo(Point) / _parameters.AthleteSpeed) - AthleteReachBallAnimTime;
}
