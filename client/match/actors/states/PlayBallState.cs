using System.Numerics;
using Client.Core.Tools;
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

    // Somebody who turns that far stops for it.
    private const float LargestRunningTurn = 135f;

    private Vector3 _runDirection;
    private float? _runSpeed;
    private double? _contactTime;

    /// <summary>Whether the ball has left the foot.</summary>
    public bool BallMoveInitiated { get; private set; }

    protected TParameters Parameters { get; private set; } = new();

    /// <summary>
    /// The trigger of the usual swing. The float that says whether it is a high one is called like it, with "Mode" behind.
    /// </summary>
    protected abstract string DefaultSkillTrigger { get; }

    /// <summary>Where the ball is to go.</summary>
    protected abstract Vector3 Target { get; }

    protected override bool IsEnding => BallMoveInitiated;

    private bool IsBallContactDelayComplete => _contactTime is { } time && HasCome(time);

    private bool FromMoveState => Context.PreviousStateData is { State: ActionState.Move, Parameters: MoveStateParameters };

    public override int EnterPoints() =>
        Pending is { } action && action.State == State && HasBall ? action.GPEAction.IsSkill() ? SkillPoints : Points : 0;

    // The rules have sent the ball on its way: kept at the foot, it would be nobody's to play for the rest of the match.
    public override bool CanForceExit() => BallMoveInitiated;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _contactTime = null;
        _runSpeed = null;
        _runDirection = _athlete.Transform.Forward;
        Parameters = (TParameters)_cachedStateActionData!.Parameters;
        ExecuteAction(_cachedStateActionData);
    }

    protected override void UpdateInternal()
    {
        if (BallMoveInitiated)
        {
            RunOn();
            if (HasCome(_contactTime!.Value + Parameters.Recovery))
            {
                CompleteAction();
            }
        }
        else if (!_ball.IsAttachedTo(_athlete.SceneObject))
        {
            // Somebody has stopped play.
            OnAbandoned();
            CompleteAction();
        }
        else
        {
            Prepare();
        }
    }

    // Whoever waits for the next ball asks before that one has begun: it must not be taken for this one.
    protected override void OnExitInternal() => BallMoveInitiated = false;

    /// <summary>The swing begins: how the ball is to fly is known now, and whoever waits for it may get ready.</summary>
    protected virtual void InitBallData()
    {
    }

    /// <summary>Foot and ball meet.</summary>
    protected abstract void InitiateBallMove();

    /// <summary>The ball is gone before the athlete could play it.</summary>
    protected virtual void OnAbandoned()
    {
    }

    /// <summary>A step of the run out of which the ball is played: nobody stops dead for it.</summary>
    /// <param name="heading">Where to.</param>
    /// <param name="speed">In units a second.</param>
    /// <returns>What is left of the speed after this step.</returns>
    protected virtual float RunOn(Vector3 heading, float speed) => _athlete.RunOut(heading, speed);

    private void Prepare()
    {
        var angle = RotateAthlete();
        _runSpeed ??= FromMoveState && angle <= LargestRunningTurn
            ? ((MoveStateParameters)Context.PreviousStateData!.Parameters).AthleteSpeedWithBall
            : 0f;
        RunOn();
        if (_contactTime == null)
        {
            if (!ShouldRotateAthlete(angle))
            {
                Swing();
            }
        }
        else if (IsBallContactDelayComplete)
        {
            BallMoveInitiated = true;
            InitiateBallMove();
        }
    }

    /// <summary>Whether the turn would not be over when foot and ball meet.</summary>
    private bool ShouldRotateAthlete(float angle) => angle > Parameters.AthleteRotationSpeed * Parameters.BallContactDelay;

    /// <summary>Turns to where the ball is to go. The answer is what was missing, in degrees.</summary>
    private float RotateAthlete()
    {
        var direction = _athlete.GetDirectionTo(Target);
        var angle = Math.Abs(_athlete.AngleTo(direction));
        if (direction != Vector3.Zero)
        {
            _athlete.Rotate(Turn.Towards(direction), Parameters.AthleteRotationSpeed);
        }

        return angle;
    }

    private void Swing()
    {
        _contactTime = Now + Parameters.BallContactDelay;
        _athlete.Animator.SetFloat($"{DefaultSkillTrigger}Mode", Parameters.IsHigh ? 1f : 0f);
        _athlete.SetSkillTrigger(Parameters.SkillTrigger, State, DefaultSkillTrigger);
        InitBallData();
    }

    private void RunOn() => _runSpeed = RunOn(_runDirection, _runSpeed!.Value);
}
