/*
 * Answers which parameters an action or skill is shown with. Loading fills the record's table by
 * state from the ParamsSO asset; lookups then only read it, and fall back to plain move parameters
 * for an unknown state.
 */
using Client.Core;
using Client.Match.Actors.States;
using Client.Match.Bridge;

namespace Client.Match.Actors.Parameters;

[RegisteredAs<IStateParametersProvider>]
public sealed class StateParametersProvider(BaseClient client) : BaseModule<StateParametersRecord>(client), IStateParametersProvider
{
    public override bool IsModuleEnabled => true;

    public StateParameters GetParametersFor(ActionViewData actionData)
    {
        if (!_moduleData.SortedParameters.TryGetValue(actionData.State, out var pairs))
        {
            return new MoveStateParameters();
        }

        // A lone entry is taken even if it names another action. The first entry exists because
        // ParamsSO.Read refuses empty lists.
        if (pairs.Count == 1 || actionData.GPEAction is null)
        {
            return pairs[0].Value;
        }

        var matcher = _moduleData.ParameterMatchers.GetValueOrDefault(actionData.State, _moduleData.DefaultMatcher);
        // Starting at -1 lets a score of 0 win but no negative one. Scores 0, 1, 1 pick the second
        // entry; all 0 pick the first.
        var (best, bestScore) = (default(StateParameters), -1);
        foreach (var pair in pairs)
        {
            if (matcher.GetParameterScore(actionData, pair.Description) is var score && score > bestScore)
            {
                (best, bestScore) = (pair.Value, score);
            }
        }

        return best ?? new MoveStateParameters();
    }

    public StateParameters? GetParametersFor(string skillDataId) => _moduleData.SortedParameters.Values
        .SelectMany(pairs => pairs)
        .FirstOrDefault(pair => pair.Description.ActionId == skillDataId)?.Value;

    protected override async Task OnGameLoadedAndInitialised()
    {
        _moduleData.ParamsSo = await _assetService.NeedAsset<ParamsSO>(StateParametersRecord.ParamsSOName);
        foreach (var collection in _moduleData.ParamsSo.Parameters)
        {
            // Add throws on a repeated state, which ParamsSO.Read has already ruled out within one
            // asset.
            _moduleData.SortedParameters.Add(collection.State, collection.Parameters);
        }
    }
}
