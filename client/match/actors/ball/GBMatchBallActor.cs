using System.Numerics;
using Client.Core;
using Client.Core.Tools;
using Client.Match.Bridge;
using Scene.Objects;
using Scene.Rendering;
using Scene.Time;
using Scene.Views;

namespace Client.Match.Actors.Ball;

/// <summary>
/// The ball. It flies along the curves that a state hands it, without physics, sees by itself when it is in a goal, and says where it
/// has come to rest. Athletes carry it as a child of theirs; a ball that lies under the root is free. Whoever draws it lets it roll as
/// it moves.
/// </summary>
public sealed class GBMatchBallActor : BaseSceneBehaviour<IMatchActorsModuleInternal>
{
    private const float GoalProbeRadius = 0.1f;
    private const float ArrivalDistance = 0.1f;
    private const string TouchSound = "touch";
    private const string CatchSound = "catch";

    /// <summary>The pace at which a ball rolls out that has come to nobody.</summary>
    private const float RollSpeed = 5f;

    private const float GoalClearance = 0.5f;

    /// <summary>What is seen of the ball.</summary>
    [ViewPart]
    private readonly SceneObject _rotateRoot = null!;

    /// <summary>Marks a ball that is anybody's.</summary>
    [ViewPart]
    private readonly SceneObject _indicationVfx = null!;

    private GBBallBounceComponent _bounceComponent = null!;
    private FlightEffects _effects = null!;
    private GBRootActors? _root;
    private Vector3 _lastPosition;
    private bool _isMovementEnabled;
    private bool _checkForGoals = true;
    private bool _reportLoose = true;
    private Action? _arrived;

    /// <summary>Who is about to win the ball. Nobody else may try meanwhile.</summary>
    public string? InterceptorId { get; set; }

    /// <summary>The current flight, or the last one.</summary>
    public BallMovementData? BallMovementData { get; private set; }

    public void SetBallRoot(GBRootActors root) => _root = root;

    /// <summary>Whether nobody carries it.</summary>
    public bool IsFree() => SceneObject.Parent == _root?.SceneObject;

    public bool IsMoving() => _isMovementEnabled;

    /// <summary>Whether a teammate of that athlete is about to win it, or it is on its way to somebody.</summary>
    public bool IsBusyFor(string athleteId) =>
        (InterceptorId is { } interceptor && _module.GetAthleteData(interceptor)?.Side == _module.GetAthleteData(athleteId)?.Side)
        || _module.IsBallInTransition
        || IsMoving();

    /// <summary>Whether it flies into the net and out again.</summary>
    public bool IsBouncing() => _bounceComponent.IsMoving;

    /// <summary>Whether that athlete carries it.</summary>
    public bool IsAttachedTo(SceneObject athlete)
    {
        for (var holder = SceneObject.Parent; holder != null; holder = holder.Parent)
        {
            if (holder == athlete)
            {
                return true;
            }
        }

        return false;
    }

    public void AllowCheckForGoals(bool isAllowed) => _checkForGoals = isAllowed;

    /// <summary>Starts a flight from where the ball is. Whoever carries it lets go of it first.</summary>
    /// <param name="data">Where to and how.</param>
    /// <param name="reportLoose">Whether the ball is anybody's at the end.</param>
    /// <param name="arrived">What happens there, if nobody has stopped it on its way.</param>
    public void MoveBallToPosition(BallMovementData data, bool reportLoose, Action? arrived = null)
    {
        StopMoving();
        _arrived = arrived;
        _checkForGoals = true;
        _reportLoose = reportLoose;
        _isMovementEnabled = true;
        data.StartPosition = _lastPosition = Transform.Position;
        BallMovementData = data;
        _effects.Begin(data);
    }

    public void AttachBallToAthlete(SceneObject ballParent, string athleteId)
    {
        if (_isMovementEnabled)
        {
            var isCaught = _module.GetAthleteData(athleteId)?.Role == AthleteRole.Goalkeeper;
            _module.PlaySound(isCaught ? CatchSound : TouchSound);
        }

        SceneObject.SetParent(ballParent);
        StopMoving();
        PutAt(ballParent.Transform);
        _module.OnBallAttachedTo(athleteId);
    }

    public void DetachBallFromAthlete()
    {
        SceneObject.SetParent(_root?.SceneObject);
        _rotateRoot.Transform.LocalPosition = Vector3.Zero;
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

        if (!IsFree())
        {
            Settle();
            KeepOutOfGoal();
        }

        if (_checkForGoals)
        {
            CheckForGoal();
        }

        if (HasRolledOut())
        {
            _module.ReportBallLoose();
        }

        if (_isMovementEnabled)
        {
            Fly(BallMovementData!);
        }

        _lastPosition = Transform.Position;
    }

    /// <summary>For the rules the ball is there at once. The eye sees it drawn there within a few steps.</summary>
    private void PutAt(Transform place)
    {
        var (position, rotation) = (_rotateRoot.Transform.Position, _rotateRoot.Transform.Rotation);
        (Transform.Position, Transform.Rotation) = (place.Position, place.Rotation);
        (_rotateRoot.Transform.Position, _rotateRoot.Transform.Rotation) = (position, rotation);
    }

    private void Settle()
    {
        const float ShareLeft = 0.6f;
        const float LongestStep = 0.3f;
        const float Smallest = 0.005f;

        Transform.LocalPosition = Vector3.Zero;
        var distance = _rotateRoot.Transform.LocalPosition.Length();
        if (distance > 0f)
        {
            var rest = Math.Max(distance * ShareLeft, distance - LongestStep);
            _rotateRoot.Transform.LocalPosition *= rest < Smallest ? 0f : rest / distance;
        }
    }

    /// <summary>
    /// Only somebody who runs into a goal with the ball scores, not a goalkeeper who turns round or a defender who has just won it.
    /// </summary>
    private void KeepOutOfGoal()
    {
        const float Line = PitchLayout.HalfLength - 0.3f;

        // Nobody has the ball any more as soon as he swings the leg.
        var isCarriedIn = _module.GetAthleteWithBall() is { } holder
            && _module.IsGoalAllowed(holder) && _module.GetCurrentState(holder) == ActionState.Move;
        var position = Transform.Position;
        if (Math.Abs(position.X) > Line && !isCarriedIn)
        {
            Transform.Position = position with { X = Math.Clamp(position.X, -Line, Line) };
        }
    }

    private void Fly(BallMovementData data)
    {
        var position = Transform.Position;
        if (position.GroundDistanceTo(data.TargetPosition) < ArrivalDistance)
        {
            Transform.Position = position with { Y = Math.Max(data.HeightCurve.Evaluate(1f), PitchLayout.BallRadius) };
            BallReachedTarget();
            return;
        }

        // On the way, every step counts the same, whatever a single one took. Slow motion slows the ball like everybody else.
        var progress = data.StartPosition.GroundDistanceTo(position) / data.StartPosition.GroundDistanceTo(data.TargetPosition);
        var step = _module.AverageDeltaTime * World.Time.Scale * data.SpeedCurve.Evaluate(progress) * data.Speed;
        position.Y = Math.Max(data.HeightCurve.Evaluate(progress), PitchLayout.BallRadius);
        var way = (data.TargetPosition - position) with { Y = 0f };
        var length = way.Length();
        position += length <= step ? way : way * (step / length);
        Transform.Position = position;
        _module.UpdateBallPosition(position);
    }

    private void BallReachedTarget()
    {
        var arrived = _arrived;
        StopMoving();
        if (arrived != null)
        {
            arrived();
        }
        else if (_reportLoose)
        {
            _indicationVfx.SetActive(true);
            RollOut();
            _module.ReportBallLoose();
        }
    }

    /// <summary>
    /// Nobody has taken it: it falls and rolls on for a moment, over a line as well, but not between the posts. That would be a goal of
    /// which nobody knows whose it is.
    /// </summary>
    private void RollOut()
    {
        const float Limit = PitchLayout.HalfLength - PitchLayout.BallRadius;

        var position = Transform.Position.FlattenY();
        var end = position + (BallMovementData!.Forward * (RollSpeed * GBBallBounceComponent.RollSeconds));
        if (Math.Min(Math.Abs(position.Z), Math.Abs(end.Z)) < PitchLayout.GoalHalfWidth + GoalClearance)
        {
            end.X = Math.Clamp(end.X, Math.Min(-Limit, position.X), Math.Max(Limit, position.X));
        }

        _bounceComponent.Fall((end - position) / GBBallBounceComponent.RollSeconds);
    }

    /// <summary>Whether it rolls and has left the pitch before anybody came to it.</summary>
    private bool HasRolledOut() =>
        _reportLoose && _checkForGoals && IsBouncing() && _module.IsBallLoose && _module.GetClosestTileTo(Transform.Position).IsOut();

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
            _bounceComponent.StartBounce(BallMovementData!);
        }
        else
        {
            // Carried over the line, it rolls on as it was carried.
            DetachBallFromAthlete();
            _bounceComponent.Fall((Transform.Position - _lastPosition).FlattenY() / GameTime.StepSeconds);
        }
    }

    private void StopMoving()
    {
        _isMovementEnabled = false;
        _arrived = null;
        _bounceComponent.StopBounce();
        _indicationVfx.SetActive(false);
        _effects.StopTrails();
    }

    /// <summary>Play rests. A ball that rolls or bounces already comes to rest by itself.</summary>
    private void BreakOff()
    {
        if (_isMovementEnabled)
        {
            StopMoving();
            RollOut();
        }

        _reportLoose = false;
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
    }
}
