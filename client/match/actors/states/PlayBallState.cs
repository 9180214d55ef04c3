using System.Numerics;
using Client.Core.Tools;
using Client.Match.Actors.Ball;
using Scene.Objects;

namespace Client.Match.Actors.States;

/// <summary>
/// Plays the ball away. For the rules the ball is on its way from the start; for the eye the athlete first turns and swings the leg, and
/// the ball leaves at the moment of contact. The swing begins as soon as the turn will be over by then.
/// </summary>
public abstract class PlayBallState<TParameters> : BaseAthleteState
    where TParameters : PlayBallParameters, new()
{
    private const int Points = 4;
    private const int SkillPoints = 6;

    private Vector3 _runDirection;
    private float? _runSpeed;
    private double? _contactTime;

    protected TParameters Parameters { get; private set; } = new();

    /// <summary>Whether the ball has left the foot.</summary>
    protected bool IsReleased { get; private set; }

    protected abstract string Animation { get; }

    /// <summary>Where the ball is to go.</summary>
    protected abstract Vector3 Target { get; }

    public override int EnterPoints() =>
        Pending is { } action && action.State == State && HasBall ? action.GPEAction.IsSkill() ? SkillPoints : Points : 0;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _contactTime = null;
        _runSpeed = null;
        _runDirection = _athlete.Transform.Forward;
        IsReleased = false;
        Parameters = (TParameters)_cachedStateActionData!.Parameters;
        ExecuteAction(_cachedStateActionData);
    }

    protected override void UpdateInternal()
    {
        if (!IsReleased)
        {
            Prepare();
        }
        else if (HasCome(_contactTime!.Value + Parameters.Recovery) && IsBallAway())
        {
            CompleteAction();
        }
    }

    protected override void OnExitInternal()
    {
    }

    /// <summary>The swing begins: whoever waits for the ball may get ready.</summary>
    protected virtual void OnSwing()
    {
    }

    /// <summary>Foot and ball meet.</summary>
    protected abstract void Release();

    /// <summary>The ball is not there any more: somebody has stopped play.</summary>
    protected virtual void OnAbandoned()
    {
    }

    /// <summary>Whether the athlete has nothing more to do with the ball.</summary>
    protected virtual bool IsBallAway() => true;

    /// <summary>The flight that belongs to the distance, from the ball to the target.</summary>
    protected BallMovementData CreateFlight()
    {
        var share = _cachedStateActionData!.DistanceFromMax(_athlete.Transform.Position);
        return new BallMovementData(Parameters.BallMovements.BallMovementDataFor(share))
        {
            StartPosition = _ball.Transform.Position,
            TargetPosition = Target,
        };
    }

    private void Prepare()
    {
        if (!_ball.IsAttachedTo(_athlete.SceneObject))
        {
            OnAbandoned();
            CompleteAction();
            return;
        }

        var direction = _athlete.DirectionTo(Target);
        var angle = Math.Abs(_athlete.AngleTo(direction));
        if (direction != Vector3.Zero)
        {
            _athlete.Rotate(Turn.Towards(direction), Parameters.AthleteRotationSpeed);
        }

        RunOn();
        if (_contactTime is not { } contactTime)
        {
            if (angle <= Parameters.AthleteRotationSpeed * Parameters.BallContactDelay)
            {
                _contactTime = Now + Parameters.BallContactDelay;
                _athlete.Animator.SetFloat($"{Animation}Mode", Parameters.IsHigh ? 1f : 0f);
                _athlete.SetAnimatorTrigger(Animation);
                OnSwing();
            }
        }
        else if (HasCome(contactTime))
        {
            IsReleased = true;
            Release();
        }
    }

    /// <summary>Nobody stops dead to play a ball out of a run.</summary>
    private void RunOn()
    {
        const float Slowing = 0.9f;

        _runSpeed ??= Context.PreviousStateData is { State: ActionState.Move, Parameters: MoveStateParameters run } ? run.AthleteSpeedWithBall : 0f;
        if (_runSpeed > 0f)
        {
            _athlete.MoveToDirection(_runDirection, _runSpeed.Value);
            _runSpeed *= Slowing;
        }
    }
}
