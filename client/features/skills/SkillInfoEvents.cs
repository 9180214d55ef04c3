namespace Client.Features.Skills;

/// <param name="StaticSkillData">The skill as it is for everybody.</param>
/// <param name="Preview">Its card, of which the popup makes its own.</param>
/// <param name="Description">What players read about it.</param>
/// <param name="Name">What it is called.</param>
/// <param name="BallerSkillData">The skill as the athlete has it.</param>
public sealed record PopulateSkillInfoEvent(
    DetailedSkillData StaticSkillData, ActionCardPreview Preview, string Description, string Name, SkillData BallerSkillData);
