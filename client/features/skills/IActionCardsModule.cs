using Scene.Objects;

namespace Client.Features.Skills;

/// <summary>Every skill is shown as a card.</summary>
public interface IActionCardsModule
{
    /// <param name="actionId">The name by which the catalogue of skills refers to the card.</param>
    /// <param name="parent">What the card is put into.</param>
    /// <param name="view">For a card that looks different from all others.</param>
    /// <returns>None for a skill without a card.</returns>
    Task<ActionCardPreview?> GetPreviewCard(string actionId, SceneObject? parent, string? view = null);

    SpecialSkillCardData? GetCardData(string actionId);

    SpecialSkillCardData? GetCardDataBySkillId(string skillId);
}

/// <summary>For views.</summary>
public interface IActionCardsModuleInternal;
