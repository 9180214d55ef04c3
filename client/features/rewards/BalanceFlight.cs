using Client.Core;
using Client.Features.Lobby;
using Client.Features.Lobby.Inventory;
using Client.Ui.Toolkit;
using Scene.Layout;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards;

/// <summary>Lets currencies fly to where the screen counts them, and be counted there. What is counted nowhere stays where it is.</summary>
public sealed class BalanceFlight : BaseSelfInjectedSceneBehaviour<IPlayerInventoryModule, IPlayerInventoryModule>
{
    [ViewPart] private readonly ViewItem _flyingIcon = null!;
    private double _landsAt;

    public bool IsUnderWay => World.Time.UnscaledElapsed < _landsAt;

    public void Launch(IEnumerable<Pile> piles)
    {
        foreach (var pile in piles)
        {
            if (World.All<GBBalance>().LastOrDefault(balance => balance.Currency == pile.Sprite) is not { } balance)
            {
                continue;
            }

            _landsAt = World.Time.UnscaledElapsed + IconFlight.Seconds;
            balance.Await();
            IconFlight.Launch(
                parent =>
                {
                    var icon = _flyingIcon.Create(parent);
                    var image = icon.GetComponent<Image>()!;
                    (image.Sprite, image.Color) = (pile.Sprite, pile.Color);
                    return icon;
                },
                pile.SceneObject.GetComponent<RectTransform>()!.Position,
                balance.SceneObject.GetComponentInChildren<Image>()!.SceneObject.GetComponent<RectTransform>()!,
                () => balance.Arrive((int)_module.GetInventoryItemAmount(balance.InventoryKey)));
        }
    }
}
