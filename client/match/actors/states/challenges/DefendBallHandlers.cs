using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// How an athlete with the ball takes one challenge: it runs on with the ball, or shows at the contact that it has lost it and stays
/// behind.
/// </summary>
public abstract class BaseDefendBallStateHandler(IChallengeExternalState challenger, IMatchActorsModuleInternal module)
{
    // Of the time that a fall takes: so much of it leads aside.
    private const float FallShare = 0.2f;

    private const string FallClip = "Fall";
    private const string FallSound = "fall";
    private const float SecondsToGround = 0.3f;

    protected readonly IMatchActorsModuleInternal _module = module;
    protected IAthleteStateProvider _athlete = null!;
    private DefendBallStateParameters _parameters = null!;
    private Action _onComplete = null!;
    private double _startTime;
    private double _endFallTime;
    private float _recoveryTime;
    private float _speed;
    private double _landingTime = double.MaxValue;
    private bool _hasReacted;

    protected IChallengeExternalState ChallengeExternalState { get; } = challenger;

    protected bool IsBallLost { get; private set; }

    /// <summary>Whether the foot has come and the ball is still here.</summary>
    public bool HasKeptBall => !IsBallLost && Now >= ChallengeExternalState.ContactTime;

    /// <summary>Whether the athlete is pushed aside.</summary>
    protected virtual bool ShouldFall => Now < _endFallTime;

    private double Now => _athlete.SceneObject.World.Time.Elapsed;

    /// <param name="athlete">Who has the ball.</param>
    /// <param name="parameters">How that one takes it.</param>
    /// <param name="speed">With which it runs on.</param>
    /// <param name="onComplete">Called when the athlete may go on.</param>
    public void Initialize(IAthleteStateProvider athlete, DefendBallStateParameters parameters, float speed, Action onComplete)
    {
        (_athlete, _parameters, _onComplete) = (athlete, parameters, onComplete);
        _startTime = Now;
        IsBallLost = ChallengeExternalState.ChallengeActionOutcome is ExecuteActionOutcome.Deflected or ExecuteActionOutcome.Catch;
        _speed = IsBallLost ? speed : Math.Max(speed, parameters.Speed);
        var durations = ChallengeExternalState.ChallengeStateParams;
        _recoveryTime = IsBallLost ? durations.DefendBallFailTime : durations.DefendBallSuccessTime;
    }

    /// <summary>Once a step.</summary>
    public void Update()
    {
        // Who keeps the ball evades at once; who loses it does so when the foot comes.
        if (!_hasReacted && (!IsBallLost || Now >= ChallengeExternalState.ContactTime))
        {
            _hasReacted = true;
            _endFallTime = Now + (_recoveryTime * FallShare);
            _landingTime = Now + SecondsToGround;
            PlayDefendBallAnimation(ChooseOutcome());
        }

        if (Now >= _landingTime)
        {
            _landingTime = double.MaxValue;
            if (_athlete.Animator.Pose.Clip == FallClip)
            {
                _module.PlaySound(FallSound);
            }
        }

        if (!_hasReacted || !IsBallLost)
        {
            Move(_athlete.Transform.Forward, _speed);
        }
        else if (ShouldFall)
        {
            var (angle, speed) = (GetFallAngle(_parameters.FallAngle), 1f / (_recoveryTime * FallShare));
            _athlete.Rotate(angle, speed);
            Move(_athlete.Transform.Right * MathF.Sign(angle), speed);
        }

        if (Now >= _startTime + _recoveryTime)
        {
            _onComplete();
        }
    }

    /// <summary>What the challenger's animation shows of this athlete.</summary>
    protected abstract int ChooseOutcome();

    /// <summary>To which side the athlete falls: right above 0.</summary>
    protected abstract float GetFallAngle(float angle);

    private void PlayDefendBallAnimation(int outcome)
    {
        _athlete.Animator.SetFloat(ChallengeExternalState.AnimationState, outcome);
        if (IsBallLost)
        {
            _athlete.SetAnimatorTrigger(ChallengeExternalState.AnimationTrigger);
            _athlete.ShowImpact();
        }
        else
        {
            _athlete.SetSkillTrigger(_parameters.SkillTrigger, ActionState.DefendBall, ChallengeExternalState.AnimationTrigger);
        }
    }

    private void Move(Vector3 direction, float speed) => _athlete.MoveInside(direction, speed, _module);
}

/// <summary>Against a tackle. Only from behind does it throw somebody aside.</summary>
internal sealed class TackleDefendBallStateHandler(IChallengeExternalState challenger, IMatchActorsModuleInternal module)
    : BaseDefendBallStateHandler(challenger, module)
{
    private ChallengeAnimationOutcome _animationOutcome;
    private float _side;

    protected override bool ShouldFall => _animationOutcome == ChallengeAnimationOutcome.OpponentLoseBack && base.ShouldFall;

    protected override int ChooseOutcome()
    {
        var place = _module.GetPositionData(ChallengeExternalState.InterceptorId).Position;
        var isInFront = BallUtils.GetOpponentRelativePosition(_athlete.Transform, place) == DirectionType.Front;
        _side = _module.Chance.Next(2) == 0 ? -1f : 1f;
        _animationOutcome = (isInFront, IsBallLost) switch
        {
            (true, true) => ChallengeAnimationOutcome.OpponentLoseFront,
            (true, false) => ChallengeAnimationOutcome.FailOpponentFront,
            (false, true) => ChallengeAnimationOutcome.OpponentLoseBack,
            (false, false) => ChallengeAnimationOutcome.FailOpponentBack,
        };
        return (int)_animationOutcome;
    }

    protected override float GetFallAngle(float angle) => angle * _side;
}

/// <summary>Against a steal: away from where it comes.</summary>
internal sealed class StealDefendBallStateHandler(
    IChallengeExternalState challenger,
    IMatchActorsModuleInternal module,
    StealAnimationOutcome defenderAnimationOutcome,
    StealAnimationOutcome attackerAnimationOutcome)
    : BaseDefendBallStateHandler(challenger, module)
{
    protected override int ChooseOutcome() => (int)defenderAnimationOutcome;

    protected override float GetFallAngle(float angle) => attackerAnimationOutcome switch
    {
        StealAnimationOutcome.SuccessBackRight => -angle,
        StealAnimationOutcome.SuccessBackLeft => angle,
        _ => IsOnTheLeft() ? angle : -angle,
    };

    private bool IsOnTheLeft()
    {
        var stealer = _module.GetPositionData(ChallengeExternalState.InterceptorId).Position;
        return Vector3.Dot(stealer - _athlete.Transform.Position, _athlete.Transform.Right) < 0f;
    }
}
