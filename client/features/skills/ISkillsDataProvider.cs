namespace Client.Features.Skills;

/// <summary>Looks skills up in the catalogue.</summary>
public interface ISkillsDataProvider
{
    DetailedSkillData? GetSkillData(string? id);

    IReadOnlyList<DetailedSkillData> GetAllSkillData();

    Task MarkAsSeen(IEnumerable<string> skillIds);
}
