using Client.Core;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>The way back to where the player came from.</summary>
public sealed class GBShopBackButton : BaseSceneBehaviour<IShopModuleInternal>
{
    [ViewPart] private readonly Button _backButton = null!;

    protected override void ManagedAwake() => _backButton.Clicked += _module.ExitShop;
}
