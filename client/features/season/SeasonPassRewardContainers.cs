using Client.Core;
using Client.Features.Lobby.Inventory;
using Client.Features.Rewards;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>A heap of currencies, and the place at which they appear when they are claimed.</summary>
public sealed class SeasonPassCurrencyContainer : Component
{
    [ViewPart] private readonly GBLocalRewardPlacement _rewardPlacement = null!;
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly Pile _energyPile = null!;
    [ViewPart] private readonly Pile _gemPile = null!;
    [ViewPart] private readonly Pile _xpPile = null!;
    [ViewPart] private readonly Pile _blazePile = null!;

    public GBLocalRewardPlacement Placement => _rewardPlacement;

    public void SetReward(PackedReward reward, int number)
    {
        SetPile(reward.GetCurrencyType(), reward.GetPackAssetSize());
        _rewardPlacement.UpdatePlacementId($"season_pass_premium_{number}");
    }

    private void SetPile(CurrencyType type, int size)
    {
        _state.Show(type);
        var pile = type switch
        {
            CurrencyType.Energy => _energyPile,
            CurrencyType.Gem => _gemPile,
            CurrencyType.AthleteXP => _xpPile,
            CurrencyType.Blaze => _blazePile,
            _ => null,
        };
        pile?.Size = (PileSize)size;
    }
}

/// <summary>Shows a skin on its athlete.</summary>
public sealed class SeasonPassSkinContainer : BaseSceneBehaviour<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly FigureView _skin = null!;

    public void SetReward(SkinReward skin) => _skin.Picture = _module.GetSkinPortrait(skin.SkinId);
}

/// <summary>Shows a reward that is neither a currency nor a skin, such as a pack.</summary>
public sealed class PackContainer : Component
{
    [ViewPart] private readonly GBRewardDisplay _pack = null!;

    public void SetReward(PackedReward reward) => _pack.DisplayReward(reward);
}

/// <summary>How much it is, of each currency, or what it is called.</summary>
public sealed class AmountContainer : Component
{
    [ViewPart] private readonly States _state = null!;
    [ViewPart] private readonly RewardAmount _starsAmount = null!;
    [ViewPart] private readonly RewardAmount _gemsAmount = null!;
    [ViewPart] private readonly RewardAmount _blazeAmount = null!;
    [ViewPart] private readonly RewardAmount _energyAmount = null!;
    [ViewPart] private readonly Label _rarity = null!;

    public void SetReward(PackedReward reward)
    {
        _state.Show(reward.Type != RewardType.Currency ? "pack" : reward.Currencies?.Count > 1 ? "currencies" : "currency");
        _rarity.Text = reward.Rarity ?? string.Empty;
        Show(_starsAmount, reward.GetCurrency(CurrencyType.AthleteXP));
        Show(_gemsAmount, reward.GetCurrency(CurrencyType.Gem));
        Show(_blazeAmount, reward.GetCurrency(CurrencyType.Blaze));
        Show(_energyAmount, reward.GetCurrency(CurrencyType.Energy));
    }

    /// <summary>What there is nothing of leaves its place to the others.</summary>
    private static void Show(RewardAmount amount, InventoryItemData? currency)
    {
        amount.SceneObject.SetActive(currency is not null);
        amount.SetAmount((int)(currency?.Amount ?? 0f));
    }
}

/// <summary>How much there is of one currency.</summary>
public sealed class RewardAmount : Component
{
    [ViewPart] private readonly Label _amount = null!;

    public void SetAmount(int amount) => _amount.Text = $"{amount:N0}";
}
