using Engine.Board;
using Engine.Board.Configs;
using Engine.Bots.Heatmaps;

namespace Engine.Actions;

/// <summary>What handlers and bots ask of the configuration.</summary>
public class ConfigBlackboard(ConfigSuite configs)
{
    private List<AreaData>? _moveZone;

    public ConfigSuite Configs { get; } = configs;

    /// <summary>Where athletes may stand: one zone for both sides.</summary>
    public AreaData MoveZone => MoveBounds[0];

    private List<AreaData> MoveBounds => _moveZone ??= [Configs.HomePresets.Areas[BoardAreas.MoveZone]];

    /// <summary>The facing to which an athlete's ranges are turned.</summary>
    public virtual int RangeLookAt(AthleteData athlete) => athlete.LookAt;

    public AreaData? GetPresetArea(AthleteTeamSide side, BoardAreas area) => Configs.Presets(side).Areas.GetValueOrDefault(area);

    public ActionRangeData GetRange(ActionRangeType type) => Configs.ActionsRange.GetRange(type);

    public int GetRangeRadius(ActionRangeType rangeType, int angle) => GetRange(rangeType).GetRangeRadius(angle).Max;

    public int GetRangeMaxRadius(ActionRangeType rangeType) => GetRange(rangeType).GetMaxRadius();

    public IHeatMap GetActionRangeMap(ActionRangeType type, Vector2 target, int angle, List<AreaData>? bounds = null) =>
        Configs.ActionsRange.GetHeatMap(type, target, angle, bounds ?? MoveBounds);

    public IHeatMap GetActionRangeMap(ActionRangeType type, AthleteData athlete, List<AreaData>? bounds = null) =>
        GetActionRangeMap(type, athlete.Cords, RangeLookAt(athlete), bounds);

    public IHeatMap GetActionRangeMap(ActionRangeType type, Vector2 target, List<AreaData>? bounds = null) =>
        GetActionRangeMap(type, target, angle: 0, bounds);

    public AthleteAction WrapAction(string actionId, string athleteId, Vector2 to) => Configs.GetAthleteAction(actionId, athleteId, to);

    public T GetActionData<T>(AthleteActionType type)
        where T : AthleteActionData => Configs.GetCoreActionData<T>(type);

    public T GetActionData<T>(string actionId)
        where T : AthleteActionData => Configs.GetActionData<T>(actionId);
}
