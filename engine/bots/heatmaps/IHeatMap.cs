namespace Engine.Bots.Heatmaps;

/// <summary>Board cells with a heat each: how good, or how dangerous, it is to be or to play there.</summary>
public interface IHeatMap
{
    /// <summary>The map's cells in its own order. Ties between equally good cells fall to this order.</summary>
    List<Vector2> Cords { get; }

    Vector2 Center { get; }

    float Diameter { get; }

    float Radius { get; }

    /// <summary>The cells as the maps work with them. Read only.</summary>
    internal HeatTable Table { get; }

    float GetHeat(Vector2 cords);

    /// <summary>The map's cell nearest to the target, the earlier one on ties.</summary>
    Vector2 GetInside(Vector2 target);

    bool IsOverlap(IHeatMap other);

    HeatMap Normalize();

    bool HasHeat(Vector2 cords);

    List<Vector2> GetMaxHeatCords();

    HeatMap Multiply(IHeatMap multipliers, float volume);
}
