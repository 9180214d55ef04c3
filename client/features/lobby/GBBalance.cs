using Client.Core;
using Client.Ui.Widgets.Components;
using Newtonsoft.Json.Linq;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>
/// What the player owns of one currency. It rolls when something comes or goes, and hides on screens for which the server tells no balance.
/// </summary>
public class GBBalance : BaseSceneBehaviour<IModule>
{
    [ViewPart] private readonly RollingNumber _amount = null!;

    [ViewSetting] private readonly string _currency = string.Empty;
    private bool _isAwaiting;

    /// <summary>"energy", "gem" or "star".</summary>
    public string Currency => _currency;

    /// <summary>The server's word for it.</summary>
    public string InventoryKey => _currency == "star" ? "athlete_xp" : _currency;

    public void Show(int amount)
    {
        if (!_isAwaiting)
        {
            _amount.Value = amount;
        }
    }

    /// <summary>Something is on its way here, and counts when it has arrived: the server may tell of it earlier.</summary>
    public void Await() => _isAwaiting = true;

    public void Arrive(int amount)
    {
        _isAwaiting = false;
        Show(amount);
    }

    protected override void ManagedAwake() => SubscribeToEvent<PopulateComponentEvent>(e =>
    {
        if (e.Components.OfType<IBalance>().FirstOrDefault() is not { } balance)
        {
            SceneObject.SetActive(false);
        }
        else if (AmountIn(balance) is { } amount)
        {
            Show(amount);
        }
        else
        {
            _amount.ShowInstead("Undefined");
        }
    });

    private int? AmountIn(IBalance balance) => _currency switch
    {
        "energy" => balance.Energy?.Amount,
        "gem" => balance.Gems?.Amount,
        "star" => balance.Stars?.Amount,
        _ => null,
    };
}

/// <summary>One on a screen whose module tells it the amount.</summary>
public sealed class GBToldBalance : GBBalance
{
    protected override void ManagedAwake()
    {
    }
}

public static class BalanceExtensions
{
    /// <summary>What the head of a screen tells of a currency: "energy", "gems" or "stars".</summary>
    public static int BalanceOf(this JObject components, string currency) =>
        (int?)components.SelectToken($"topBar.balance.{currency}.amount") ?? 0;
}
