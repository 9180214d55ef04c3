using Client.Ui.Effects;
using Scene.Layout;
using Scene.Objects;

namespace Client.Features.Rewards;

/// <summary>Marks where on a screen the currencies of a prize are shown. Whoever claims the prize gives its name.</summary>
public sealed class GBLocalRewardPlacement : Component
{
    public string LocalPlacementId { get; set; } = string.Empty;

    /// <summary>Called when the prize is shown here.</summary>
    public string OnRewardClaimed { get; set; } = string.Empty;

    internal RectTransform Place => SceneObject.GetComponent<RectTransform>()!;

    internal void Claim() => NamedCalls.Invoke(SceneObject, OnRewardClaimed);
}
