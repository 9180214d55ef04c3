using Client.Features.Athletes;
using Client.Features.Skills;
using Client.Match;

namespace Client.Features.Rewards;

/// <summary>The next reward has its turn.</summary>
/// <param name="AutoClaim">Whether it opens and closes by itself.</param>
/// <param name="ShowOpaqueBackground">Whether the screen behind is hidden meanwhile.</param>
public sealed record ShowNextRewardEvent(bool AutoClaim = false, bool ShowOpaqueBackground = false);

/// <summary>Whether what lies behind the rewards can be pressed.</summary>
public sealed record SetInputBlockedEvent(bool IsInputBlocked);

/// <summary>Another screen is shown in front of the rewards for a while.</summary>
public sealed record SetRewardsVisibilityEvent(bool IsVisible);

/// <summary>A prize is shown at the place on the screen that has this name.</summary>
public sealed record ExecuteCallbackOnLocalRewardPlacementEvent(string LocalPlacementId);

/// <param name="Rarity">How rare somebody new is.</param>
/// <param name="Name">Who it is.</param>
/// <param name="RoleType">What they play.</param>
/// <param name="Level">How good they are by now.</param>
/// <param name="SkillName">What they do best.</param>
/// <param name="SkillDescription">What that is good for.</param>
/// <param name="Preview">Its card, which belongs to the screen from now on; none for somebody without a skill.</param>
public sealed record ShowBallerClaimEvent(
    AthleteRarity Rarity,
    string Name,
    AthleteRoleType RoleType,
    int Level,
    string SkillName,
    string SkillDescription,
    ActionCardPreview? Preview);

/// <param name="Name">The skin's.</param>
/// <param name="Description">What its wearer says.</param>
/// <param name="SkinId">The skin.</param>
/// <param name="TemplateId">Whose it is.</param>
/// <param name="CanBeWorn">Whether that athlete belongs to the player.</param>
public sealed record ShowSkinClaimEvent(string Name, string Description, string SkinId, string TemplateId, bool CanBeWorn);
