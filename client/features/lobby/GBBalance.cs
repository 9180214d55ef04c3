using Client.Core;
using Client.Ui.Components;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Lobby;

/// <summary>What the player owns of one currency, on whichever screen the server says it. It rolls when something comes or goes.</summary>
public sealed class GBBalance : BaseSceneBehaviour<IModule>
{
    [ViewPart] private readonly RollingNumber _amount = null!;

    [ViewSetting] private readonly string _currency = string.Empty;

    /// <summary>"energy", "gem" or "star".</summary>
    public string Currency => _currency;

    protected override void ManagedAwake() => SubscribeToEvent<PopulateComponentEvent>(e =>
    {
        if (e.Components.OfType<IBalance>().FirstOrDefault() is not { } balance)
        {
            return;
        }

        if (AmountIn(balance) is { } amount)
        {
            _amount.Value = amount;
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
