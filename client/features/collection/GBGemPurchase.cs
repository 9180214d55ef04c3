using Client.Core;
using Client.Ui.Toolkit;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Collection;

/// <summary>The way into the team for gems.</summary>
public sealed class GBGemPurchase : BaseSceneBehaviour<IBallerScreenModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly KORVUAnimatedButton _gemPurchaseButton = null!;
    [ViewPart] private readonly KORVUAnimatedButton _gemPurchaseNotEnough = null!;
    [ViewPart("gemCostLabel")] private readonly List<Label> _costs = [];

    protected override void ManagedAwake()
    {
        _gemPurchaseButton.Clicked += () => _module.OnGemPurchaseButtonClicked().Forget();
        _gemPurchaseNotEnough.Clicked += () => _module.OnGemPurchaseButtonClicked().Forget();
        SubscribeToEvent<UpdateBallerScreenEvent>(e =>
        {
            var canBuy = e.Data.Cta is { Count: > 0 } && e.HasEnoughGems;
            if (canBuy && _state.Current == "notEnough")
            {
                // For this the player has just bought gems.
                World.Input.Focus.Set(_gemPurchaseButton);
            }

            _state.Show(canBuy ? "affordable" : "notEnough");
            _costs.ForEach(label => label.Text = $"{e.Data.UnlockPrice:N0}");
        });
        SubscribeToEvent<BallerWantedEvent>(_ =>
        {
            _gemPurchaseButton.PumpButton();
            _gemPurchaseNotEnough.PumpButton();
        });
    }
}

/// <summary>What is still missing until somebody joins: tokens for the next one, ranks for the others.</summary>
public sealed class GBBallerUnlockWay : BaseSceneBehaviour<IBallerScreenModuleInternal>
{
    [ViewPart] private readonly States? _state;
    [ViewPart] private readonly Label? _rankUnlockLabel;
    [ViewPart] private readonly Label? _tokenProgressLabel;
    [ViewPart] private readonly Slider? _tokenProgressBar;

    protected override void ManagedAwake() => SubscribeToEvent<UpdateBallerScreenEvent>(e =>
    {
        _state?.Show(e.IsRankReached ? "purchasable" : "rankMissing");
        _rankUnlockLabel?.Text = $"Rank {e.Data.UnlockRank}";
        _tokenProgressLabel?.Text = $"{e.Data.TokenProgress?.Current} / {e.Data.TokenProgress?.Target}";
        _tokenProgressBar?.Value = e.Data.TokenProgress?.Share ?? 0f;
    });
}
