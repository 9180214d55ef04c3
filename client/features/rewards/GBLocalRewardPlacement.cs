using Client.Core;
using Scene.Animation;
using Scene.Layout;
using Scene.Views;

namespace Client.Features.Rewards;

/// <summary>
/// Marks where on a screen the currencies of a prize are shown. <see cref="RewardsClaimSettings.LocalPlacementId"/> names it.
/// </summary>
public sealed class GBLocalRewardPlacement : BaseSelfInjectedSceneBehaviour<IRewardsModuleInternal, IRewardsModule>
{
    [ViewSetting("localPlacementId")]
    public string LocalPlacementId { get; private set; } = string.Empty;

    /// <summary>Called when the prize is shown here.</summary>
    public string OnRewardClaimed { get; set; } = string.Empty;

    private RectTransform PlacementRoot => SceneObject.GetComponent<RectTransform>()!;

    public void UpdatePlacementId(string placementId)
    {
        if (IsInitialized)
        {
            _module.UnRegisterLocalPlacement(LocalPlacementId, PlacementRoot);
            _module.RegisterLocalPlacement(placementId, PlacementRoot);
        }

        LocalPlacementId = placementId;
    }

    protected override void ManagedAwake()
    {
        _module.RegisterLocalPlacement(LocalPlacementId, PlacementRoot);
        SubscribeToEvent<ExecuteCallbackOnLocalRewardPlacementEvent>(e =>
        {
            if (e.LocalPlacementId == LocalPlacementId)
            {
                Operations.Call(SceneObject, OnRewardClaimed);
            }
        });
    }

    protected override void ManagedCleanup() => _module.UnRegisterLocalPlacement(LocalPlacementId, PlacementRoot);
}
