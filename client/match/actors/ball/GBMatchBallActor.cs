using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Scene.Objects;
using Scene.Rendering;
using Scene.Time;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>
/// The ball. It flies along the curves that a state hands it, without physics, sees by itself when it is in a goal, and says where it has
/// come to rest. Athletes carry it as a child of theirs; a ball that lies under the root is free.
/// </summary>
public sealed class GBMatchBallActor : BaseSceneBehaviour<IMatchActorsModuleInternal>
{
    private const float GoalProbeRadius = 0.1f;
    private const float ArrivalDistance = 0.1f;

    /// <summary>Units a second at which a loose ball comes down.</summary>
    private const float DropSpeed = 6f;

    /// <summary>Marks a loose ball.</summary>
    [ViewPart] private readonly SceneObject _indicationVfx = null!;

    [ViewPart] private readonly GBSeenBall _seen = null!;

    private GBBallBounceComponent _bounceComponent = null!;
    private FlightEffects _effects = null!;
    private GBRootActors? _root;
    private Vector3 _lastPosition;
    private bool _isMovementEnabled;
    private bool _checkForGoals = true;
    private bool _reportLoose = true;

    /// <summary>The athlete who is about to win the ball. No other may try meanwhile.</summary>
    public string? InterceptorId { get; set; }

    /// <summary>The current flight, or the last one.</summary>
    public BallMovementData? BallMovementData { get; private set; }

    public void SetBallRoot(GBRootActors root) => _root = root;

    /// <summary>Whether no athlete carries it.</summary>
    public bool IsFree() => SceneObject.Parent == _root?.SceneObject;

    public bool IsMoving() => _isMovementEnabled;

    /// <summary>Whether a teammate of that athlete is about to win it, or it is on its way to an athlete.</summary>
    public bool IsBusyFor(string athleteId) =>
        (InterceptorId is { } interceptor && _module.GetAthleteData(interceptor)?.Side == _module.GetAthleteData(athleteId)?.Side)
        || _module.IsBallInTransition
        || IsMoving();

    /// <summary>Whether it flies into the net and out again.</summary>
    public bool IsBouncing() => _bounceComponent.IsMoving;

    /// <summary>Whether that athlete carries it.</summary>
    public bool IsAttachedTo(SceneObject athlete)
    {
        for (var holder = SceneObject.Parent; holder is not null; holder = holder.Parent)
        {
            if (holder == athlete)
            {
                return true;
            }
        }

        return false;
    }

    public void AllowCheckForGoals(bool isAllowed) => _checkForGoals = isAllowed;

    /// <summary>Starts a flight from where the ball is. An athlete who carries it lets go of it first.</summary>
    /// <param name="data">Where to and how.</param>
    /// <param name="reportLoose">Whether the ball is loose at the end.</param>
    public void MoveBallToPosition(BallMovementData data, bool reportLoose)
    {
        _bounceComponent.StopBounce();
        _checkForGoals = true;
        _reportLoose = reportLoose;
        _isMovementEnabled = true;
        _lastPosition = Transform.Position;
        data.SetStartPosition(_lastPosition);
        BallMovementData = data;
        _effects.Begin(data);
    }

    public void StopMoving()
    {
        _isMovementEnabled = false;
        _bounceComponent.StopBounce();
        _effects.StopTrails();
    }

    public void AttachBallToAthlete(SceneObject ballParent, string athleteId)
    {
        SceneObject.SetParent(ballParent);
        Transform.Rotation = ballParent.Transform.Rotation;
        StopMoving();
        Transform.LocalPosition = Vector3.Zero;
        _seen.RollFromHere();
        _module.OnBallAttachedTo(athleteId);
    }

    /// <summary>For this step, the ball is seen so far beside its place: a foot meets it before the rules give it to the athlete.</summary>
    public void Lead(Vector3 way) => _seen.Lead(way);

    public void DetachBallFromAthlete()
    {
        SceneObject.SetParent(_root?.SceneObject);
        _module.CameraFollowBall();
    }

    protected override void ManagedAwake()
    {
        _bounceComponent = SceneObject.GetComponent<GBBallBounceComponent>()!;
        _bounceComponent.Init(_module);
        _effects = new FlightEffects(SceneObject);
        _lastPosition = Transform.Position;

        SubscribeToEvent<SetBallCollisionRoutineEvent>(e => _checkForGoals |= e.Enabled);
        SubscribeToEvent<RepositionBallEvent>(Reposition);
        SubscribeToEvent<GetWorldPositionForBallEvent>(e => e.Result = new WorldPositionData(Transform));
        SubscribeToEvent<MoveBallToPositionEvent>(e => MoveBallToPosition(e.MovementData, reportLoose: true));
        SubscribeToEvent<StopBallEvent>(_ => BreakOff());
    }

    protected override void Update()
    {
        if (!IsInitialized)
        {
            return;
        }

        if (_checkForGoals && !IsHeldByGoalkeeper())
        {
            CheckForGoal();
        }

        if (_isMovementEnabled)
        {
            Fly(BallMovementData!);
        }
        else if (IsFree() && !IsBouncing())
        {
            Drop();
        }

        _lastPosition = Transform.Position;
    }

    /// <summary>Whether a goalkeeper carries it, who may turn round with the ball in his own goal. Other athletes score there.</summary>
    private bool IsHeldByGoalkeeper() =>
        !IsFree() && SceneObject.GetComponentInParent<GBMatchAthleteActor>() is { } holder && !_module.IsGoalAllowed(holder.ID);

    private void Fly(BallMovementData data)
    {
        var position = Transform.Position;
        if (position.GroundDistanceTo(data.TargetPosition) < ArrivalDistance)
        {
            Transform.Position = position with { Y = Math.Max(data.HeightCurve.Evaluate(1f), PitchLayout.BallRadius) };
            BallReachedTarget();
            return;
        }

        // Steps of the average length, so that a single slow one does not make the ball jump. Slow motion slows the ball, too.
        var progress = data.StartPosition.GroundDistanceTo(position) / data.StartPosition.GroundDistanceTo(data.TargetPosition);
        var step = _module.AverageDeltaTime * World.Time.Scale * data.SpeedCurve.Evaluate(progress) * data.Speed;
        position.Y = Math.Max(data.HeightCurve.Evaluate(progress), PitchLayout.BallRadius);
        var way = data.TargetPosition - position;
        var length = way.Length();
        position += length <= step ? way : way * (step / length);
        position.Y = Math.Max(position.Y, PitchLayout.BallRadius);
        Transform.Position = position;
        _module.UpdateBallPosition(position);
    }

    private void BallReachedTarget()
    {
        StopMoving();
        if (_reportLoose)
        {
            _module.ReportBallLoose();
        }
    }

    private void Drop()
    {
        var position = Transform.Position;
        if (position.Y > PitchLayout.BallRadius)
        {
            Transform.Position = position with { Y = Math.Max(position.Y - (DropSpeed * World.Time.DeltaTime), PitchLayout.BallRadius) };
        }
    }

    private void CheckForGoal()
    {
        if (World.Space.OverlapSphere(Transform.Position, GoalProbeRadius, Layers.Gate).Count == 0)
        {
            return;
        }

        _checkForGoals = false;
        StopMoving();
        StartBouncing();

        // At last: the ball may lie on the centre spot when this returns.
        _module.ReportGoal().Forget();
    }

    private void StartBouncing()
    {
        if (IsFree())
        {
            // There is no flight if the ball was carried into the goal and let go there.
            if (BallMovementData is { } flight)
            {
                _bounceComponent.StartBounce(flight);
            }
        }
        else
        {
            // Carried over the line, it rolls on as it was carried.
            DetachBallFromAthlete();
            _bounceComponent.Fall((Transform.Position - _lastPosition).FlattenY() / GameTime.StepSeconds);
        }
    }

    /// <summary>Play rests. A ball that bounces in the goal comes to rest by itself.</summary>
    private void BreakOff()
    {
        if (_isMovementEnabled)
        {
            StopMoving();
        }

        _indicationVfx.SetActive(false);
    }

    private void Reposition(RepositionBallEvent request)
    {
        StopMoving();
        _checkForGoals = false;
        InterceptorId = null;
        Transform.Position = _lastPosition = request.Position;
        if (request.HolderId is { } holder)
        {
            _broadcaster.Broadcast(new ReparentBallEvent(holder, this));
        }
        else
        {
            DetachBallFromAthlete();
        }

        _seen.Settle();
    }
}
