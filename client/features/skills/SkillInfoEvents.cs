using Scene.Rendering;

namespace Client.Features.Skills;

/// <param name="StaticSkillData">The skill as the catalogue has it.</param>
/// <param name="Preview">Its card, which belongs to the popup from now on.</param>
/// <param name="Description">What players read about it.</param>
/// <param name="Name">What it is called.</param>
/// <param name="AthleteIcon">Whose skill it is.</param>
/// <param name="BallerSkillData">The skill as the athlete has it.</param>
public sealed record PopulateSkillInfoEvent(
    DetailedSkillData StaticSkillData,
    ActionCardPreview? Preview,
    string Description,
    string Name,
    FigureLook AthleteIcon,
    SkillData BallerSkillData);

/// <param name="Type">Which popup.</param>
/// <param name="IsVisible">Whether it comes or goes.</param>
public sealed record SetPopupVisibilityEvent(string Type, bool IsVisible);
