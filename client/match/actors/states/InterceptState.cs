using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Client.Match.Bridge;

namespace Client.Match.Actors.States;

/// <summary>
/// Cuts out a pass or a shot: waits until the ball is on its way, runs or slides to where it comes by and meets it there. Who is not to get
/// it comes too late.
/// </summary>
public sealed class InterceptState : BaseAthleteState
{
    private const string InterceptAnimationName = "Interception";
    private const int Points = 4;

    // The animator's ways to meet the ball.
    private const float Low = 0f;
    private const float High = 1f;
    private const float Slide = 2f;

    // From the body to the ball at the moment of contact, as the clips have it.
    private const float LegReach = 1.05f;
    private const float ChestReach = 0.25f;
    private const float MissDistance = 2f;
    private const float MissShare = 0.6f;

    private InterceptStateParameters _parameters = new();
    private AthleteInterceptState _athleteState;
    private BallMovementData? _flight;
    private string? _originBallOwner;
    private Vector3 _interceptionPoint;
    private Vector3 _place;
    private double _contactTime;
    private bool _isPossible;
    private bool _isSliding;
    private bool _isAnimPlaying;

    private enum AthleteInterceptState
    {
        /// <summary>The ball has not left the foot yet.</summary>
        Initialization = 0,

        /// <summary>Runs to where it will come by, and swings in time.</summary>
        PerformingInterception = 1,

        /// <summary>The moment has passed.</summary>
        Finished = 2,
    }

    public override ActionState State => ActionState.Intercept;

    protected override bool IsEnding => _athleteState == AthleteInterceptState.Finished && HasBall;

    private bool IsBallWon => IsWon(_cachedStateActionData!);

    private bool IsHigh => IsForChest(_interceptionPoint);

    private float Speed => _isSliding ? _parameters.SlideSpeed : _parameters.AthleteSpeed;

    private float ReachBallTime => IsHigh ? _parameters.ChestReachBallTime : _parameters.LegReachBallTime;

    // Decided when the ball was played. Whoever misses it would only lose the stick over it.
    public override int EnterPoints() =>
        Pending is { State: ActionState.Intercept } action && !_module.IsKickOffState && !(IsSelected && !IsWon(action)) ? Points : 0;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _flight = null;
        _isAnimPlaying = _isSliding = false;
        _athleteState = AthleteInterceptState.Initialization;
        _originBallOwner = _module.GetAthleteWithBall();
        _parameters = _cachedStateActionData!.Parameters as InterceptStateParameters ?? _parameters;
    }

    protected override void UpdateInternal()
    {
        switch (_athleteState)
        {
            case AthleteInterceptState.Initialization:
                WaitForBall();
                break;
            case AthleteInterceptState.PerformingInterception:
                MoveToInterceptionPoint();
                PlayInterceptAnimation();
                if (HasCome(_contactTime))
                {
                    _athleteState = AthleteInterceptState.Finished;
                    TryReceiveBall();
                }

                break;
            default:
                if (HasCome(_contactTime + (_isSliding ? _parameters.SlideRecovery : _parameters.Recovery)))
                {
                    CompleteAction();
                }

                break;
        }
    }

    protected override void OnExitInternal()
    {
        _flight = null;
        if (_ball.InterceptorId == _athlete.ID)
        {
            _ball.InterceptorId = null;
        }
    }

    private static bool IsWon(StateActionData action) => action.OutcomeType is ExecuteActionOutcome.Catch or ExecuteActionOutcome.Deflected;

    private void WaitForBall()
    {
        var place = _athlete.Transform.Position;
        if (IsBallWon)
        {
            // Who is to win the ball reads the pass before it is played, and no lob that is lost flies over everybody's head.
            place = _cachedStateActionData!.TargetPosition;
            if (_originBallOwner is { } passer
                && _states.GetState<IExternalPassState>(passer) is { DesiredTrajectory: PassTrajectory.AerialHigh } lob)
            {
                lob.OverrideTrajectory(PassTrajectory.AerialLow);
            }
        }

        var toBall = _athlete.GetDirectionTo(_ball.Transform.Position);
        _athlete.Show(_athlete.WaitAt(place, _parameters.AthleteSpeed, toBall, _parameters.RotationSpeed));
        if (_ball.IsFree() && _ball.IsMoving())
        {
            EvaluateInterceptionPossibility(_ball.BallMovementData!);
        }
        else if (_originBallOwner == null || _module.GetCurrentState(_originBallOwner) is not (ActionState.Pass or ActionState.Kick))
        {
            CompleteAction();
        }
    }

    private void EvaluateInterceptionPossibility(BallMovementData flight)
    {
        _flight = flight;
        _athleteState = AthleteInterceptState.PerformingInterception;
        (_interceptionPoint, var seconds) = FindMeeting(flight);
        if (IsBallWon && !CanReach(_interceptionPoint, seconds))
        {
            _isSliding = true;
            (_interceptionPoint, seconds) = FindMeeting(flight);
        }

        _contactTime = Now + seconds;
        _isPossible = IsBallWon && CanReach(_interceptionPoint, seconds);
        var distance = DistanceToMeet(_interceptionPoint);
        _place = _athlete.Transform.Position
            + (_athlete.GetDirectionTo(_interceptionPoint) * (_isPossible ? distance : Math.Min(distance * MissShare, MissDistance)));
    }

    /// <summary>The first place on the ball's way where the athlete gets it, or else the closest one.</summary>
    private (Vector3 Place, float Seconds) FindMeeting(BallMovementData flight)
    {
        const float Step = 0.05f;
        const float Last = 0.95f;

        var way = flight.TargetPosition - flight.StartPosition;
        var length = way.FlattenY().Length();
        var (closest, closestDistance) = ((flight.TargetPosition, length / flight.Speed), float.MaxValue);
        for (var progress = Step; progress <= Last; progress += Step)
        {
            var place = (flight.StartPosition + (way * progress)) with { Y = flight.HeightCurve.Evaluate(progress) };
            var seconds = progress * length / flight.Speed;
            if (CanReach(place, seconds))
            {
                return (place, seconds);
            }

            if (_athlete.DistanceTo(place) < closestDistance)
            {
                (closest, closestDistance) = ((place, seconds), _athlete.DistanceTo(place));
            }
        }

        return closest;
    }

    private bool CanReach(Vector3 place, float seconds) =>
        place.Y <= _parameters.MaxJumpHeight && DistanceToMeet(place) <= Speed * seconds;

    private bool IsForChest(Vector3 place) => place.Y > _parameters.MinJumpHeight;

    /// <summary>How far the athlete has to run to have the ball there within reach.</summary>
    private float DistanceToMeet(Vector3 place) => Math.Max(_athlete.DistanceTo(place) - (IsForChest(place) ? ChestReach : LegReach), 0f);

    private void MoveToInterceptionPoint()
    {
        var secondsLeft = Math.Max((float)(_contactTime - Now), DeltaTime);
        var speed = Math.Min(_athlete.DistanceTo(_place) / secondsLeft, Speed);
        var shown = _athlete.WaitAt(_place, speed, _athlete.GetDirectionTo(_interceptionPoint), _parameters.RotationSpeed);
        if (!_isAnimPlaying)
        {
            _athlete.Show(shown);
        }
    }

    private void PlayInterceptAnimation()
    {
        if (_isAnimPlaying || !HasCome(_contactTime - ReachBallTime))
        {
            return;
        }

        _isAnimPlaying = true;
        _athlete.Animator.SetFloat("InterceptState", IsHigh ? High : _isSliding ? Slide : Low);
        _athlete.SetSkillTrigger(_parameters.SkillTrigger, State, InterceptAnimationName);
    }

    private void TryReceiveBall()
    {
        // Somebody else may have been quicker.
        if (!_isPossible || _ball.BallMovementData != _flight || !_ball.IsMoving() || !_module.IsBallInTransition)
        {
            return;
        }

        // Until he is on his way with it, nobody else may go for the ball.
        _ball.InterceptorId = _athlete.ID;
        _module.OnInterceptSuccess();
        ExecuteAction(_cachedStateActionData!);
        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
        }
        else if (ActionOutcome == ExecuteActionOutcome.Deflected)
        {
            DeflectBall();
        }
    }

    private void DeflectBall()
    {
        var range = _module.Chance.Between(_parameters.MinDeflectRange, _parameters.MaxDeflectRange);
        var yaw = float.DegreesToRadians((_module.Chance.NextSingle() - 0.5f) * _parameters.DeflectConeAngle);
        var way = Vector3.Transform(_athlete.Transform.Forward, Quaternion.CreateFromAxisAngle(Vector3.UnitY, yaw)) * range;
        var destination = _ball.Transform.Position + way;
        BallDeflection.Send(_ball, _module, destination, IsHigh ? _parameters.ChestDeflectData : _parameters.LegDeflectData);
        _module.PlaySound(IsHigh ? "header" : "touch");
    }
}
