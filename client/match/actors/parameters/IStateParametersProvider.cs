using Client.Match.Actors.States;
using Client.Match.Bridge;

namespace Client.Match.Actors.Parameters;

/// <summary>Knows what each action looks like and how long its parts last.</summary>
public interface IStateParametersProvider
{
    /// <summary>Always an answer, if only a plain one.</summary>
    StateParameters GetParametersFor(ActionViewData actionData);

    /// <summary>Those of a skill, for its button.</summary>
    StateParameters? GetParametersFor(string skillDataId);
}
