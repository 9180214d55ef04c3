using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>A feature from whose screen the player can go shopping, and comes back there.</summary>
public interface IShopVisitor
{
    /// <param name="room">The part of the shop that the player comes for.</param>
    void OpenShop(ShopAnchor room);
}

/// <summary>The plus beside a balance leads to where there is more of it.</summary>
public sealed class GBMoreButton : BaseSceneBehaviour<IShopVisitor>
{
    [ViewPart] private readonly Button _more = null!;

    /// <summary>What a pointer that rests on it is told.</summary>
    public string Hint { get; set; } = string.Empty;

    /// <summary>Where the shop has more of it.</summary>
    public ShopAnchor Room { get; set; } = ShopAnchor.Gems;

    protected override void ManagedAwake()
    {
        _more.SceneObject.AddComponent<Tooltip>().Text = Hint;
        _more.Clicked += () => _module.OpenShop(Room);
    }
}
