using Client.Core;
using Client.Features.Lobby;
using Client.Features.Rewards.Purchasing;
using Client.Features.Rewards.Shop;
using Client.Ui.Screens;
using Scene.Animation;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Rewards.PersonalOffer;

/// <summary>An offer with all that it holds, what it costs, and how long it lasts.</summary>
public sealed class GBPersonalOffer : GBScreen<IPersonalOfferModuleInternal>
{
    [ViewPart] private readonly Button _closeButton = null!;
    [ViewPart] private readonly Button _blackBackgroundButton = null!;
    [ViewPart] private readonly Button _buyButton = null!;
    [ViewPart] private readonly Label _buyButtonPrice = null!;
    [ViewPart("currencyPile")] private readonly List<PersonalOfferCurrencyPile> _currencyPiles = [];
    [ViewPart] private readonly GBLocalRewardPlacement _localRewardPlacement = null!;
    [ViewPart] private readonly SceneObject _rightBanner = null!;
    [ViewPart] private readonly Label _rightBannerTopText = null!;
    [ViewPart] private readonly Label _rightBannerBottomText = null!;
    [ViewPart] private readonly TimerBehaviour _timer = null!;
    [ViewPart] private readonly FigureView _character = null!;
    [ViewPart] private readonly PurchaseErrorPopup _errorPurchasePopup = null!;

    /// <summary>Who likes the offer.</summary>
    [ViewSetting] private readonly string _who = string.Empty;
    [ViewSetting] private readonly string _timerPrefix = "ends in ";
    [ViewSetting] private readonly string _onTimerEndText = "Last chance!";
    private OfferPayload? _payload;

    /// <summary>What was bought takes its place, and flies from there to the balances of the room behind.</summary>
    [Operation]
    public void ShowBought() => Close();

    /// <summary>For an offer that the player has opened: the confirm key buys it.</summary>
    public void FocusPrice() => World.Input.Focus.Set(_buyButton);

    protected override void ManagedAwake()
    {
        base.ManagedAwake();
        _closeButton.Clicked += Close;
        _blackBackgroundButton.Clicked += Close;
        _buyButton.Clicked += () => OnBuyButtonClicked(retry: false);
        _errorPurchasePopup.TriedAgain += () => OnBuyButtonClicked(retry: true);
        SubscribeToEvent<PersonalOfferSetupEvent>(e => PopulatePersonalOffer(e.Payload));
        SubscribeToEvent<PersonalOfferRenewedEvent>(e =>
        {
            if (e.Payload.OfferInstanceId == _payload?.OfferInstanceId)
            {
                ShowTimeLeft(e.Payload);
            }
        });
        SubscribeToEvent<HidePersonalOfferEvent>(_ => Close());
        SubscribeToEvent<PersonalOfferPurchaseErrorEvent>(_ => _errorPurchasePopup.Show());
    }

    private void OnBuyButtonClicked(bool retry)
    {
        if (_payload is not null)
        {
            _module.OnBuyButtonClicked(_payload, _localRewardPlacement.LocalPlacementId, retry).Forget();
        }
    }

    /// <summary>Once: the next offer has a popup of its own, while this one may still be seen going.</summary>
    private void PopulatePersonalOffer(OfferPayload payload)
    {
        if (_payload is not null)
        {
            return;
        }

        _payload = payload;
        if (payload.Packs.Count == 0)
        {
            return;
        }

        _localRewardPlacement.UpdatePlacementId(payload.OfferInstanceId);
        ShowContents(payload);
        SetRightBanner(payload.Sale, payload.USDValue);
        _buyButtonPrice.Text = $"${payload.USDValue}";
        ShowTimeLeft(payload);
        _module.ShowCharacter(_who, _character.SceneObject.InstanceId).Forget();
    }

    private void ShowTimeLeft(OfferPayload payload) => _timer.SetupTimer(payload.EndsAt, _timerPrefix, _onTimerEndText);

    /// <summary>First what the offer is about, then all packs of skills in one place, and the rest as far as there is room.</summary>
    private void ShowContents(OfferPayload offer)
    {
        var bonus = offer.BonusPacks.ToLookup(pack => pack.Type == RewardType.SkillsPacks);
        var packs = offer.Packs.Take(1).Concat(bonus[true].Take(1)).Concat(bonus[false]).ToList();
        for (var i = 0; i < _currencyPiles.Count; i++)
        {
            _currencyPiles[i].SceneObject.SetActive(i < packs.Count);
            if (i < packs.Count && bonus[true].Contains(packs[i]))
            {
                _currencyPiles[i].SkillzPacksReward(bonus[true]);
            }
            else if (i < packs.Count)
            {
                SortRewards(packs[i], _currencyPiles[i], hasExtraReward: i == 0 && offer.Sale.Type == ShopSaleType.ExtraRewards, offer.Multiplier);
            }
        }
    }

    /// <summary>A pile shows nothing but currencies.</summary>
    private static void SortRewards(PackedReward pack, PersonalOfferCurrencyPile pile, bool hasExtraReward, decimal multiplier)
    {
        if (pack.Type == RewardType.Currency)
        {
            pile.SetReward(pack, hasExtraReward, (int)(PrizeLook.Of(pack).Times(multiplier).Amount ?? 0f));
        }
    }

    private void SetRightBanner(MappedSale sale, decimal price)
    {
        var percent = sale.Percent(price);
        _rightBanner.SetActive(percent > 0);
        (_rightBannerTopText.Text, _rightBannerBottomText.Text) =
            sale.Type == ShopSaleType.CutPrice ? ($"-{percent}%", "sale") : ($"{percent}%", "more");
    }
}
