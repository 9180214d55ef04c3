using Engine.Bots.Heatmaps;
using Newtonsoft.Json;

namespace Engine.Board.Configs;

/// <summary>The reach of every kind of action.</summary>
public sealed class ActionsRangeCatalogConfig
{
    [JsonConstructor]
    public ActionsRangeCatalogConfig(Dictionary<ActionRangeType, ActionRangeData> catalog)
    {
        foreach (var (type, range) in catalog)
        {
            // Angle by angle: sectors that overlap could add up to a full turn and still leave a gap.
            if (range.Ranges.Count > 0 && Enumerable.Range(0, 360).Any(angle => range.GetWorldAngleRange(angle) is null))
            {
                throw new ArgumentException($"{type} must cover 360 degrees");
            }
        }

        Catalog = catalog;
    }

    [JsonProperty("catalog", Required = Required.Always)]
    public Dictionary<ActionRangeType, ActionRangeData> Catalog { get; }

    public ActionRangeData GetRange(ActionRangeType type) => Catalog[type];

    public IHeatMap GetHeatMap(ActionRangeType type, Vector2 pivot, int angle, List<AreaData> bounds) =>
        new HeatRangeMap(GetRotatedHeatMap(type, angle), pivot, bounds);

    public HeatMap GetRotatedHeatMap(ActionRangeType type, int angle) => GetRange(type).RotatedHeatMap(angle);
}
