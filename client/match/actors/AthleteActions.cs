using System.Numerics;
using Client.Core;
using Client.Match.Actors.Parameters;
using Client.Match.Actors.States;
using Client.Match.Bridge;
using Client.Match.Field;

namespace Client.Match.Actors;

/// <summary>What each athlete on the pitch is about to do or is doing: at most one action each.</summary>
internal sealed class AthleteActions(BaseClient client) : ClientPart(client)
{
    [Neighbour] private readonly IFieldModule _fieldModule = null!;
    [Neighbour] private readonly IStateParametersProvider _parametersProvider = null!;
    [Neighbour] private readonly IActionFactory _actionFactory = null!;
    private readonly List<string> _athletes = [];
    private readonly Dictionary<string, StateActionData?> _athleteActions = [];
    private readonly Dictionary<ActionState, StateParameters> _standInParameters = [];

    /// <summary>All athletes on the pitch, in the order in which they came.</summary>
    public IReadOnlyList<string> Athletes => _athletes;

    public void Register(string athleteId)
    {
        if (!_athleteActions.ContainsKey(athleteId))
        {
            _athletes.Add(athleteId);
        }

        _athleteActions[athleteId] = null;
    }

    public void UnregisterAll()
    {
        _athletes.Clear();
        _athleteActions.Clear();
    }

    public StateActionData? GetCurrentAction(string athleteId) => _athleteActions.GetValueOrDefault(athleteId);

    public void Set(ActionViewData action, Vector3? target = null) =>
        _athleteActions[action.AthleteID] =
            new StateActionData(action, target ?? _fieldModule.GetPositionOfTile(action.To), _parametersProvider.GetParametersFor(action));

    public void ClearAction(string athleteId)
    {
        if (_athleteActions.ContainsKey(athleteId))
        {
            _athleteActions[athleteId] = null;
        }
    }

    public void ClearAll() => _athletes.ForEach(athlete => _athleteActions[athlete] = null);

    /// <summary>Clears it only if it is still that action, or one that the engine does not know.</summary>
    public void RemoveAction(string athleteId, string? actionId)
    {
        if (GetCurrentAction(athleteId)?.GPEAction?.Id is not { Length: > 0 } pending || pending == actionId)
        {
            ClearAction(athleteId);
        }
    }

    /// <summary>
    /// What a state of the athlete gets to see. States that start by themselves, and idle athletes, get something to work with.
    /// </summary>
    public StateActionData? GetActionStateData(string athleteId, ActionState state)
    {
        if (!_athleteActions.TryGetValue(athleteId, out var pending) || state == ActionState.None)
        {
            return pending;
        }

        return pending is not null && state is not (ActionState.PickUpBall or ActionState.Steal)
            ? pending
            : new StateActionData(Vector3.Zero, GetStandInParameters(state, athleteId), athleteId);
    }

    private StateParameters GetStandInParameters(ActionState state, string athleteId)
    {
        if (!_standInParameters.TryGetValue(state, out var found))
        {
            found = _parametersProvider.GetParametersFor(_actionFactory.Create(state, athleteId));
            _standInParameters.Add(state, found);
        }

        return found;
    }
}
