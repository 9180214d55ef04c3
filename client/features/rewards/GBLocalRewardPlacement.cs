using Scene.Layout;
using Scene.Objects;

namespace Client.Features.Rewards;

/// <summary>Marks where on a screen the currencies of a prize are shown. Whoever claims the prize gives its name.</summary>
public sealed class GBLocalRewardPlacement : Component
{
    public string LocalPlacementId { get; set; } = string.Empty;

    internal RectTransform Place => SceneObject.GetComponent<RectTransform>()!;
}
