using Client.Match.Bridge;

namespace Client.Match.Actors.Parameters;

/// <summary>Judges how well an entry fits an action.</summary>
public interface IParameterMatcher
{
    /// <summary>The highest score wins; of equal ones, the first. An entry with less than 0 is out of the question.</summary>
    int GetParameterScore(ActionViewData actionViewData, StateParameterDescription description);
}

/// <summary>An entry fits the action whose id it names. A tired athlete's skill looks like the skill.</summary>
public sealed class DefaultParameterMatcher : IParameterMatcher
{
    private const string Skill = "skill";
    private const string Exhausted = "exhausted";

    private readonly Dictionary<string, string> _plainIds = [];

    public int GetParameterScore(ActionViewData actionViewData, StateParameterDescription description) =>
        actionViewData.GPEAction is { } action && WithoutExhaustion(action.Id) == description.ActionId ? 1 : 0;

    private string WithoutExhaustion(string id)
    {
        if (!_plainIds.TryGetValue(id, out var plain))
        {
            var isTiredSkill = id.Contains(Exhausted, StringComparison.Ordinal) && id.Contains(Skill, StringComparison.Ordinal);
            plain = isTiredSkill ? id.Replace(Exhausted, string.Empty, StringComparison.Ordinal).TrimEnd(':') : id;
            _plainIds.Add(id, plain);
        }

        return plain;
    }
}
