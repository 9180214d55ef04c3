using Client.Core;
using Client.Core.Tools;
using Client.Match.Actors.States;
using Client.Match.Bridge;

namespace Client.Match.Actors.Parameters;

[RegisteredAs<IStateParametersProvider>]
public sealed class StateParametersProvider(BaseClient client) : BaseModule<StateParametersRecord>(client), IStateParametersProvider
{
    private static readonly StateParameters Plain = new MoveStateParameters();

    public override bool IsModuleEnabled => true;

    public StateParameters GetParametersFor(ActionViewData actionData)
    {
        if (!_moduleData.SortedParameters.TryGetValue(actionData.State, out var pairs))
        {
            return Plain;
        }

        // A tired athlete's skill looks like the skill.
        var action = actionData.GPEAction;
        var id = action.IsSkill() ? action!.ActionId : action?.Id;
        return (pairs.Find(pair => pair.Description.ActionId == id) ?? pairs[0]).Value;
    }

    public StateParameters? GetParametersFor(string skillDataId) => _moduleData.SortedParameters.Values
        .SelectMany(pairs => pairs)
        .FirstOrDefault(pair => pair.Description.ActionId == skillDataId)?.Value;

    protected override async Task OnGameLoadedAndInitialised()
    {
        var asset = await _assetService.LoadAsset<ParamsSO>(StateParametersRecord.ParamsSOName)
            ?? throw new InvalidOperationException($"There is no '{StateParametersRecord.ParamsSOName}'.");
        foreach (var collection in asset.Parameters)
        {
            _moduleData.SortedParameters.Add(collection.State, collection.Parameters);
        }
    }
}
