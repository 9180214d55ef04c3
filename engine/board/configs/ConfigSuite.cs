using Engine.Bots.Tasks;

namespace Engine.Board.Configs;

/// <summary>All that a match is played by. Areas and formations are written for the home side; the away side gets their mirror.</summary>
public sealed class ConfigSuite
{
    public ConfigSuite(
        BoardSizes size,
        BoardPresetsConfig presets,
        BoardFormationsConfig formations,
        ActionsRangeCatalogConfig actionsRange,
        ActionsCatalogConfig actions,
        BoardBotsConfig bTrees)
    {
        Size = new SizeData(size);
        HomePresets = presets;
        AwayPresets = MirrorPresets(presets);
        HomeFormations = formations;
        AwayFormations = MirrorFormations(formations);
        ActionsRange = actionsRange;
        Actions = actions;
        BTrees = bTrees;
    }

    public SizeData Size { get; }

    public BoardPresetsConfig HomePresets { get; }

    public BoardPresetsConfig AwayPresets { get; }

    public BoardFormationsConfig HomeFormations { get; }

    public BoardFormationsConfig AwayFormations { get; }

    public ActionsRangeCatalogConfig ActionsRange { get; }

    public ActionsCatalogConfig Actions { get; }

    public BoardBotsConfig BTrees { get; }

    public BoardPresetsConfig Presets(AthleteTeamSide side) => side == AthleteTeamSide.Home ? HomePresets : AwayPresets;

    public BoardFormations Formations(AthleteTeamSide side) => FormationsConfig(side).Formations;

    public RingFormations RingFormations(AthleteTeamSide side) => FormationsConfig(side).RingFormations;

    public T GetCoreActionData<T>(AthleteActionType type)
        where T : AthleteActionData => Actions.GetCoreAction<T>(type);

    public T GetActionData<T>(string id)
        where T : AthleteActionData => Actions.GetAction<T>(id);

    public string GetCoreID(AthleteActionType type) => GetCoreActionData<AthleteActionData>(type).Id;

    public AthleteAction GetCoreAthleteAction(AthleteActionType type, string athleteId, Vector2 to) =>
        ToAction(GetCoreActionData<AthleteActionData>(type), athleteId, to);

    /// <summary>Always at level 1: the execution of a skill takes its level from the athlete.</summary>
    public AthleteAction GetAthleteAction(string actionId, string athleteId, Vector2 to) =>
        ToAction(GetActionData<AthleteActionData>(actionId), athleteId, to);

    /// <summary>When bots may use an action: its own rule, or else the rule for its type.</summary>
    public ActionSkillActivation? GetSkillActivation(string actionId) =>
        BTrees.GetSkillActivation(actionId)
        ?? (Actions.GetAction(actionId) is { } action ? BTrees.GetSkillActivation(action.ExecuteType.GetMemberValue()) : null);

    private static AthleteAction ToAction(AthleteActionData data, string athleteId, Vector2 to) =>
        new(data.Id, level: 1, data.ExecuteType, athleteId, to);

    private BoardFormationsConfig FormationsConfig(AthleteTeamSide side) =>
        side == AthleteTeamSide.Home ? HomeFormations : AwayFormations;

    private BoardPresetsConfig MirrorPresets(BoardPresetsConfig origin)
    {
        var size = Size.ToVector2();
        return new BoardPresetsConfig(
            origin.Areas.ToDictionary(a => a.Key, a => a.Value.Mirror(size)),
            origin.Positions.ToDictionary(p => p.Key, p => p.Value.ConvertAll(positions => positions.Mirror(size))));
    }

    private BoardFormationsConfig MirrorFormations(BoardFormationsConfig origin)
    {
        var size = Size.ToVector2();
        var formations = new BoardFormations();
        foreach (var (state, lines) in origin.Formations)
        {
            formations[state] = lines.ToDictionary(l => l.Key, l => l.Value.ConvertAll(p => p.Mirror(size)));
        }

        var rings = new RingFormations();
        foreach (var (state, lines) in origin.RingFormations)
        {
            rings[state] = lines.ToDictionary(l => l.Key, l => l.Value.ConvertAll(r => r.Mirror()));
        }

        return new BoardFormationsConfig(formations, rings);
    }
}
