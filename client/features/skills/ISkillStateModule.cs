using System.Diagnostics.CodeAnalysis;
using Client.Core.Timers;
using Client.Match.Bridge;
using Client.Match.Input;

namespace Client.Features.Skills;

/// <summary>Knows which skills of the selected athlete are at work, and which are not ready yet.</summary>
public interface ISkillStateModule
{
    /// <summary>The skill has been used; a cooldown that runs already stays as it is.</summary>
    void CreateTimer(string skillId);

    /// <summary>The cooldown of the athlete who is selected now, whoever led him when he used the skill.</summary>
    bool TryGetSkillTimer(string skillId, [NotNullWhen(true)] out KORVUTimer? timer);

    /// <summary>The user steers this action until the skill ends.</summary>
    void CreateActiveSkill(ActionViewData action);

    ActiveSkillHandler? GetActiveSkill();

    void StopActiveSkill();
}
