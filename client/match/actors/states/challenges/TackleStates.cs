using System.Numerics;
using Client.Core.Tools;
using Client.Match.Bridge;

namespace Client.Match.Actors.States.Challenges;

/// <summary>A challenge that somebody has decided for, user or engine.</summary>
public abstract class OrderedChallengeState<TStateParameters> : BaseChallengeState<TStateParameters>
    where TStateParameters : TackleStateParameters
{
    private const int Points = 4;
    private const int SkillPoints = 6;

    // The user's athlete lunges whenever the button is pressed, if only into the void.
    public override int EnterPoints() =>
        Pending is not { } action || action.State != State || !(IsTargetFree() || IsSelected) ? 0
            : action.GPEAction.IsSkill() ? SkillPoints
            : Points;

    protected override bool HasIntent() => IsTargetFree();

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        StateParameters = (TStateParameters)_cachedStateActionData!.Parameters;
        StartChallenge();
    }

    protected override void UpdateInternal() => UpdateChallenge();

    protected override IChallengeHandler CreateSuccessHandler() => new TackleSuccessHandler(StateParameters, _athlete, State);

    protected override IChallengeHandler CreateFailHandler() => new TackleFailHandler(StateParameters, _athlete, State, _ball);

    protected override IChallengeHandler CreateOutOfRangeHandler() => new TackleOutOfRangeHandler(StateParameters, _athlete, State);
}

/// <summary>Runs into the ball and on with it.</summary>
public sealed class TackleState : OrderedChallengeState<TackleStateParameters>
{
    private float _postInterceptionSpeed;
    private double _standingTime;
    private bool _isStanding;

    public override ActionState State => ActionState.Tackle;

    public override string AnimationTrigger => "Tackle";

    protected override bool IsEnding => base.IsEnding || _isStanding;

    protected override void OnEnterInternal()
    {
        _isStanding = false;
        _standingTime = Now;
        base.OnEnterInternal();
        _standingTime += StateParameters.DurationStumble;
        var secondsLeft = StateParameters.DurationSuccess - (float)(ContactTime - Now);
        _postInterceptionSpeed = StateParameters.PostInterceptDistance / Math.Max(secondsLeft, DeltaTime);
    }

    protected override void UpdateInternal()
    {
        base.UpdateInternal();
        if (!_isStanding && IsSelected && ActionIntentOutcome == ExecuteActionOutcome.Miss && HasCome(_standingTime))
        {
            // The stick leads on before the clip is over. Until it would be, there is no other lunge.
            _isStanding = true;
            _module.ClearAction(_athlete.ID);
            _module.AllowPlayerMove(true);
        }
    }

    protected override void MoveToPostInterceptPosition()
    {
        if (IsWon)
        {
            Move(_athlete.Transform.Forward, _postInterceptionSpeed);
        }
        else
        {
            base.MoveToPostInterceptPosition();
        }
    }
}

/// <summary>Slides past the ball until the slide is over, whether or not it has met it.</summary>
public sealed class SlidingTackleState : OrderedChallengeState<SlidingTackleStateParams>
{
    private float _traveledDistance;

    public override ActionState State => ActionState.SlidingTackle;

    public override string AnimationTrigger => "SlidingTackle";

    // First he has to get up.
    protected override bool IsEnding => false;

    protected override void OnEnterInternal()
    {
        base.OnEnterInternal();
        _traveledDistance = 0f;
    }

    protected override void UpdateInternal()
    {
        var start = _athlete.Transform.Position;
        base.UpdateInternal();
        _traveledDistance += _athlete.DistanceTo(start);
    }

    protected override Vector3 CalculateTargetPosition() => _cachedStateActionData!.TargetPosition;

    protected override void MoveToPostInterceptPosition()
    {
        if (_traveledDistance < StateParameters.SlideDistance)
        {
            Move(_athlete.Transform.Forward, StateParameters.SlideSpeed);
        }
    }
}
