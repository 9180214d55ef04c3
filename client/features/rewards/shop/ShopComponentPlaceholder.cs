using Client.Features.Lobby;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>A balance on the shop's own bar. The plus beside it leads to where the row has more of it.</summary>
public abstract class ShopComponentPlaceholder(ShopAnchor room) : GBBalance
{
    [ViewPart] private readonly Button _more = null!;

    /// <summary>What a pointer that rests on the plus is told.</summary>
    [ViewSetting] private readonly string _hint = string.Empty;

    public event Action? OnButtonClicked;

    public ShopAnchor Room => room;

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _more.SceneObject.AddComponent<Tooltip>().Text = _hint;
        _more.Clicked += () => OnButtonClicked?.Invoke();
    }
}

public sealed class GBShopEnergyBalance() : ShopComponentPlaceholder(ShopAnchor.Energy);

public sealed class GBShopAthleteXpBalance() : ShopComponentPlaceholder(ShopAnchor.Energy);

public sealed class GBShopGemsBalance() : ShopComponentPlaceholder(ShopAnchor.Gems);
