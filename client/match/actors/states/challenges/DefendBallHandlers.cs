using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// How an athlete with the ball takes one challenge, from its first step on: it runs on with the ball, or stays behind without it.
/// </summary>
public abstract class BaseDefendBallStateHandler(IChallengeExternalState challenger, IMatchActorsModuleInternal module)
{
    // The part of the time on the ground that the fall itself takes.
    private const float FallShare = 0.2f;

    protected readonly IMatchActorsModuleInternal _module = module;
    protected IAthleteStateProvider _athlete = null!;
    protected float _fallAngle;
    private DefendBallStateParameters _parameters = null!;
    private Action _onComplete = null!;
    private Vector3 _fallDirection;
    private double _startTime;
    private double _endFallTime;
    private float _recoveryTime;
    private float _speed;

    public IChallengeExternalState ChallengeExternalState { get; } = challenger;

    public bool IsBallLost { get; private set; }

    /// <summary>Whether the athlete is thrown aside.</summary>
    protected virtual bool ShouldFall => _endFallTime > Now;

    private double Now => _athlete.SceneObject.World.Time.Elapsed;

    /// <param name="athlete">Who has the ball.</param>
    /// <param name="parameters">How that one takes it.</param>
    /// <param name="onComplete">Called when the athlete may go on.</param>
    public void Initialize(IAthleteStateProvider athlete, DefendBallStateParameters parameters, Action onComplete)
    {
        (_athlete, _parameters, _onComplete) = (athlete, parameters, onComplete);
        _startTime = Now;
        IsBallLost = ChallengeExternalState.ChallengeActionOutcome is ExecuteActionOutcome.Deflected or ExecuteActionOutcome.Catch;
        var durations = ChallengeExternalState.ChallengeStateParams;
        _recoveryTime = IsBallLost ? durations.DefendBallFailTime : durations.DefendBallSuccessTime;
        _speed = IsBallLost ? 0f : parameters.Speed;
        if (_module.GetAthleteData(ChallengeExternalState.InterceptorId) is { } opponent)
        {
            OnInitialized(opponent, parameters.FallAngle);
            _fallDirection = _athlete.Transform.Right * (_fallAngle < 0f ? -1f : 1f);
            _endFallTime = _startTime + (_recoveryTime * FallShare);
        }
    }

    /// <summary>Once a step.</summary>
    /// <param name="isDefendBallAnimFinished">Whether there is nothing left to be seen of it.</param>
    public void Update(bool isDefendBallAnimFinished)
    {
        if (_speed > 0f)
        {
            _athlete.MoveInside(_athlete.Transform.Forward, _speed, _module);
        }
        else if (ShouldFall)
        {
            var speed = 1f / (_recoveryTime * FallShare);
            _athlete.Rotate(_fallAngle, speed);
            _athlete.MoveInside(_fallDirection, speed, _module);
        }

        if (Now > _startTime + _recoveryTime && isDefendBallAnimFinished)
        {
            _onComplete();
        }
    }

    /// <summary>Shows the athlete's side of it, and decides to which side he would fall: right above 0.</summary>
    protected abstract void OnInitialized(AthleteModel opponent, float fallAngle);

    protected void PlayDefendBallAnimation(int outcome)
    {
        if (IsBallLost || _parameters.SkillTrigger == ActionSkillTrigger.Default)
        {
            _athlete.Animator.SetFloat(ChallengeExternalState.AnimationState, outcome);
            _athlete.SetAnimatorTrigger(ChallengeExternalState.AnimationTrigger);
        }
        else
        {
            _athlete.SetSkillTrigger(_parameters.SkillTrigger, ActionState.DefendBall, ChallengeExternalState.AnimationTrigger);
        }
    }
}

/// <summary>Against a tackle. Only from behind does it throw the holder aside.</summary>
internal sealed class TackleDefendBallStateHandler(IChallengeExternalState challenger, IMatchActorsModuleInternal module)
    : BaseDefendBallStateHandler(challenger, module)
{
    private ChallengeAnimationOutcome _animationOutcome;

    protected override bool ShouldFall => _animationOutcome == ChallengeAnimationOutcome.OpponentLoseBack && base.ShouldFall;

    protected override void OnInitialized(AthleteModel opponent, float fallAngle)
    {
        var side = BallUtils.GetOpponentRelativePosition(_athlete.Transform, _module.GetTilePosition(opponent.Cords));
        _animationOutcome = (side == DirectionType.Front, IsBallLost) switch
        {
            (true, true) => ChallengeAnimationOutcome.OpponentLoseFront,
            (true, false) => ChallengeAnimationOutcome.FailOpponentFront,
            (false, true) => ChallengeAnimationOutcome.OpponentLoseBack,
            (false, false) => ChallengeAnimationOutcome.FailOpponentBack,
        };
        PlayDefendBallAnimation((int)_animationOutcome);
        _fallAngle = _module.Chance.Next(2) == 0 ? -fallAngle : fallAngle;
    }
}

/// <summary>Against a steal: to the side that the opponent has left with the ball.</summary>
internal sealed class StealDefendBallStateHandler(
    IChallengeExternalState challenger,
    IMatchActorsModuleInternal module,
    int defenderAnimationOutcome,
    StealAnimationOutcome attackerAnimationOutcome)
    : BaseDefendBallStateHandler(challenger, module)
{
    protected override void OnInitialized(AthleteModel opponent, float fallAngle)
    {
        PlayDefendBallAnimation(defenderAnimationOutcome);
        _fallAngle = attackerAnimationOutcome switch
        {
            StealAnimationOutcome.FrontSuccess => IsOnTheLeft(opponent.ID) ? fallAngle : -fallAngle,
            StealAnimationOutcome.SuccessBackRight => fallAngle,
            _ => -fallAngle,
        };
    }

    private bool IsOnTheLeft(string opponent) =>
        Vector3.Dot(_module.GetPositionData(opponent).Position - _athlete.Transform.Position, _athlete.Transform.Right) < 0f;
}
