using Client.Core;
using Scene.Layout;
using Scene.Objects;
using Scene.Views;
using Scene.Widgets;

namespace Client.Features.Season;

/// <summary>One level: its number on the road, the prize of the premium pass above it and the free one below.</summary>
public sealed class GBSeasonPassMilestone : BaseSceneBehaviour<ISeasonPassModuleInternal>
{
    [ViewPart] private readonly Label _number = null!;
    [ViewPart] private readonly States _center = null!;
    [ViewPart] private readonly SceneObject _premiumLock = null!;
    [ViewPart] private readonly GBSeasonPassReward _premiumReward = null!;
    [ViewPart] private readonly GBSeasonPassReward _freeReward = null!;

    /// <summary>Where its middle lies on the road.</summary>
    public float Place => SceneObject.GetComponent<RectTransform>()!.Position.X;

    /// <summary>Whether there is a prize to be taken.</summary>
    public bool IsReady => _freeReward.IsReady || _premiumReward.IsReady;

    public bool IsPremiumLocked => _premiumLock.IsActive;

    public void Focus() => (_premiumReward.IsReady && !_freeReward.IsReady ? _premiumReward : _freeReward).Focus();

    /// <summary>The premium prize has just become the player's to win.</summary>
    public void CelebratePremium() => World.Tweens.PunchScale(_premiumReward.SceneObject, 0.2f, 0.3f, swings: 1);

    public void Populate(RewardsTrack level, bool hasSuperPass)
    {
        var (free, premium) = (level.FreePrizes, level.PremiumPrizes);
        _number.Text = $"{level.Number:N0}";
        _center.Show(free.Status);
        _premiumLock.SetActive(premium.Status is TrackStatus.Locked or TrackStatus.PremiumLocked);
        Fill(_freeReward, free, $"At season rank {level.Number}", isPremium: false);
        Fill(_premiumReward, premium, hasSuperPass ? $"At season rank {level.Number}" : "With the super pass", isPremium: true);

        void Fill(GBSeasonPassReward reward, Prizes prizes, string whyLocked, bool isPremium) => reward.Populate(
            prizes.Packs[0],
            prizes.Status,
            $"season_pass_{level.Number}_{(isPremium ? "premium" : "free")}",
            whyLocked,
            placementId => _module.ClaimReward(level.Number, isPremium, placementId));
    }
}
