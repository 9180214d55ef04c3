using Scene.Objects;

namespace Client.Features.Skills;

/// <summary>Every skill is shown as a card.</summary>
public interface IActionCardsModule
{
    /// <param name="actionId">The name by which the catalogue of skills refers to the card.</param>
    /// <param name="parent">What the card is put into.</param>
    /// <returns>None for a skill without a card.</returns>
    Task<ActionCardPreview?> GetPreviewCard(string actionId, SceneObject? parent);

    SpecialSkillCardData? GetCardData(string actionId);

    SpecialSkillCardData? GetCardDataBySkillId(string skillId);
}

/// <summary>For views.</summary>
public interface IActionCardsModuleInternal;
