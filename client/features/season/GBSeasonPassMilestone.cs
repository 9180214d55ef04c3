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
    [ViewPart] private readonly SceneObject _premiumLock = null!;
    [ViewPart] private readonly GBSeasonPassReward _premiumReward = null!;
    [ViewPart] private readonly GBSeasonPassReward _freeReward = null!;
    [ViewPart] private readonly States _center = null!;

    /// <summary>One of its prizes has just become the player's.</summary>
    public event Action? Claimed;

    /// <summary>Its middle on the road.</summary>
    public RectTransform Center => _center.SceneObject.GetComponent<RectTransform>()!;

    public TrackStatus FreeStatus { get; private set; }

    /// <summary>Whether there is a prize to be taken.</summary>
    public bool IsReady => _freeReward.IsReady || _premiumReward.IsReady;

    public bool IsPremiumLocked => _premiumLock.IsActive;

    public void Focus() => (_premiumReward.IsReady && !_freeReward.IsReady ? _premiumReward : _freeReward).Focus();

    /// <summary>The premium prize has just become the player's to win.</summary>
    public void CelebratePremium() => World.Tweens.PunchScale(_premiumReward.SceneObject, 0.2f, 0.3f, swings: 1);

    public void Populate(SeasonPassMilestoneData milestone, bool hasSuperPass)
    {
        var number = milestone.Number;
        FreeStatus = milestone.FreeStatus;
        _number.Text = $"{number:N0}";
        _center.Show(FreeStatus);
        _premiumLock.SetActive(milestone.PremiumStatus is TrackStatus.Locked or TrackStatus.PremiumLocked);
        _freeReward.Populate(milestone.FreeReward, FreeStatus, number, GBSeasonPassReward.Type.Progression, isPremium: false);
        _freeReward.SetCurrencyId($"season_pass_{number}_free");
        _freeReward.WhyLocked = $"At season rank {number}";
        _premiumReward.Populate(
            milestone.PremiumReward, milestone.PremiumStatus, number, GBSeasonPassReward.Type.Progression, isPremium: true);
        _premiumReward.SetCurrencyId($"season_pass_{number}_premium");
        _premiumReward.WhyLocked = hasSuperPass ? $"At season rank {number}" : "With the super pass";
    }

    protected override void ManagedAwake()
    {
        _freeReward.Claimed += () => Claimed?.Invoke();
        _premiumReward.Claimed += () => Claimed?.Invoke();
    }
}
