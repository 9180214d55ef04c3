using Client.Match.Bridge;

namespace Client.Match.Actors.States.Goalkeeper;

/// <summary>The keeper steps to where he is needed and keeps his eyes on the ball.</summary>
public sealed class GKGetReadyState : BaseAthleteState
{
    private const int Points = 4;

    private static readonly GKGetReadyParameters DefaultParameters = new();

    private GKGetReadyParameters _gkGetReadyParameters = DefaultParameters;
    private double _endTime;

    public override ActionState State => ActionState.GKGetReady;

    private bool IsThere => StateActionData is not { } action
        || (_athlete.DistanceTo(action.TargetPosition) < AthleteMotion.ArrivalDistance && _endTime < Now);

    public override int EnterPoints() =>
        Pending?.State == ActionState.GKGetReady && _module.GetAthleteData(_athlete.ID)?.Role == AthleteRole.Goalkeeper ? Points : 0;

    protected override bool HasIntent() => false;

    protected override void OnEnterInternal()
    {
        _canExit = false;
        _gkGetReadyParameters = _cachedStateActionData?.Parameters as GKGetReadyParameters ?? DefaultParameters;
        var holds = _cachedStateActionData?.GPEAction?.Id.Contains("hold", StringComparison.Ordinal) == true;
        _endTime = holds ? Now + _gkGetReadyParameters.MinDuration : 0d;
    }

    protected override void UpdateInternal()
    {
        if (Pending is not { State: ActionState.GKGetReady } action)
        {
            _canExit = true;
            return;
        }

        if (IsThere)
        {
            // Who is told to hold on does not ask again in every step.
            CompleteAction();
            _endTime = Now + _gkGetReadyParameters.MinDuration;
            _athlete.ShowReady(GkAnimationState.GetReady);
            return;
        }

        _athlete.RunTo(action.TargetPosition, _gkGetReadyParameters.AthleteMovementSpeed);
        _athlete.RotateTowardsBall(_gkGetReadyParameters.AthleteRotationSpeed);
        _athlete.ShowStep(action.TargetPosition);
    }
}
