using System.Numerics;
using Client.Core.Animation;
using Client.Match.Bridge;
using Scene.Objects;
using Scene.Time;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Goes for the ball of an opponent: a lunge, the contact, and the time that it takes to go on from there. What comes of it is known with
/// the lunge; the ball changes its owner at the contact.
/// </summary>
public abstract class BaseChallengeState<TStateParameters> : BaseAthleteState, IChallengeExternalState
    where TStateParameters : TackleStateParameters
{
    // Of a lunge that missed: so much of it the athlete stumbles.
    private const float RecoveryShare = 0.2f;

    private string? _holder;
    private double _moveTime;
    private double _endTime;
    private double _endMissTime;
    private float _recoveryTime;
    private float _fallAngle;

    public string InterceptorId => _athlete.ID;

    public ExecuteActionOutcome ChallengeActionOutcome => ActionIntentOutcome;

    public IDefendStateParameters ChallengeStateParams => StateParameters;

    public double ContactTime { get; private set; }

    /// <summary>Also starts the other side's part.</summary>
    public abstract string AnimationTrigger { get; }

    public string AnimationState => $"{AnimationTrigger}State";

    /// <summary>What the animator is in while it shows the challenge.</summary>
    protected abstract string AnimationStateName { get; }

    protected TStateParameters StateParameters { get; set; } = null!;

    /// <summary>Who defends the ball; nobody against a lunge into the void.</summary>
    protected IDefendBallState? Defender { get; private set; }

    /// <summary>Where somebody lunges who cannot reach the ball.</summary>
    protected Vector3 TargetPosition { get; private set; }

    /// <summary>Until foot and ball have met.</summary>
    protected bool IsChallenging { get; private set; }

    protected bool IsWon => ActionIntentOutcome is ExecuteActionOutcome.Catch or ExecuteActionOutcome.Deflected;

    private bool IsOutOfReach => ActionIntentOutcome == ExecuteActionOutcome.OutOfReach;

    public override bool CanForceExit() => false;

    /// <summary>Somebody has the ball, and nobody else is at it.</summary>
    protected bool IsTargetFree() =>
        !_module.IsKickOffState
        && !_module.IsBallInTransition
        && !_module.IsBallLoose
        && _ball.InterceptorId == null
        && _module.GetAthleteWithBall() is { } holder
        && holder != _athlete.ID
        && _module.GetCurrentState(holder) != ActionState.GKSave
        && !IsAnybodyBusy();

    /// <summary>One challenge is over before the next begins, and none begins while a pass is taken or a shot is struck.</summary>
    protected bool IsAnybodyBusy() =>
        _module.GetAthletesWithState(ActionState.DefendBall, ActionState.ReceivePass, ActionState.Kick).Count > 0;

    // A pressed button always shows something, even when the athlete still has to rest.
    protected override bool AllowedToFail() => true;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        if (IsSelected)
        {
            _module.AllowPlayerMove(false);
        }
    }

    /// <summary>The lunge begins; what comes of it is in <see cref="BaseAthleteState.ActionIntentOutcome"/>.</summary>
    protected void StartChallenge()
    {
        _holder = _module.GetAthleteWithBall();
        IsChallenging = true;
        _moveTime = Now + StateParameters.MovementDelay;
        ContactTime = _moveTime + (StateParameters.FramesBeforeReachingBall * GameTime.StepSeconds);
        ValidateActionIntentOutcome();
        InitializeDefender();
        HandleChallenge(GetChallengeHandler());
        TargetPosition = CalculateTargetPosition();
    }

    /// <summary>A step of the challenge, from the lunge on.</summary>
    protected void UpdateChallenge()
    {
        if (!IsChallenging)
        {
            CheckExitCondition();
            return;
        }

        if (HasCome(_moveTime))
        {
            MoveToTarget();
        }

        if (HasCome(ContactTime))
        {
            IsChallenging = false;
            HandleExecution();
        }
    }

    protected abstract IChallengeHandler CreateSuccessHandler();

    protected abstract IChallengeHandler CreateFailHandler();

    protected abstract IChallengeHandler CreateOutOfRangeHandler();

    protected virtual BaseDefendBallStateHandler CreateDefendHandler() => new TackleDefendBallStateHandler(this, _module);

    protected virtual Vector3 CalculateTargetPosition()
    {
        var reach = StateParameters.OutOfRangeDistance * _module.GetDistanceBetweenTiles();
        return _athlete.Transform.Position + (_athlete.GetDirectionTo(_ball.Transform.Position) * reach);
    }

    /// <summary>What the challenger runs at on the way to the contact.</summary>
    protected virtual Vector3 GetAim() => _ball.Transform.Position;

    /// <summary>A step after the contact. Whoever has missed the ball stumbles past; whoever was too far away still comes closer.</summary>
    protected virtual void MoveToPostInterceptPosition()
    {
        if (IsOutOfReach)
        {
            Lunge();
        }
        else if (ActionIntentOutcome == ExecuteActionOutcome.Miss && !HasCome(_endMissTime))
        {
            _athlete.Rotate(_fallAngle, 1f / _recoveryTime);
            var aside = _athlete.Transform.Right * MathF.Sign(_fallAngle);
            Move(_fallAngle == 0f ? _athlete.Transform.Forward : aside, 1f / _recoveryTime);
        }
    }

    protected void Move(Vector3 direction, float speed) => _athlete.MoveInside(direction, speed, _module);

    protected override void OnExitInternal()
    {
        if (_ball.InterceptorId == _athlete.ID)
        {
            _ball.InterceptorId = null;
        }

        if (IsSelected)
        {
            _module.AllowPlayerMove(true);
        }
    }

    /// <summary>Who may not go for the ball, or comes when it is gone, lunges into the void.</summary>
    private void ValidateActionIntentOutcome()
    {
        if (_ball.IsBusyFor(_athlete.ID) || (!IsWon && ActionIntentOutcome != ExecuteActionOutcome.Miss))
        {
            ActionIntentOutcome = ExecuteActionOutcome.OutOfReach;
        }
    }

    private void InitializeDefender()
    {
        Defender = _holder == null || IsOutOfReach ? null : _states.GetState<IDefendBallState>(_holder);
        Defender?.Initialize(CreateDefendHandler());
    }

    private IChallengeHandler GetChallengeHandler() =>
        IsWon ? CreateSuccessHandler() : IsOutOfReach ? CreateOutOfRangeHandler() : CreateFailHandler();

    private void HandleChallenge(IChallengeHandler handler)
    {
        handler.Handle(AnimationState, AnimationTrigger);
        SetTackleEndTime(handler.GetDuration());
        StartRoutine(WaitForAnimationToEnd());
        if (IsWon)
        {
            _ball.InterceptorId = _athlete.ID;
        }
    }

    private void SetTackleEndTime(float duration)
    {
        _endTime = Now + duration;
        _recoveryTime = duration * RecoveryShare;
        _endMissTime = ContactTime + _recoveryTime;
        _fallAngle = StateParameters.MissAngle * (_module.Chance.Next(2) == 0 ? -1f : 1f);
    }

    /// <summary>Foot and ball come together at the moment of contact, wherever the opponent runs meanwhile.</summary>
    private void MoveToTarget()
    {
        if (IsOutOfReach)
        {
            Lunge();
            return;
        }

        var isHeld = _module.GetAthleteWithBall() == _holder;
        var direction = _athlete.GetDirectionTo(isHeld ? GetAim() : _ball.Transform.Position);
        _athlete.RotateTo(direction, StateParameters.AthleteRotationSpeed);
        var distance = Math.Max(_athlete.DistanceTo(_ball.Transform.Position) - StateParameters.PreInterceptDistance, 0f);
        var secondsLeft = Math.Max((float)(ContactTime - Now), DeltaTime);
        Move(direction, Math.Min(distance / secondsLeft, StateParameters.LungeSpeed));
    }

    /// <summary>A step into the void.</summary>
    private void Lunge()
    {
        var direction = _athlete.GetDirectionTo(TargetPosition);
        _athlete.RotateTo(direction, StateParameters.AthleteRotationSpeed);
        Move(direction, Math.Min(_athlete.DistanceTo(TargetPosition) / GameTime.StepSeconds, StateParameters.OutOfRangeSpeed));
    }

    private void HandleExecution()
    {
        // The opponent may have played the ball before it came to this.
        if (_module.GetAthleteWithBall() != _holder || !GetExecutor(ActionIntentOutcome).CanExecute())
        {
            return;
        }

        // Reported also when it is lost: the engine would take the next challenge for a part of this one.
        ExecuteAction(_cachedStateActionData!);
        GetExecutor(HasBall ? ExecuteActionOutcome.Catch : ActionOutcome).Handle();
        if (IsWon)
        {
            _module.PlaySound(StateParameters.Sound);
            _athlete.ShowImpact();
        }

        if (HasBall && IsSelected)
        {
            _module.AllowPlayerMove(true);
        }
    }

    private IExecuteHandler GetExecutor(ExecuteActionOutcome outcome) => outcome switch
    {
        ExecuteActionOutcome.Catch => new TackleCatchExecutor(_module, _athlete, _ball),
        ExecuteActionOutcome.Deflected => new TackleDeflectExecutor(_module, _athlete, _ball, StateParameters),
        ExecuteActionOutcome.OutOfReach => new TackleOutOfRangeExecutor(),
        _ => new TackleMissExecutor(_module, _ball),
    };

    /// <summary>Nobody stands there any longer than there is something to be seen.</summary>
    private IEnumerator<Wait> WaitForAnimationToEnd()
    {
        // The animator has its turn later: until then it may still show the challenge before this one.
        yield return Wait.NextStep;
        var skill = StateParameters.SkillTrigger;
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(
            skill == ActionSkillTrigger.Default ? AnimationStateName : skill.ToString()));
        _endTime = Now;
    }

    private void CheckExitCondition()
    {
        if (HasCome(_endTime))
        {
            CompleteAction();
        }
        else
        {
            MoveToPostInterceptPosition();
        }
    }
}
