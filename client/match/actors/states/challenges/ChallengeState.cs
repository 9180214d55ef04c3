using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>
/// Goes for the ball of an opponent: a lunge, the contact, and the time that it takes to go on from there. What comes of it is known with the
/// lunge; the ball changes its owner at the contact.
/// </summary>
public abstract class ChallengeState : BaseAthleteState
{
    // So far in front of the body the foot meets the ball.
    private const float FootReach = 0.6f;

    // An athlete who cannot reach the ball lunges all the same.
    private const float OutOfReachSpeed = 5f;
    private const float Slowing = 0.9f;

    private ChallengeParameters _parameters = null!;
    private string? _holder;
    private double _contactTime;
    private double _endTime;
    private float _speed;
    private bool _hasMet;

    /// <summary>The trigger of the animator. The float that says what is to be seen is called like it, with "State" behind.</summary>
    protected abstract string Animation { get; }

    protected bool IsWon => ActionIntentOutcome is ExecuteActionOutcome.Catch or ExecuteActionOutcome.Deflected;

    private bool IsOutOfReach => !IsWon && ActionIntentOutcome != ExecuteActionOutcome.Miss;

    public override bool CanForceExit() => false;

    /// <summary>Somebody has the ball, and nobody else is at it.</summary>
    protected bool IsBallThere() =>
        !_module.IsKickOffState
        && !_module.IsBallInTransition
        && !_module.IsBallLoose
        && _ball.InterceptorId == null
        && _module.GetAthleteWithBall() is { } holder
        && holder != _athlete.ID
        && _module.GetCurrentState(holder) is not (ActionState.DefendBall or ActionState.GKSave);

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
    protected void Lunge(ChallengeParameters parameters)
    {
        _parameters = parameters;
        _holder = _module.GetAthleteWithBall();
        _hasMet = false;
        _speed = 0f;
        _contactTime = Now + parameters.ContactDelay;
        _endTime = Now + (IsWon ? parameters.DurationSuccess : IsOutOfReach ? parameters.DurationOutOfRange : parameters.DurationFail);
        if (IsWon)
        {
            _ball.InterceptorId = _athlete.ID;
        }

        if (_holder != null && !IsOutOfReach)
        {
            _states.GetState<IDefendBallState>(_holder)?.Initialize(new Challenge(
                Animation,
                IsWon,
                _athlete.Transform.Position,
                _contactTime,
                Now + (IsWon ? parameters.DefendBallFailTime : parameters.DefendBallSuccessTime)));
        }

        _athlete.Show(Animation, IsWon ? ChallengeAnimationOutcome.Success
            : IsOutOfReach ? ChallengeAnimationOutcome.OutOfReach : ChallengeAnimationOutcome.Fail);
    }

    /// <summary>A step of the challenge, from the lunge on.</summary>
    protected void GoOn()
    {
        if (!_hasMet)
        {
            Approach();
            if (HasCome(_contactTime))
            {
                _hasMet = true;
                Meet();
            }
        }
        else if (HasCome(_endTime))
        {
            CompleteAction();
        }
        else
        {
            RunOut();
        }
    }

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

    /// <summary>Foot and ball come together at the moment of contact, wherever the opponent runs meanwhile.</summary>
    private void Approach()
    {
        var ball = _ball.Transform.Position;
        _athlete.TurnTo(_athlete.DirectionTo(ball), _parameters.AthleteRotationSpeed);
        var distance = Math.Max(_athlete.DistanceTo(ball) - FootReach, 0f);
        var secondsLeft = Math.Max((float)(_contactTime - Now), DeltaTime);
        _speed = Math.Min(distance / secondsLeft, IsOutOfReach ? OutOfReachSpeed : _parameters.LungeSpeed);
        Move(_athlete.DirectionTo(ball));
    }

    private void RunOut()
    {
        _speed *= Slowing;
        Move(_athlete.Transform.Forward);
    }

    /// <summary>No lunge leads off the pitch.</summary>
    private void Move(Vector3 direction)
    {
        var next = _athlete.Transform.Position + (direction * (_speed * DeltaTime));
        if (_speed > 0f && !_module.GetClosestTileTo(next).IsOut())
        {
            _athlete.MoveToDirection(direction, _speed);
        }
    }

    private void Meet()
    {
        // The opponent may have played the ball before it came to this.
        if (IsOutOfReach || _holder == null || _module.GetAthleteWithBall() != _holder)
        {
            return;
        }

        // Reported also when it is lost: the engine would take the next challenge for a part of this one.
        ExecuteAction(_cachedStateActionData!);
        if (HasBall)
        {
            _ball.AttachBallToAthlete(_athlete.BallParent, _athlete.ID);
            _module.PlaySound(_parameters.Deflection.Sound);
            _athlete.ShowImpact();
        }
        else if (ActionOutcome == ExecuteActionOutcome.Deflected)
        {
            _parameters.Deflection.Play(_ball, _module, _athlete.Transform.Forward);
            _athlete.ShowImpact();
        }
    }
}
