using System.Numerics;
using Client.Ui.Widgets;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>Something to buy. What was bought appears where it stood.</summary>
public class PurchaseWidget : FlexWidget
{
    [ViewPart] private readonly Button _purchaseButton = null!;
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;

    [ViewSetting] private readonly Vector2 _size;

    /// <summary>
    /// Called when the player wants it, and told whether that is once more. There is one who hears it, however often the card is filled anew.
    /// </summary>
    public Action<bool>? OnPurchasePressed { get; set; }

    /// <summary>What the server knows the purchase by.</summary>
    public string Signature { get; private set; } = string.Empty;

    public override void Populate(WidgetData data)
    {
        base.Populate(data);
        Signature = data.GetFieldData<string>(ShopWidgetMapper.SigniatureId) ?? string.Empty;
        _localRewardPlacement.UpdatePlacementId(Signature);
        _purchaseButton.SceneObject.GetComponentInChildren<Label>(includeInactive: true)!.Text =
            data.GetFieldData<string>(ShopWidgetMapper.LocalizedPriceID) ?? string.Empty;
    }

    /// <summary>Once more, after nothing was bought.</summary>
    public void RetryPressed() => OnPurchasePressed?.Invoke(true);

    public void Focus() => World.Input.Focus.Set(_purchaseButton);

    protected override void ManagedAwake()
    {
        SceneObject.GetComponent<RectTransform>()!.Hang(new Vector2(0f, 1f), default, _size);
        _purchaseButton.Clicked += () => OnPurchasePressed?.Invoke(false);
    }
}
