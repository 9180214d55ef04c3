using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Actors.States.Challenges;

/// <summary>What an athlete with the ball learns of somebody who goes for it.</summary>
/// <param name="Animation">The challenger's trigger: it shows both sides.</param>
/// <param name="IsBallLost">Whether the challenger gets the ball.</param>
/// <param name="From">Where the challenger comes from.</param>
/// <param name="ContactTime">When it does.</param>
/// <param name="EndTime">When the athlete may go on.</param>
public sealed record Challenge(string Animation, bool IsBallLost, Vector3 From, double ContactTime, double EndTime);

/// <summary>The other side of a challenge.</summary>
public interface IDefendBallState : IExternalState
{
    void Initialize(Challenge challenge);
}

/// <summary>Is challenged for the ball: runs on with it, or stumbles and stays behind.</summary>
public sealed class DefendBallState : BaseAthleteState, IDefendBallState
{
    private const int Points = 5;
    private const float LongestWait = 0.25f;
    private const float Slowing = 0.93f;

    private Challenge? _challenge;
    private double _startTime;
    private float? _speed;
    private bool _hasReacted;

    public override ActionState State => ActionState.DefendBall;

    public override int EnterPoints() => Pending?.State == ActionState.DefendBall ? Points : 0;

    // Who gets a pass meanwhile is up at once.
    public override bool CanForceExit() => _module.GetBallReceiver() == _athlete.ID;

    public void Initialize(Challenge challenge)
    {
        _challenge = challenge;
        _hasReacted = false;
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _challenge = null;
        _startTime = Now;
        _speed = null;
    }

    protected override void UpdateInternal()
    {
        _speed ??= Context.PreviousStateData is { State: ActionState.Move, Parameters: MoveStateParameters run } ? run.AthleteSpeedWithBall : 0f;
        RunOn(_speed.Value);

        // A challenger who did not get that far never says so.
        if (HasCome(_challenge?.EndTime ?? (_startTime + LongestWait)))
        {
            CompleteAction();
        }
        else if (_challenge is { } challenge && !_hasReacted && (!challenge.IsBallLost || HasCome(challenge.ContactTime)))
        {
            _hasReacted = true;
            React(challenge);
        }
    }

    protected override void OnExitInternal() => _challenge = null;

    private void React(Challenge challenge)
    {
        if (challenge.IsBallLost)
        {
            _athlete.ShowImpact();
        }

        var isInFront = BallUtils.GetOpponentRelativePosition(_athlete.Transform, challenge.From) == DirectionType.Front;
        _athlete.Show(challenge.Animation, !challenge.IsBallLost ? ChallengeAnimationOutcome.FailOpponent
            : isInFront ? ChallengeAnimationOutcome.OpponentLoseFront : ChallengeAnimationOutcome.OpponentLoseBack);
    }

    /// <summary>With the ball the run goes on, without it it comes to an end.</summary>
    private void RunOn(float speed)
    {
        var direction = _athlete.Transform.Forward;
        if (speed > 0f && !_module.GetClosestTileTo(_athlete.Transform.Position + (direction * speed * DeltaTime)).IsOut())
        {
            _athlete.MoveToDirection(direction, speed);
        }

        _speed = _hasReacted && _challenge?.IsBallLost == true ? speed * Slowing : speed;
    }
}
