using Client.Core;
using Client.Core.Flows;
using Client.Features.Ballers.Flows;
using Client.Ui.Toolkit;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Ballers.Views;

/// <summary>The way into the team for gems.</summary>
public sealed class GBGemPurchase : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly KORVUAnimatedButton _gemPurchaseButton = null!;
    [ViewPart] private readonly KORVUAnimatedButton _gemPurchaseNotEnough = null!;
    [ViewPart("gemCostLabel")] private readonly List<Label> _gemCostLabels = [];
    private BallerScreenData _data = null!;
    private GBConfirmGemPurchasePopup _question = null!;

    private string? Signature => _data.Cta?.FirstOrDefault()?.Signiature;

    /// <param name="data">Who is for sale.</param>
    /// <param name="backButtonFlow">Where the back button leads, also when they have been bought.</param>
    /// <param name="question">Asks before they are.</param>
    public void Populate(BallerScreenData data, SequenceFlow? backButtonFlow, GBConfirmGemPurchasePopup question)
    {
        (_data, _question) = (data, question);
        var canBuy = Signature is not null && _module.HasEnoughGems(data.UnlockPrice);
        if (canBuy)
        {
            question.SetupPopup(
                $"{data.UnlockPrice:N0}", Signature!, BallerScreenOpeningSource.BallerScreen, data.Athlete.TemplateId, backButtonFlow);
        }

        if (canBuy && _state.Current == "notEnough")
        {
            // For this the player has just bought gems.
            World.Input.Focus.Set(_gemPurchaseButton);
        }

        _state.Show(canBuy ? "affordable" : "notEnough");
        _gemCostLabels.ForEach(label => label.Text = $"{data.UnlockPrice:N0}");
    }

    /// <summary>Draws attention to the one that is there.</summary>
    public void PumpButtons()
    {
        _gemPurchaseButton.PumpButton();
        _gemPurchaseNotEnough.PumpButton();
    }

    protected override void ManagedAwake()
    {
        _gemPurchaseButton.Clicked += () => _question.ShowConfirmPopup();
        _gemPurchaseNotEnough.Clicked += () =>
            _module.SetupGetMoreGemsPopup(Signature, _data.UnlockPrice, NotEnoughGemsPopupType.FullScreen).Forget();
    }
}

/// <summary>What is still missing until the athlete joins: tokens for the next one, ranks for the others.</summary>
public sealed class GBBallerUnlockWay : BaseSceneBehaviour<IBallersCollectionModuleInternal>
{
    [ViewPart] private readonly States? _state;
    [ViewPart] private readonly SceneObject? _rankUnlockContainer;
    [ViewPart] private readonly Label? _rankUnlockLabel;
    [ViewPart] private readonly Label? _tokenProgressLabel;
    [ViewPart] private readonly Slider? _tokenProgressBar;

    public void Populate(BallerScreenData data)
    {
        _state?.Show(_module.IsRankReached(data.UnlockRank) ? "purchasable" : "rankMissing");
        _rankUnlockLabel?.Text = $"Rank {data.UnlockRank}";
        _tokenProgressLabel?.Text = $"{data.TokenProgress?.Current} / {data.TokenProgress?.Target}";
        _tokenProgressBar?.Value = data.TokenProgress?.Share ?? 0f;
    }

    /// <summary>Draws attention to the rank, where that comes first.</summary>
    public void PumpRank()
    {
        if (_rankUnlockContainer is { } rank)
        {
            World.Tweens.PunchScale(rank, 0.1f, 0.4f, swings: 1);
        }
    }
}
