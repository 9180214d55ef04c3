using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Client.Match.Bridge;
using Scene.Objects;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Tackles an opponent with the ball. What comes of it is known when the tackle begins, and both athletes show it; the ball changes its
/// owner at the contact.
/// </summary>
public abstract class BaseChallengeState<TStateParameters> : BaseAthleteState, IChallengeExternalState
    where TStateParameters : StateParameters, IChallengeStateParams
{
    /// <summary>In degrees.</summary>
    protected const float SmallestTurn = 1f;

    private const int Points = 4;
    private const int SkillPoints = 6;

    // Of a tackle that missed: so much of it the athlete stumbles.
    private const float RecoveryShare = 0.2f;

    // As the cosine of an angle: two who look at each other.
    private const float FaceToFace = 0.6f;

    private readonly TackleOutOfRangeExecutor _outOfRangeExecutor = new();
    private TStateParameters? _stateParameters;
    private IChallengeHandler _successHandler = null!;
    private IChallengeHandler _failHandler = null!;
    private IChallengeHandler _outOfRangeHandler = null!;
    private IExecuteHandler _catchExecutor = null!;
    private IExecuteHandler _deflectExecutor = null!;
    private IExecuteHandler _missExecutor = null!;
    private double _startTime;
    private double _endMissTime;
    private float _recoveryTime;
    private float _fallAngle;
    private Vector3 _missDirection;

    public string InterceptorId => _athlete.ID;

    public ExecuteActionOutcome ChallengeActionOutcome => ActionIntentOutcome;

    public IDefendStateParameters ChallengeStateParams => StateParameters;

    public abstract string AnimationTrigger { get; }

    public string AnimationState => $"{AnimationTrigger}State";

    public abstract string AnimationStateName { get; }

    /// <summary>Where the tackler heads: known when the tackle begins.</summary>
    public Vector3 TargetPosition { get; private set; }

    /// <summary>Until the moment of contact has passed.</summary>
    public bool IsChallenging { get; protected set; }

    /// <summary>Steps that are left until a standing tackler is at the ball.</summary>
    public int FramesBeforeReachingBall { get; protected set; }

    protected TStateParameters StateParameters => _stateParameters ??= (TStateParameters)_cachedStateActionData!.Parameters;

    protected double EndTime { get; private set; }

    protected bool IsOutOfReach => ActionIntentOutcome == ExecuteActionOutcome.OutOfReach;

    // A skill goes after any ball.
    public override int EnterPoints() =>
        _module.IsKickOffState || Pending is not { } action || action.State != State || !IsTargetFree() ? 0
        : action.GPEAction.IsSkill() ? SkillPoints
        : IsBallBusy() ? 0
        : Points;

    // A tackle is played to its end, except by a goalkeeper or receiver to whom the ball is coming.
    public override bool CanForceExit() => _module.GetBallReceiver() == _athlete.ID;

    // A tackler whom the engine refuses still lunges.
    protected override bool AllowedToFail() => true;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _startTime = Now;
        IsChallenging = true;
        FramesBeforeReachingBall = StateParameters.FramesBeforeReachingBall;
        AllowSteering(false);

        _successHandler = CreateSuccessHandler();
        _failHandler = CreateFailHandler();
        _outOfRangeHandler = CreateOutOfRangeHandler();
        _catchExecutor = CreateCatchExecutor();
        _deflectExecutor = CreateDeflectExecutor();
        _missExecutor = CreateMissExecutor();
        InitializeDefender();
        ValidateActionIntentOutcome();
        TargetPosition = CalculateTargetPosition();
        HandleChallenge(GetChallengeHandler());
    }

    protected override void OnExitInternal()
    {
        _stateParameters = null;
        if (_ball.InterceptorId == _athlete.ID)
        {
            _ball.InterceptorId = null;
        }

        AllowSteering(true);
    }

    protected virtual IChallengeHandler CreateSuccessHandler() => new TackleSuccessHandler(StateParameters, _athlete, State);

    protected virtual IChallengeHandler CreateFailHandler() => new TackleFailHandler(StateParameters, _athlete, State, _ball);

    protected virtual IChallengeHandler CreateOutOfRangeHandler() => new TackleOutOfRangeHandler(StateParameters, _athlete, State);

    protected virtual IExecuteHandler CreateCatchExecutor() => new TackleCatchExecutor(_module, _athlete, _ball);

    protected abstract IExecuteHandler CreateDeflectExecutor();

    protected virtual IExecuteHandler CreateMissExecutor() => new TackleMissExecutor(_module, _ball);

    /// <summary>A step after the contact. A tackler who has missed the ball stumbles aside.</summary>
    protected virtual void MoveToPostInterceptPosition()
    {
        if (ActionIntentOutcome == ExecuteActionOutcome.Miss && _endMissTime > Now)
        {
            _athlete.Rotate(_fallAngle, 1f / _recoveryTime);
            _athlete.MoveToDirection(_missDirection, 1f / _recoveryTime);
        }
    }

    protected void CheckExitCondition()
    {
        MoveToPostInterceptPosition();
        if (EndTime < Now)
        {
            CompleteAction();
        }
    }

    /// <summary>Foot and ball meet.</summary>
    protected void HandleExecution()
    {
        if (!GetExecutor(ActionIntentOutcome).CanExecute())
        {
            return;
        }

        try
        {
            ExecuteAction(_cachedStateActionData!);
        }
        catch (Exception failure)
        {
            // Another athlete may have been quicker. The tackler only plays on to the end.
            ReportFailure(failure);
            return;
        }

        GetExecutor(ActionOutcome).Handle();
    }

    /// <summary>One challenge is over before the next begins, and none begins while a pass is taken or a shot is struck.</summary>
    private bool IsTargetFree() =>
        _module.GetAthletesWithState(ActionState.ReceivePass, ActionState.Kick, ActionState.DefendBall).Count == 0;

    private bool IsBallBusy() =>
        _ball.InterceptorId is not null || _module.IsBallInTransition || _module.IsBallLoose || _ball.IsMoving();

    /// <summary>The opponent reacts at once, to what the engine has said.</summary>
    private void InitializeDefender()
    {
        if (GetDefender() is { } defender)
        {
            defender.Initialize(new TackleDefendBallStateHandler(this, _module));
        }
    }

    private IDefendBallState? GetDefender() =>
        _module.GetAthleteWithBall() is { } holder ? _states.GetState<IDefendBallState>(holder) : null;

    /// <summary>Who may not go for the ball, or comes when it is gone, lunges into the void.</summary>
    private void ValidateActionIntentOutcome()
    {
        if (_ball.IsBusyFor(_athlete.ID) || ActionIntentOutcome == ExecuteActionOutcome.Failed)
        {
            ActionIntentOutcome = ExecuteActionOutcome.OutOfReach;
        }
    }

    private Vector3 CalculateTargetPosition()
    {
        var place = _ball.Transform.Position;
        if (IsOutOfReach)
        {
            place = FindEndOfLunge(place);
        }
        else if (GetDefender() is { } defender && !BallersAreLookingAtEachOther(defender.Forward, defender.Position))
        {
            // A holder who turns away has his body between the tackler and the ball.
            place = defender.Position;
        }

        return place with { Y = _athlete.Transform.Position.Y };
    }

    private Vector3 FindEndOfLunge(Vector3 ball)
    {
        var reach = StateParameters.OutOfRangeDistance * _module.GetDistanceBetweenTiles();
        var place = _athlete.Transform.Position + (_athlete.GetDirectionTo(ball) * reach);
        var tile = _module.GetClosestTileTo(place);
        return tile.IsOut() ? _module.GetTilePosition(tile.NonOut()) : place;
    }

    private bool BallersAreLookingAtEachOther(Vector3 opponentForward, Vector3 opponentPosition)
    {
        var way = _athlete.GetDirectionTo(opponentPosition);
        return Vector3.Dot(opponentForward, -way) > FaceToFace && Vector3.Dot(_athlete.Transform.Forward, way) > FaceToFace;
    }

    private IChallengeHandler GetChallengeHandler() =>
        _ball.IsBusyFor(_athlete.ID) || IsOutOfReach ? _outOfRangeHandler : IsWon ? _successHandler : _failHandler;

    private void HandleChallenge(IChallengeHandler handler)
    {
        handler.Handle(AnimationState, AnimationTrigger);
        SetTackleEndTime(handler.GetDuration());
        StartRoutine(WaitForAnimationToEnd());
        if (IsWon)
        {
            // Until it is his, no other athlete may try.
            _ball.InterceptorId = _athlete.ID;
        }
    }

    private void SetTackleEndTime(float duration)
    {
        EndTime = _startTime + duration;
        _recoveryTime = duration * RecoveryShare;
        _endMissTime = _startTime + _recoveryTime + (_module.AverageDeltaTime * FramesBeforeReachingBall);
        _fallAngle = StateParameters.MissAngle * (_module.Chance.Next(2) == 0 ? -1f : 1f);
        _missDirection = _fallAngle == 0f ? _athlete.Transform.Forward : _athlete.Transform.Right * MathF.Sign(_fallAngle);
    }

    /// <summary>Ends the challenge together with its animation.</summary>
    private IEnumerator<Wait> WaitForAnimationToEnd()
    {
        // The animator has its turn later: until then it may still show the challenge before this one.
        yield return Wait.NextStep;
        var skill = StateParameters.SkillTrigger;
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(
            skill == ActionSkillTrigger.Default ? AnimationStateName : skill.ToString()));
        EndTime = 0d;
    }

    private IExecuteHandler GetExecutor(ExecuteActionOutcome outcome) => outcome switch
    {
        ExecuteActionOutcome.Deflected => _deflectExecutor,
        ExecuteActionOutcome.Catch => _catchExecutor,
        ExecuteActionOutcome.OutOfReach => _outOfRangeExecutor,
        _ => _missExecutor,
    };
}
