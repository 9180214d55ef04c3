using Client.Core;
using Client.Match.Actors.States;
using Client.Match.Bridge;

namespace Client.Match.Actors.Parameters;

[RegisteredAs<IStateParametersProvider>]
public sealed class StateParametersProvider(BaseClient client) : BaseModule(client), IStateParametersProvider
{
    private const string Skill = "skill";
    private const string Exhausted = "exhausted";

    private static readonly StateParameters Plain = new MoveStateParameters();

    private readonly Dictionary<ActionState, List<StateParameterPair>> _sortedParameters = [];
    private readonly Dictionary<string, string> _plainIds = [];

    public override bool IsModuleEnabled => true;

    public StateParameters GetParametersFor(ActionViewData actionData)
    {
        if (!_sortedParameters.TryGetValue(actionData.State, out var pairs))
        {
            return Plain;
        }

        if (pairs.Count > 1 && actionData.GPEAction is { } action)
        {
            var id = WithoutExhaustion(action.Id);
            foreach (var pair in pairs)
            {
                if (pair.Description.ActionId == id)
                {
                    return pair.Value;
                }
            }
        }

        return pairs[0].Value;
    }

    public StateParameters? GetParametersFor(string skillDataId) =>
        _sortedParameters.Values.SelectMany(pairs => pairs).FirstOrDefault(pair => pair.Description.ActionId == skillDataId)?.Value;

    protected override async Task OnGameLoadedAndInitialised()
    {
        var asset = await _assetService.LoadAsset<ParamsSO>(ParamsSO.AssetName)
            ?? throw new InvalidOperationException($"There is no '{ParamsSO.AssetName}'.");
        foreach (var collection in asset.Parameters)
        {
            _sortedParameters.Add(collection.State, collection.Parameters);
        }
    }

    /// <summary>A tired athlete's skill looks like the skill.</summary>
    private string WithoutExhaustion(string id)
    {
        if (!id.Contains(Exhausted, StringComparison.Ordinal) || !id.Contains(Skill, StringComparison.Ordinal))
        {
            return id;
        }

        if (!_plainIds.TryGetValue(id, out var plain))
        {
            plain = id.Replace(Exhausted, string.Empty, StringComparison.Ordinal).TrimEnd(':');
            _plainIds.Add(id, plain);
        }

        return plain;
    }
}
