using Client.Core;
using Client.Core.Tools;
using Client.Match;

namespace Client.Features.Skills;

[RegisteredAs<IActionConverter>]
public sealed class ActionConverter(BaseClient client) : BaseModule(client), IActionConverter
{
    [Neighbour] private readonly ISkillsDataProvider _skills = null!;

    public override bool IsModuleEnabled => true;

    public InputButtonType ToButtonType(string actionId)
    {
        var category = ActionUtilities.IsSpecialAbility(actionId) ? _skills.GetSkillData(actionId)?.Category : null;
        return category switch
        {
            SkillCategory.Pass or SkillCategory.Shot or SkillCategory.Move or SkillCategory.Lob => InputButtonType.SkillButtonOffensive,
            SkillCategory.Tackle => InputButtonType.SkillButtonDefensive,
            _ when actionId.Contains("pass", StringComparison.Ordinal) => InputButtonType.Pass,
            _ when actionId.Contains("shot", StringComparison.Ordinal) => InputButtonType.Kick,
            _ when actionId.Contains("tackle", StringComparison.Ordinal) => InputButtonType.Tackle,
            _ => InputButtonType.Move,
        };
    }
}
