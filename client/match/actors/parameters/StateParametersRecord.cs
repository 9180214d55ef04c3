using Client.Core.Records;

namespace Client.Match.Actors.Parameters;

public sealed class StateParametersRecord : BaseDataRecord
{
    public const string ParamsSOName = "ParamsSO";

    public Dictionary<ActionState, List<StateParameterPair>> SortedParameters { get; } = [];

    public override string GetJSONName() => "stateParameters";
}
