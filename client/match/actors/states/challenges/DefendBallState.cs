using System.Numerics;
using Client.Core.Tools;

namespace Client.Match.Actors.States.Challenges;

public sealed class DefendBallStateParameters : StateParameters
{
    /// <summary>Of somebody who stood when the challenge came and gets away with the ball, in units a second.</summary>
    public float Speed { get; init; } = 2f;

    /// <summary>By how many degrees somebody turns who falls.</summary>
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
    private const float LongestWait = 0.25f;

    private BaseDefendBallStateHandler? _stateHandler;
    private double _startTime;

    public override ActionState State => ActionState.DefendBall;

    public Vector3 Position => _athlete.Transform.Position;

    public Vector3 Forward => _athlete.Transform.Forward;

    private DefendBallStateParameters Parameters => _cachedStateActionData?.Parameters as DefendBallStateParameters ?? new();

    public override int EnterPoints() => Pending?.State == ActionState.DefendBall ? Points : 0;

    // Who gets a pass meanwhile is up at once, and a skill leads out of it.
    public override bool CanForceExit() =>
        _module.GetBallReceiver() == _athlete.ID
        || (Pending is { State: not ActionState.DefendBall, GPEAction: var next } && next.IsSkill());

    public void Initialize(BaseDefendBallStateHandler handler)
    {
        _stateHandler = handler;
        var run = Context.PreviousStateData is { State: ActionState.Move } last ? last.Parameters as MoveStateParameters : null;
        if (run != null)
        {
            // Who was just about to run may still show that he stands.
            _athlete.Show(run.MovementType.ToString());
        }

        handler.Initialize(_athlete, Parameters, run?.AthleteSpeedWithBall ?? 0f, CompleteAction);
    }

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _stateHandler = null;
        _startTime = Now;
    }

    protected override void UpdateInternal()
    {
        if (IsSelected && _stateHandler?.HasKeptBall == true)
        {
            // The stick leads on, past an opponent who has missed.
            CompleteAction();
        }
        else if (_stateHandler != null)
        {
            _stateHandler.Update();
        }
        else if (HasCome(_startTime + LongestWait))
        {
            // A challenger who did not get that far never says so.
            CompleteAction();
        }
    }

    protected override void OnExitInternal() => _stateHandler = null;
}
