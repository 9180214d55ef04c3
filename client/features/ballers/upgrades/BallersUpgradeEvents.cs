using Client.Features.Skills;

namespace Client.Features.Ballers.Upgrades;

/// <param name="BallersData">Who gets a row.</param>
/// <param name="GemsBalance">What the player has.</param>
/// <param name="StarsBalance">What levels are paid with.</param>
/// <param name="PreviewBank">A card of each skill, to be copied.</param>
/// <param name="TaskCompletionSource">Ends when all rows are filled.</param>
public sealed record PopulateBallersUpgrade(
    IReadOnlyList<BallerUpgradeWidgetData> BallersData,
    int GemsBalance,
    int StarsBalance,
    IReadOnlyDictionary<string, ActionCardPreview> PreviewBank,
    TaskCompletionSource TaskCompletionSource);

/// <summary>How things stand now. The row of an athlete who is not among them leaves the screen.</summary>
public sealed record UpdateUpgradeBallerScreenEvent(IReadOnlyList<BallerUpgradeWidgetData> DisplayedBallers);

public sealed record UpdateGemsBalanceEvent(int Amount);

public sealed record UpdateStarsBalanceEvent(int Amount);

public sealed record ShowUpgradeBallerPopupEvent(
    ActionCardPreview? Preview, SkillData SkillData, int OwnedStars, string SkillName, string AthleteId);

public sealed record ShowFuseSkillPopupEvent(ActionCardPreview? Preview, SkillData SkillData, string SkillName, string AthleteId);

public sealed record HideUpgradeBallerPopupEvent;

public sealed record HideFuseBallerPopupEvent;

/// <param name="Source">Ends when it has been seen.</param>
/// <param name="Id">The skill.</param>
/// <param name="AthleteId">Whose it is. Others who have it only share its cards.</param>
public sealed record ShowSkillUpgradeAnimationEvent(TaskCompletionSource Source, string Id, string AthleteId);

/// <inheritdoc cref="ShowSkillUpgradeAnimationEvent"/>
public sealed record ShowSkillFuseAnimationEvent(TaskCompletionSource Source, string Id, string AthleteId);

/// <param name="Source">Ends when it has been seen.</param>
/// <param name="Data">How the athlete stands now.</param>
/// <param name="Id">Who it is.</param>
public sealed record ShowBallerUpgradeAnimationEvent(TaskCompletionSource Source, BallerUpgradeWidgetData? Data, string Id);
