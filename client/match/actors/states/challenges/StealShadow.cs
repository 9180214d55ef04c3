using System.Numerics;

namespace Client.Match.Actors.States.Challenges;

/// <summary>Keeps an athlete beside an opponent with the ball, struggling for it, and tells when that one has got away.</summary>
internal sealed class StealShadow(IAthleteStateProvider athlete, IMatchActorsModuleInternal module, StealStateParameters parameters)
{
    private const string StruggleTrigger = "StealStruggle";
    private const string StruggleState = "StealStruggleState";
    private const string SprintTrigger = "Sprint";
    private const string ReadyTrigger = "Ready";

    // In degrees.
    private const float SmallestTurn = 5f;

    // How near in front of an opponent a tackler struggles, and how near counts as there.
    private const float FrontMargin = 0.1f;
    private const float ArrivalDistance = 0.1f;
    private const float SamePoint = 1e-10f;

    private string _athleteWithBall = string.Empty;
    private StealAnimationOutcome _lastMoveOutcome;
    private Vector3 _previousTargetPosition;
    private float _opponentExitTime;
    private int _opponentExits;

    /// <summary>Whether the opponent is out of reach at this moment.</summary>
    public bool OpponentOutside { get; private set; }

    /// <summary>Whether he has been so for too long, or too often.</summary>
    public bool HasLostOpponent => _opponentExits >= parameters.OpponentMaxExits || _opponentExitTime >= parameters.OpponentMaxExitTime;

    private float Reach => parameters.MaxTileDistance * module.GetDistanceBetweenTiles();

    public void Begin(string athleteWithBall)
    {
        _athleteWithBall = athleteWithBall;
        _lastMoveOutcome = StealAnimationOutcome.None;
        (_opponentExits, _opponentExitTime, OpponentOutside) = (0, 0f, false);
        athlete.SetAnimatorTrigger(SprintTrigger);
    }

    /// <summary>Beside the opponent, or in his way when the athlete has got in front of him.</summary>
    public (Vector3 Point, StealAnimationOutcome Side) DetermineMovePosition()
    {
        var holder = module.GetPositionData(_athleteWithBall);
        var (forward, right) = (Vector3.Transform(Vector3.UnitZ, holder.Rotation), Vector3.Transform(Vector3.UnitX, holder.Rotation));
        var way = athlete.Transform.Position - holder.Position;
        var (ahead, aside) = (Vector3.Dot(way, forward), Vector3.Dot(way, right));
        if (ahead > Math.Abs(aside))
        {
            return (holder.Position + (forward * (parameters.MaxTileDistance - FrontMargin)), StealAnimationOutcome.StruggleMoveFront);
        }

        return aside >= 0f
            ? (holder.Position + right, StealAnimationOutcome.StruggleMoveRight)
            : (holder.Position - right, StealAnimationOutcome.StruggleMoveLeft);
    }

    /// <summary>A step to that point, with the eyes on the ball.</summary>
    public void Struggle(Vector3 point, StealAnimationOutcome side)
    {
        var distance = athlete.DistanceTo(point);
        if (distance > ArrivalDistance)
        {
            athlete.MoveToDirection(athlete.GetDirectionTo(point), parameters.AthleteMoveSpeed);
            if (distance > Reach)
            {
                athlete.Show(SprintTrigger);
            }
            else if (side != _lastMoveOutcome)
            {
                athlete.Animator.SetFloat(StruggleState, (float)side);
                athlete.SetAnimatorTrigger(StruggleTrigger);
            }

            _lastMoveOutcome = side;
        }
        else if (Vector3.DistanceSquared(point, _previousTargetPosition) < SamePoint)
        {
            athlete.Show(ReadyTrigger);
            _lastMoveOutcome = StealAnimationOutcome.None;
        }

        _previousTargetPosition = point;
        TurnTo(athlete.GetDirectionTo(athlete.Ball.Transform.Position));
    }

    public void TurnTo(Vector3 direction) => athlete.RotateTo(direction, parameters.AthleteRotationSpeed, SmallestTurn);

    public void TrackOpponent(StealAnimationOutcome side)
    {
        var isFront = side == StealAnimationOutcome.StruggleMoveFront;
        var place = isFront ? athlete.Ball.Transform.Position : module.GetPositionData(_athleteWithBall).Position;
        if (athlete.DistanceTo(place) <= Reach)
        {
            (OpponentOutside, _opponentExitTime) = (false, 0f);
            return;
        }

        _opponentExits += OpponentOutside ? 0 : 1;
        OpponentOutside = true;
        _opponentExitTime += athlete.SceneObject.World.Time.DeltaTime;
    }
}
