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

    /// <summary>Its middle on the road.</summary>
    public RectTransform Center => _center.SceneObject.GetComponent<RectTransform>()!;

    public TrackStatus FreeStatus { get; private set; }

    /// <summary>The level's number.</summary>
    public int Index { get; private set; }

    /// <param name="milestone">What it brings.</param>
    /// <param name="hasSuperPass">Whether the upper prizes only take their level.</param>
    public void Populate(SeasonPassMilestoneData milestone, bool hasSuperPass)
    {
        (Index, FreeStatus) = (milestone.Number, milestone.FreeStatus);
        _number.Text = $"{Index:N0}";
        _center.Show(FreeStatus);
        _premiumLock.SetActive(!hasSuperPass);
        _freeReward.Populate(milestone.FreeReward, FreeStatus, Index, GBSeasonPassReward.Type.Progression, isPremium: false);
        _premiumReward.Populate(
            milestone.PremiumReward, milestone.PremiumStatus, Index, GBSeasonPassReward.Type.Progression, isPremium: true);
        _freeReward.SetCurrencyId($"season_pass_{Index}_free");
        _premiumReward.SetCurrencyId($"season_pass_{Index}_premium");
    }
}
