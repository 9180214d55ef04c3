using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>The keeper steps to where he is needed and keeps his eyes on the ball.</summary>
public sealed class GKGetReadyState : BaseAthleteState
{
    private const int Points = 4;

    // In degrees.
    private const float SmallestTurn = 5f;

    private static readonly GKGetReadyParameters DefaultParameters = new();

    private GKGetReadyParameters _gkGetReadyParameters = DefaultParameters;
    private GkAnimationState? _shownState;
    private double _endTime;

    public override ActionState State => ActionState.GKGetReady;

    protected override bool CanTransitionToSelf => false;

    private bool IsThere => StateActionData is not { } action
        || (_athlete.DistanceTo(action.TargetPosition) < AthleteMotion.ArrivalDistance && _endTime < Now);

    public override int EnterPoints() =>
        Pending?.State == ActionState.GKGetReady && _module.GetAthleteData(_athlete.ID)?.Role == AthleteRole.Goalkeeper ? Points : 0;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _gkGetReadyParameters = _cachedStateActionData?.Parameters as GKGetReadyParameters ?? DefaultParameters;
        _shownState = null;
        if (!_module.IsKickOffState && !_athlete.Animator.IsIn(GkAnimator.GkGetReadyTriggerKey))
        {
            _shownState = IsThere ? GkAnimationState.GetReady : ChooseStep();
            _athlete.ShowReady(_shownState.Value);
        }

        if (_cachedStateActionData?.GPEAction?.Id.Contains("hold", StringComparison.Ordinal) == true)
        {
            _endTime = Now + _gkGetReadyParameters.MinDuration;
        }
    }

    protected override void UpdateInternal()
    {
        if (Pending is not { State: ActionState.GKGetReady } action)
        {
            _canExit = true;
            return;
        }

        var state = GkAnimationState.GetReady;
        if (IsThere)
        {
            CompleteAction();
        }
        else
        {
            if (_athlete.DistanceTo(action.TargetPosition) > AthleteMotion.ArrivalDistance)
            {
                _athlete.MoveToDirection(_athlete.GetDirectionTo(action.TargetPosition), _gkGetReadyParameters.AthleteMovementSpeed);
            }

            var toBall = _athlete.GetDirectionTo(_ball.Transform.Position);
            _athlete.RotateTo(toBall, _gkGetReadyParameters.AthleteRotationSpeed, SmallestTurn);
            state = ChooseStep();
        }

        if (state != _shownState)
        {
            _shownState = state;
            _athlete.Animator.SetFloat(GkAnimator.GkStateKey, (float)state);
        }
    }

    protected override void OnExitInternal() => (_shownState, _endTime) = (null, 0d);

    /// <summary>The step that leads to where he is needed, as he looks now.</summary>
    private GkAnimationState ChooseStep() => _athlete.AngleTo(_athlete.GetDirectionTo(StateActionData!.TargetPosition)) switch
    {
        >= -45f and < 45f => GkAnimationState.GkMoveFwd,
        >= 45f and < 135f => GkAnimationState.GkMoveRight,
        >= -135f and < -45f => GkAnimationState.GkMoveLeft,
        _ => GkAnimationState.GkMoveBack,
    };
}
