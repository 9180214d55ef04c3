using Client.Core.Records;

namespace Client.Match.Actors.Parameters;

/// <summary>What the provider has read, and who judges which entry fits an action.</summary>
public sealed class StateParametersRecord : BaseDataRecord
{
    public const string ParamsSOName = "ParamsSO";

    public Dictionary<ActionState, List<StateParameterPair>> SortedParameters { get; } = [];

    /// <summary>States whose entries are chosen in a way of their own.</summary>
    public Dictionary<ActionState, IParameterMatcher> ParameterMatchers { get; } = [];

    public IParameterMatcher DefaultMatcher { get; init; } = new DefaultParameterMatcher();

    public ParamsSO? ParamsSo { get; set; }

    public override string GetJSONName() => "stateParameters";
}
