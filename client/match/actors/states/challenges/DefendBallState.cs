using System.Numerics;
using Client.Core.Animation;
using Client.Core.Tools;
using Scene.Objects;

namespace Client.Match.Actors.States.Challenges;

public sealed class DefendBallStateParameters : StateParameters
{
    /// <summary>The speed at which a holder gets away who keeps the ball, in units a second.</summary>
    public float Speed { get; init; } = 2f;

    /// <summary>By how many degrees a falling holder turns.</summary>
    public float FallAngle { get; init; } = 40f;
}

/// <summary>The other side of a challenge.</summary>
public interface IDefendBallState : IExternalState
{
    Vector3 Position { get; }

    Vector3 Forward { get; }

    void Initialize(BaseDefendBallStateHandler handler);
}

/// <summary>Is challenged for the ball. How that looks is the challenger's to say.</summary>
public sealed class DefendBallState : BaseAthleteState, IDefendBallState
{
    private const int Points = 5;

    // A challenger who did not get that far never says so, and a clip that something else has broken off never ends.
    private const float LongestWait = 0.25f;
    private const float LongestReaction = 2f;

    private DefendBallStateParameters? _defendBallStateParameters;
    private BaseDefendBallStateHandler? _stateHandler;
    private double _startTime;
    private bool _defendBallAnimationFinished;

    public override ActionState State => ActionState.DefendBall;

    public Vector3 Position => _athlete.Transform.Position;

    public Vector3 Forward => _athlete.Transform.Forward;

    private DefendBallStateParameters Parameters =>
        _defendBallStateParameters ??= _cachedStateActionData?.Parameters as DefendBallStateParameters ?? new();

    public override int EnterPoints() => Pending?.State == ActionState.DefendBall ? Points : 0;

    // Who gets a pass meanwhile is up at once, and a skill leads out of it.
    public override bool CanForceExit() =>
        _module.GetBallReceiver() == _athlete.ID
        || (Pending is { State: not ActionState.DefendBall, GPEAction: var next } && next.IsSkill());

    public void Initialize(BaseDefendBallStateHandler handler)
    {
        _stateHandler = handler;
        handler.Initialize(_athlete, Parameters, CompleteAction);
        _defendBallAnimationFinished = false;
        StartRoutine(WaitForReaction(handler.IsBallLost || Parameters.SkillTrigger == ActionSkillTrigger.Default
            ? handler.ChallengeExternalState.AnimationStateName
            : Parameters.SkillTrigger.ToString()));
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _startTime = Now;
    }

    protected override void UpdateInternal()
    {
        if (_stateHandler is { } handler)
        {
            handler.Update(_defendBallAnimationFinished || HasCome(_startTime + LongestReaction));
        }
        else if (HasCome(_startTime + LongestWait))
        {
            CompleteAction();
        }
    }

    protected override void OnExitInternal() => (_defendBallStateParameters, _stateHandler) = (null, null);

    private IEnumerator<Wait> WaitForReaction(string animation)
    {
        // The animator has its turn later: until then it may still show the challenge before this one.
        yield return Wait.NextStep;
        yield return Wait.For(_athlete.Animator.WaitForAnimationEnd(animation));
        _defendBallAnimationFinished = true;
    }
}
