using Client.Features.Rewards;

namespace Client.Features.Season;

/// <summary>Everything that the screen shows.</summary>
/// <param name="CurrentRank">The last level that the player has reached.</param>
/// <param name="Season">Its number.</param>
/// <param name="CurrentXP">The player's points.</param>
/// <param name="GoalXP">How many the next level takes, or the next bonus.</param>
/// <param name="NextPassLevel">-1 after the last level, where points bring bonuses.</param>
/// <param name="SeasonExpiration">When the next season begins.</param>
/// <param name="OfferIsOnSale">Whether the super pass costs less than usual.</param>
/// <param name="OfferSalePercent">How much less.</param>
/// <param name="SuperPassPrice">None when the store does not sell it.</param>
/// <param name="SuperPassPurchased">Whether the super pass of this season is the player's.</param>
/// <param name="ProgressFraction">How much of the way to the next level is done, or to the next bonus.</param>
/// <param name="Milestones">The levels, the first one first.</param>
/// <param name="BonusTrackData">None in a season whose road just ends.</param>
public sealed record PopulateSeasonPassEvent(
    int CurrentRank,
    int Season,
    int CurrentXP,
    int GoalXP,
    int NextPassLevel,
    DateTime SeasonExpiration,
    bool OfferIsOnSale,
    int OfferSalePercent,
    string? SuperPassPrice,
    bool SuperPassPurchased,
    float ProgressFraction,
    IReadOnlyList<SeasonPassMilestoneData> Milestones,
    SeasonPassBonusTrackData? BonusTrackData)
{
    /// <summary>Ends when all of it is on the screen.</summary>
    public TaskCompletionSource Source { get; } = new();
}

/// <summary>The prizes of a level.</summary>
public sealed record SeasonPassMilestoneData(
    int Number, PackedReward FreeReward, PackedReward PremiumReward, TrackStatus FreeStatus, TrackStatus PremiumStatus);

/// <param name="Reward">What waits behind the last level.</param>
/// <param name="Status">Unclaimed as often as it was won and not collected.</param>
/// <param name="Xp">How many points one takes.</param>
public sealed record SeasonPassBonusTrackData(PackedReward Reward, TrackStatus Status, int Xp);

/// <summary>The server has answered to the claim of a level's prize.</summary>
public sealed record SeasonPassRewardClaimedEvent(int Number, bool IsPremium, TrackStatus Status);

public sealed record SeasonPassBonusClaimedEvent(SeasonPassBonusTrackData BonusData, int CurrentXp, int GoalXP);

/// <summary>The super pass has not been bought; it is still there.</summary>
public sealed record SuperPassErrorEvent;
