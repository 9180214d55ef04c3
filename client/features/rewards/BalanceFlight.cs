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

    /// <summary>They still lie here: whatever the server says, they are not counted before they have flown.</summary>
    public void Hold(IEnumerable<Pile> piles)
    {
        foreach (var (_, balance) in FindBalances(piles))
        {
            balance.Await();
        }
    }

    public void Launch(IEnumerable<Pile> piles)
    {
        foreach (var (pile, balance) in FindBalances(piles))
        {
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

    private IEnumerable<(Pile Pile, GBBalance Balance)> FindBalances(IEnumerable<Pile> piles) =>
        from pile in piles
        let balance = World.All<GBBalance>().LastOrDefault(balance => balance.Currency == pile.Sprite)
        where balance is not null
        select (pile, balance);
}
