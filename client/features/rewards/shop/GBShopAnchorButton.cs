using Scene.Widgets;

namespace Client.Features.Rewards.Shop;

/// <summary>A tab that leads to its part of the shop, and follows when the player scrolls there.</summary>
public sealed class GBShopAnchorButton : Toggle
{
    public event Action? OnSelected;

    public bool IsSelected => IsOn;

    /// <param name="invokeCallback">Whether the player is led there.</param>
    public void Select(bool invokeCallback)
    {
        IsOn = true;
        if (invokeCallback)
        {
            OnSelected?.Invoke();
        }
    }

    /// <summary>Scrolls to its part of the shop, unless that is the one on screen.</summary>
    protected override void Click()
    {
        var wasSelected = IsOn;
        base.Click();
        if (!wasSelected)
        {
            OnSelected?.Invoke();
        }
    }
}
